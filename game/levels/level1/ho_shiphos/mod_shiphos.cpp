// The yacht: twelve things of a holiday that ended early. The glass wants its wine, one flip-flop the other, and a fat
// cat lies on the gold.
#include "game/levels/common/frames/search_scene.h"

namespace level1 {

using namespace common_impl;

class Ship : public SearchScene {
 public:
  Ship()
      : SearchScene({.room = "rm_embankment",
                     .reward = "inv_bucketwithwater",
                     .effects = {"spr_*_light_add", "anm_*_light", "obj_*_anim", "anm_*_cat", "anm_*_snow"}}) {}

 private:
  void Story() override;
  void FitTool(const std::string& task, const std::string& sound);
};
REGISTER_SEARCH(Ship, "level1", "shiphos");

void Ship::Story() {
  for (const char* thing :
       {"bucketwithwater", "hat", "cap", "glass", "gold", "burger", "knife", "megafon", "radio", "shorts", "wine"}) {
    Task({.name = thing});
  }
  Task({.name = "slippers", .with = {"obj_*_slippers_shadow"}});
  FitTool("wine", "glass");
  FitTool("slippers", "slap");
  Press({.on = "obj_*_clk_fatcat",
         .task = "gold",
         .sound = "level1/aud_ho_ship_cat",
         .show = Together({Now({.hidden = {Own("anm_*_cat")}}), PlayOnce(Own("anm_*_cat_leaving"))}),
         .end = {.gone = {Own("anm_*_cat")}, .enabled = {Own("spr_*_gold")}}});
  Glow({Own("spr_*_light_add")}, 1, .5, 2.4);
}

// What was loose is seen where it belongs, and the whole can be taken.
void Ship::FitTool(const std::string& task, const std::string& sound) {
  const std::string thing = "spr_*_" + task, fitted = Own(thing + "_2");
  Tool({.task = task,
        .tool = thing + "_1",
        .place = "obj_*_use_" + task,
        .shadow = thing + "_shadow",
        .sound = "level1/aud_ho_ship_" + sound,
        .show = FadeIn({fitted}),
        .end = {.shown = {fitted, Own("spr_*_" + task + "_3_shadow")}, .enabled = {Own("spr_*_" + task)}}});
}

}  // namespace level1
