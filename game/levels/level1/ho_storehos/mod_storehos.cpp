// The store at the square: everything on its shelves has come apart, and both halves must be found. The last thing lies
// in a bag that must be cut open.
#include "game/levels/common/frames/search_scene.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/common/mod_common_impl/tutorial.h"
#include "game/shared/mod_common/events.h"

namespace level1 {

using namespace common;
using namespace common_impl;
using engine::Object;

class Store : public SearchScene {
 public:
  Store()
      : SearchScene({.room = "rm_square",
                     .reward = "inv_startbutton",
                     .effects = {"obj_*_anims", "obj_*_anim", "anm_*_pen", "anm_*_light", "anm_*_snow",
                                 "anm_*_bag_glint", "anm_*_scissors_glint"},
                     .cools = true}) {}

  void PreOpen() override;

 private:
  void Story() override;
  void Arrange() override;
};
REGISTER_SEARCH(Store, "level1", "storehos");

void Store::Story() {
  // Each name stands for two objects: "cat" needs spr_*_cat_1 and spr_*_cat_2. The button is a
  // task of its own below, with no halves.
  for (const std::string thing : {"cat", "hat", "pen", "pencil", "matrioshka", "mittens", "knife", "ring", "cufflink",
                                  "butterfly", "candy", "probe"}) {
    Task({.name = thing, .objects = {"spr_*_" + thing + "_1", "spr_*_" + thing + "_2"}});
  }
  Task({.name = "button"});
  // The bag gives way to its animation before the button fades in. The outcome in .end repeats
  // this as a state: bag gone, animation played, button enabled.
  Tool({.task = "button",
        .tool = "spr_*_scissors",
        .place = "obj_*_use_scissors",
        .sound = "level1/aud_ho_store_scissors",
        .show = InTurn({PlayInstead({Own("spr_*_bag")}, Own("anm_*_bag")), FadeIn({Own("spr_*_button")})}),
        .end = {.gone = {Own("spr_*_bag")}, .played = {Own("anm_*_bag")}, .enabled = {Own("spr_*_button")}}});
  Remark("spr_*_taskpanel_last_task", "bbt_storehos_button");
  Remark("obj_*_use_scissors", "bbt_storehos_bag");
  // From now on the player feels the cold.
  if (!IsReplay()) {
    AddSubscriber("win_storehos", [] {
      // The event is tested again inside the subscriber, so the thermometer takes input only once
      // the win is really done.
      if (IsEventDone("win_storehos")) Object("obj_int_thermometer").SetInput(true);
    });
  }
}

void Store::PreOpen() {
  SearchScene::PreOpen();
  // The base class opens the scene first. Page 6 belongs to the story, so a replay doesn't ask for
  // it.
  if (!IsReplay()) TutorialShow("tutorial_page_6");
}

void Store::Arrange() {
  // While more than one thing is left, the scissors and the bag aren't enabled here, which keeps
  // the button for last: it is enabled only by cutting the bag.
  if (Left() > 1) return;
  Show({Own("spr_*_taskpanel_last_task"), Own("spr_*_scissors_glint"), Own("spr_*_bag_glint")});
  Enable({Own("spr_*_scissors"), Own("obj_*_use_scissors")});
  // The hint is given only while the place for the scissors still exists.
  if (Object(Own("obj_*_use_scissors"))) ShowBbt("bbt_storehos_button");
}

}  // namespace level1
