// The prisoner's cabinet: twelve things behind two open doors. The tea chest wants all three of its bags, and the
// tobacco a pipe to be smoked in.
#include "game/levels/common/frames/search_scene.h"

namespace level3 {

using namespace common_impl;

class Cabinet : public SearchScene {
 public:
  Cabinet()
      : SearchScene({.room = "rm_cell_3", .reward = "inv_clotheshanger", .effects = {"anm_*_back"}, .cools = true}) {}

 private:
  void Story() override;
};
REGISTER_SEARCH(Cabinet, "level3", "cabinethos_3");

void Cabinet::Story() {
  for (const char* thing : {"clotheshanger", "ruler", "handcuffs", "comb", "clock", "tube", "spectacles", "stub",
                            "knuckles", "toothbrush", "box", "tobaccopipe"}) {
    Task({.name = thing});
  }
  for (const std::string bag : {"1", "2", "3"}) {
    Tool({.task = "box",
          .tool = "spr_*_bag_" + bag,
          .place = "obj_*_use_bag_" + bag,
          .sound = "level3/aud_ho_cabniet_set",
          .end = {.shown = {Own("spr_*_tea_bag_" + bag)}, .also = [=, this] {
                    if (IsReady("box")) Enable({Own("spr_*_box")});
                  }}});
  }
  const Names tobacco{Own("spr_*_tobacco")};
  Tool({.task = "tobaccopipe",
        .tool = "spr_*_pipe",
        .place = "obj_*_use_tobaccopipe",
        .sound = "level3/aud_ho_cabniet_pipe",
        .show = FadeIn(tobacco),
        .end = {.shown = {tobacco[0], Own("spr_*_tobaccopipe_shadow")}, .enabled = {Own("spr_*_tobaccopipe")}}});
}

}  // namespace level3
