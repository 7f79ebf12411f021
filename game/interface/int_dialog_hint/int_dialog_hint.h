// Shows the room in which the next thing can be done, and brings the player there at a press.
#pragma once

#include <string>

namespace interface {

void DialogHintShow(const std::string& room);
void DialogHintHide();
bool IsDialogHintShown();

}  // namespace interface
