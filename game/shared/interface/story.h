// What the story shows over a room: videos, and the task that the player is on.
#pragma once

#include <string_view>

#include "engine/object.h"

namespace interface {

// Shows a video, or only its black frame and skip button when the room itself moves. The caller plays the video and
// hides the dialog; `skip` runs when the player has had enough.
struct VideoDialog {
  engine::Object video = {};
  engine::Callback skip = {};
  double skipDelay = 3;
  bool blockInput = true;
};
void DialogVideoShow(const VideoDialog& dialog);
void DialogVideoHide();
engine::Object GetDialogVideoActive();

// Sets the player's task and tells of it; `end` runs when the player has closed the window. The texts are
// "str_dialog_task_<task>".
void KeyTaskAdd(std::string_view task, engine::Callback end = {});
void KeyTaskDone(std::string_view task, engine::Callback end = {});
// Shows the saved task on its button.
void KeyUpdate();

}  // namespace interface
