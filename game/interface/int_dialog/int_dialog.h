// A short text in a box over the scene, which goes with a press.
#pragma once

#include <string_view>

namespace interface {

void DialogShow(std::string_view text);
void DialogHide();

}  // namespace interface
