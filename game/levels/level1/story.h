// The story of chapter 1 as tables: its steps in play order, and the pages of the tutorial.
#pragma once

#include <vector>

#include "game/levels/common/mod_common_impl/tutorial.h"
#include "game/shared/mod_common/level.h"

namespace level1 {

std::vector<common::ProgressEvent> ProgressEvents();
std::vector<common_impl::TutorialPage> TutorialPages();

}  // namespace level1
