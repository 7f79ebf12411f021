// The story of the bonus chapter as a table: its steps in play order.
#pragma once

#include <vector>

#include "game/shared/mod_common/level.h"

namespace levelext {

std::vector<common::ProgressEvent> ProgressEvents();

}  // namespace levelext
