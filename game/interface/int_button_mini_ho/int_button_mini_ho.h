// What a small search in a close-up asks for: the picture "obj_<close-up>_mini_ho_taskpanel" on the close-up's frame.
#pragma once

#include <string_view>
#include <vector>

#include "game/interface/common/task_list.h"

namespace interface {

void ButtonMiniHoShow(std::string_view closeUp, const std::vector<PanelTask>& tasks);

}  // namespace interface
