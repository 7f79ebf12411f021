// The view from the study's window, wider than the screen. On the left stands a lighthouse that a press lights.
#include "game/interface/int_loupe/int_loupe.h"
#include "game/interface/int_slider/int_slider.h"
#include "game/levels/common/frames/story_room.h"

namespace {

using namespace common_impl;

class Gallery : public StoryRoom {
 public:
  Gallery() : StoryRoom({}) {}

  void Open() override {
    StoryRoom::Open();
    interface::InitSlider({.center = "obj_gallery_center", .sides = {"left", "right"}, .way = 500});
  }
  void PreClose() override { interface::CloseSlider(); }

 private:
  void Story() override {
    Click({.event = "clk_light", .show = FadeIn({"spr_gallery_light"})});
    interface::LoupeAdd({.room = Name()});
  }
};
REGISTER_MODULE(Gallery, "assets/levels/testchapter/rm_gallery/mod_gallery", "rm_gallery");

}  // namespace
