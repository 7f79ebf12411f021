// A cold cellar: two things that freeze who touches them, one warm cloth, a toy, a piece of a photo in a box, and a
// tray in a cupboard.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/cold.h"

namespace {

using namespace common_impl;

class Cellar : public StoryRoom {
 public:
  Cellar() : StoryRoom({}) {}

 private:
  void Story() override {
    for (const char* event : {"clk_ice", "clk_snow"}) Click({.event = event, .after = [=] { MaskMinus(event, 4); }});
    Collectible("get_collect_item_1_1");
    Fragment("get_collect_2_1_1", "zz_box");
    Inside("zz_tray", "zz_cupboard");
    Click({.event = "clk_latch", .zz = "zz_tray"});
    WarmCloth("get_mask_1");
  }
};
REGISTER_MODULE(Cellar, "assets/levels/testchapter/rm_cellar/mod_cellar", "rm_cellar");

}  // namespace
