// The task that the player is on: the scroll that tells of it, and the button that shows it again.
#pragma once

#include <string_view>

#include "engine/callback.h"

namespace interface {

// Sets the player's task and tells of it; `end` runs when the player has closed the window. The texts are
// "str_dialog_task_<task>".
void KeyTaskAdd(std::string_view task, engine::Callback end = {});
void KeyTaskDone(std::string_view task, engine::Callback end = {});

}  // namespace interface
