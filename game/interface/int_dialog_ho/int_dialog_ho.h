// The reward of a search, which the player takes with a press.
#pragma once

#include <string_view>

namespace interface {

void DialogHoShow(std::string_view picture);

}  // namespace interface
