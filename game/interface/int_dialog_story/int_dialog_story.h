// Somebody tells a story: a portrait in a window beside the text, and ways to go on and to skip the rest.
#pragma once

#include <string>

#include "engine/object.h"

namespace interface {

// A further text beside the same portrait takes the place of the one before, and all else stays as it is. Without code
// of their own both ways close the dialog.
struct StoryDialog {
  engine::Object portrait;
  std::string text;
  engine::Callback next = {}, skip = {};
  double skipDelay = 0;
};
void DialogStoryShow(const StoryDialog& dialog);
void DialogStoryHide();

}  // namespace interface
