// The shelf in the prison wing, full of curios: their shadows tell what is wanted, six at a time. The last one is in
// the piggy bank.
#include "game/levels/common/frames/search_scene.h"

namespace level3 {

using namespace common_impl;
using engine::Object;

class Shelf : public SearchScene {
 public:
  Shelf()
      : SearchScene({.room = "rm_prisonwing",
                     .reward = "inv_heartsemblem",
                     .effects = {"anm_*_web", "anm_*_light", "obj_*_anim"}}) {}

 private:
  void Story() override;
  void Arrange() override;
};
REGISTER_SEARCH(Shelf, "level3", "shelfhos");

void Shelf::Story() {
  for (int number = 1; number <= 13; ++number) Task({.name = "object_" + std::to_string(number)});
  Tool({.task = "object_13",
        .tool = "spr_*_hammer",
        .place = "obj_*_use_hammer",
        .shadow = "spr_*_hammer_over",
        .sound = "level3/aud_ho_shelf_hammer",
        .show = PlayInstead({Own("obj_*_use_hammer")}, Own("anm_*_hammer")),
        .end = {.played = {Own("anm_*_hammer")}, .enabled = {Own("spr_*_object_13")}}});
  Remark("spr_*_taskpanel_last_task", "bbt_shelfhos_use_hammer");
}

void Shelf::Arrange() {
  if (Left() > 1) return;
  Show({Own("spr_*_taskpanel_last_task")});
  Enable({Own("spr_*_taskpanel_last_task"), Own("spr_*_hammer"), Own("obj_*_use_hammer")});
}

}  // namespace level3
