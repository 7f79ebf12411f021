// Story videos over the room, with subtitles and a way to skip them.
#pragma once

#include "engine/object.h"

namespace interface {

// Shows a video, or only its black frame and skip button when the room itself moves. `begin` plays it, at once or as
// soon as the video before it has faded out; `skip` runs when the player has had enough. The caller hides the dialog.
struct VideoDialog {
  engine::Object video = {};
  engine::Callback begin = {};
  engine::Callback skip = {};
  double skipDelay = 3;
  bool blockInput = true;
  // Told in so many parts, "vid_square_tale_p1" and on: each begins when the one before it is over, or with a press,
  // and the event of its name is called then. On the last one a press skips. `video` is then the first part.
  int parts = 0;
};
void DialogVideoShow(const VideoDialog& dialog);
void DialogVideoHide();
// As the player does, but also before the skip button has come.
void DialogVideoSkip();

}  // namespace interface
