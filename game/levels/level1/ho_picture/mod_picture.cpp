// The painting in the hall: twelve things have left their places in it. One of them hangs in a cobweb.
#include "game/levels/common/frames/search_scene.h"

namespace level1 {

using namespace common_impl;

class Picture : public SearchScene {
 public:
  Picture() : SearchScene({.room = "rm_hall", .reward = "inv_staroflife", .effects = {"anm_*_anim"}, .cools = true}) {}

 private:
  void Story() override {
    for (int number = 1; number <= 12; ++number) {
      const std::string part = "part_" + std::to_string(number);
      Task({.name = part});
      // The bare canvas has the same shape as the card in the strip, and is what many press first.
      Remark("spr_*_" + part + "_shadow", "bbt_picture_" + part);
    }
    Press({.on = "obj_*_web_clk",
           .task = "part_12",
           .sound = "level1/aud_ho_picture_web",
           .show = PlayOnce(Own("anm_*_web"))});
  }
};
REGISTER_SEARCH(Picture, "level1", "picture");

}  // namespace level1
