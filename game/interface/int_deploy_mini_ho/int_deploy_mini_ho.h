// What a small search in an open item asks for. It goes with the item.
#pragma once

#include <string_view>
#include <vector>

#include "game/interface/common/task_list.h"

namespace interface {

void DeployMiniHoShow(std::string_view item, const std::vector<PanelTask>& tasks);

}  // namespace interface
