// The story of chapter 1 as a table: its steps in play order.
#pragma once

#include <vector>

#include "game/shared/mod_common/level.h"

namespace level1 {

std::vector<common::ProgressEvent> ProgressEvents();

}  // namespace level1
