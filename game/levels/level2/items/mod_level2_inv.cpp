// What lies in the player's pockets in chapter 2, and the items that open.
#include "engine/bus.h"
#include "game/levels/common/frames/chapter_items.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"

namespace level2 {

using namespace common;
using namespace common_impl;
using engine::Object;

class Level2Inv : public ChapterItems {
 private:
  void Items() override { FanHeater(); }
  void FanHeater();
  void HeaterSwitch();
};
REGISTER_MODULE(Level2Inv, "assets/levels/level2/mod_level2_inv", "level2_inv");

// ---- the fan heater: new blades behind its grille, and a switch

// Its plus is lit while the player has a part for it.
static void MarkHeater() {
  const auto has = [](const std::string& part) { return IsEventDone("get_" + part) && !IsEventDone("use_" + part); };
  Object("spr_fanheater_plus_light").SetAlpha(has("blades") || has("toggleswitch") ? 1 : 0);
}

void Level2Inv::FanHeater() {
  const std::string inv = "inv_fanheater", worn = "anm_fanheater_old_blade", fresh = "anm_fanheater_new_blade",
                    closed = "anm_fanheater_grille_close";
  for (const char* part : {"get_blades", "get_toggleswitch"}) AddSubscriber(part, MarkHeater);
  Click({.event = "clk_grille",
         .inv = inv,
         .sound = "common/audio/level2/aud_touch_cover_off_fanheater",
         .show = Play("anm_fanheater_grille_out"),
         .changes = [] {
           Delete({"anm_fanheater_grille_out"});
           Free({"obj_fanheater_clk_blades"});
           Hide({"spr_fanheater_grill_1"});
           Show({"spr_fanheater_grill_2"});
         }});
  Click({.event = "clk_blades",
         .inv = inv,
         .sound = "common/audio/level2/aud_touch_blades_fanheater",
         .show = Play(worn),
         .changes = [=] {
           Delete({"spr_fanheater_valve_old"});
           Free({"obj_fanheater_use_blades"});
           Object(worn).SetFrame(200);
         }});
  Use({.event = "use_blades",
       .inv = inv,
       .needs = {"clk_blades"},
       .sound = "common/audio/level2/aud_use_blades_fanheater",
       .show = InTurn({Do([=] { Hide({worn}); }), Play(fresh)}),
       .changes = [=] {
         Delete({worn});
         Free({"obj_fanheater_clk_grille_2"});
         Show({fresh, "spr_fanheater_valve_new", "spr_fanheater_grill_1"});
         MarkHeater();
       }});
  Click({.event = "clk_grille_2",
         .inv = inv,
         .sound = "common/audio/level2/aud_touch_cover_on_fanheater",
         .show = InTurn({Do([=] { Hide({fresh}); }), Play(closed)}),
         .changes = [=] {
           Delete({fresh});
           Show({closed});
           Object(closed).SetFrame(200);
         }});
  HeaterSwitch();
  Take({.event = "get_workingfanheater", .inv = inv});
}

void Level2Inv::HeaterSwitch() {
  const std::string inv = "inv_fanheater", off = "spr_deploy_fanheater_button_1", on = "spr_deploy_fanheater_button_2";
  const std::string fan = "common/audio/level2/aud_fanheater_env", runs = "anm_fanheater_working";
  Use({.event = "use_toggleswitch",
       .inv = inv,
       .sound = "common/audio/level2/aud_use_toggleswitch_fanheater",
       .show = FadeIn({off}),
       .changes = [=] {
         Free({"obj_fanheater_clk_toggleswitch"});
         Show({off, "spr_fanheater_toggle_1"});
         MarkHeater();
       }});
  Click({.event = "clk_toggleswitch",
         .inv = inv,
         .sound = "common/audio/level2/aud_touch_toggleswitch_fanheater",
         .show = InTurn({Together({FadeIn({on}), FadeOut({off})}), Do([=] { PlayAudio(env, fan, true, .5); }),
                         Play("anm_fanheater_on")}),
         .changes = [=] {
           Delete({"anm_fanheater_on", off});
           Show({on, runs, "spr_deploy_fanheater_grille_work", "spr_deploy_fanheater_add", "spr_fanheater_toggle_2",
                 "spr_fanheater_grill_1_add"});
           Object(runs).PlayLoop();
         }});

  // Without its blades and grille it doesn't start.
  const Object area("obj_fanheater_clk_toggleswitch");
  area.OnPress([=, start = area.GetHandlers().press] {
    if (IsEventDone("clk_grille_2")) return start();
    ShowBbt("bbt_fanheater_use_blades");
    PlayAudio(sfx, "common/audio/level2/aud_touch_toggleswitch_fanheater");
    Run(InTurn({FadeIn({on}), FadeOut({on})}));
  });

  engine::Subscribe<ItemOpened>([=](const ItemOpened& opened) {
    if (opened.item == inv && IsEventDone("clk_toggleswitch")) PlayAudio(env, fan, true, .2);
  });
  engine::Subscribe<ItemClosed>([=](const ItemClosed& closing) {
    if (closing.item == inv) StopAudio(fan, .2);
  });
}

}  // namespace level2
