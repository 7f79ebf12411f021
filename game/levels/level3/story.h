// The story of chapter 3 as a table: its steps in play order.
#pragma once

#include <vector>

#include "game/shared/mod_common/level.h"

namespace level3 {

std::vector<common::ProgressEvent> ProgressEvents();

}  // namespace level3
