// The view from the study's window, wider than the screen. On the left stands a lighthouse that a press lights.
#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/interface/int_dialog_video/int_dialog_video.h"
#include "game/interface/int_loupe/int_loupe.h"
#include "game/interface/int_slider/int_slider.h"
#include "game/levels/common/frames/story_room.h"

namespace {

using namespace common_impl;
using engine::Object;

// Gives a story room a slider with two sides, a light to press and a telescope that shows a video.
// The slider lives from Open to PreClose, while the presses and the loupe are set up once in the
// story.
class Gallery : public StoryRoom {
 public:
  Gallery() : StoryRoom({}) {}

  void Open() override {
    // The base class opens the room first, and the slider is then built on its centre object.
    StoryRoom::Open();
    interface::InitSlider({.center = "obj_gallery_center",
                           .sides = {"left", "right"},
                           .way = 500,
                           .moves = [](const std::string& side, const std::string& from) {
                             // A move from left to right shows "The wind turns from left to
                             // right."
                             interface::BBTShow("The wind turns from " + from + " to " + side + ".");
                           }});
  }
  void PreClose() override { interface::CloseSlider(); }

 private:
  void Story() override {
    Click({.event = "clk_light", .show = FadeIn({"spr_gallery_light"})});
    interface::LoupeAdd({.room = Name()});
    Object("obj_gallery_telescope").OnPress([] {
      // The same function that hides the dialog serves as its skip action.
      interface::DialogVideoShow({.video = "vid_gallery_tale_p1", .skip = interface::DialogVideoHide, .parts = 2});
    });
  }
};
REGISTER_MODULE(Gallery, "assets/levels/testchapter/rm_gallery/mod_gallery", "rm_gallery");

}  // namespace
