// What a search asks for, at the bottom of the screen. The search opens its panel in PreOpen and hides it in PreClose;
// finds are told by common_impl::HoTaskFind.
#pragma once

#include <string_view>
#include <vector>

#include "game/interface/common/task_list.h"

namespace interface {

// What was found and unmarked before is counted.
void TaskPanelShow(const std::vector<PanelTask>& tasks);
void TaskPanelHide();

// The search's own picture "obj_<search>_taskpanel" in place of the words; call it after TaskPanelShow. And back.
void HideTextPanel(std::string_view search);
void ShowTextPanel(std::string_view search);

}  // namespace interface
