// The task that the player is on: the scroll that tells of it, and the button that shows it again.
#pragma once

#include <string_view>

#include "engine/callback.h"

namespace interface {

// Sets the task of the story in play and tells of it; `end` runs when the player has closed the scroll. The texts are
// "str_dialog_task_<task>".
void KeyTaskAdd(std::string_view task, engine::Callback end = {});
// The next task holds at once, so it isn't lost when the game is closed here. It is told after the praise for this one.
void KeyTaskDone(std::string_view task, std::string_view next = "none", engine::Callback end = {});
// Without a word, where the story itself tells what has been reached.
void KeyTaskSet(std::string_view task);

}  // namespace interface
