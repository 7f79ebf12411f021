// The story of chapter 2 as a table: its steps in play order.
#pragma once

#include <vector>

#include "game/shared/mod_common/level.h"

namespace level2 {

std::vector<common::ProgressEvent> ProgressEvents();

}  // namespace level2
