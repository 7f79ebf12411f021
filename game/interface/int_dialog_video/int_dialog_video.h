// Story videos over the room, with subtitles and a way to skip them.
#pragma once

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

}  // namespace interface
