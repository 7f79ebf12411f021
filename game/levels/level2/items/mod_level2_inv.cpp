// What lies in the player's pockets in chapter 2, and the items that open.
#include "engine/bus.h"
#include "game/levels/common/frames/chapter_items.h"
#include "game/levels/common/mod_common_impl/cold.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/levels/common/mod_common_impl/items.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"

namespace level2 {

using namespace common;
using namespace common_impl;
using engine::Object;

class Level2Inv : public ChapterItems {
 private:
  void Items() override {
    Bottle();
    Sack();
    FishingBox();
    FishingRod();
    FanHeater();
    AddItemPart("inv_gear_2", "win_boxhos", "spr_gear_2_1");  // its other parts say so themselves
  }
  void Bottle();
  void Sack();
  void FishingBox();
  void FishingRod();
  void FanHeater();
  void HeaterSwitch();
};
REGISTER_MODULE(Level2Inv, "assets/levels/level2/mod_level2_inv", "level2_inv");

// ---- the bottle: its cork sits tight

void Level2Inv::Bottle() {
  const std::string inv = "inv_bottle", cork = "vid_deploy_bottle_use_screw";
  Remark("obj_bottle_use_corckscrew", "level2/aud_touch_corck", Nudge(cork, -1));
  Use({.event = "use_corckscrew",
       .inv = inv,
       .sound = "level2/aud_use_corckscrew_bottle_2",
       .show = PlayOnce(cork),
       .changes = {.gone = {"spr_bottle_bung", "spr_deploy_bottle_screw", "spr_deploy_bottle_screw_over",
                            "spr_deploy_bottle_cap"},
                   .also = [=] {
                     const Object lip("spr_deploy_bottle_cap_over");
                     lip.Attach("spr_bottle_openbottle");
                     lip.SetPosition({61, -157});
                   }}});
  Take({.event = "get_openbottle", .inv = inv});
}

// ---- the sack: a rope with three knots, and in it a part of the engine's cogwheel

static Names WithShadows(const Names& ropes) {
  Names all;
  for (const std::string& rope : ropes) all.insert(all.end(), {rope, rope + "_shadow"});
  return all;
}

void Level2Inv::Sack() {
  const std::string inv = "inv_sack", closed = "spr_deploy_sack_close", open = "spr_deploy_sack_open";
  const std::string rope = "spr_deploy_sack_rope";
  const Names tied = WithShadows({rope}), loose = WithShadows({rope + "_1"}),
              ends = WithShadows({rope + "_2", rope + "_3"});
  const auto untie = [=, this](const std::string& event, const std::string& area, const Names& from, const Names& to,
                               const std::string& next) {
    Click({.event = event,
           .inv = inv,
           .area = area,
           .sound = "level2/aud_clk_sack",
           .show = ChangeOnce(from, to),
           .changes = {.enabled = {next}}});
  };
  untie("clk_sack", "obj_sack_clk_sack", tied, loose, "obj_sack_clk_1_sack");
  untie("clk_sack_1", "obj_sack_clk_1_sack", loose, ends, "obj_sack_clk_2_sack");
  Click({.event = "clk_sack_2",
         .inv = inv,
         .area = "obj_sack_clk_2_sack",
         .sound = "level2/aud_clk_sack_open",
         .show = InTurn({FadeOut(ends), ChangeOnce({closed}, {open})}),
         .changes = {.gone = {"obj_deploy_sack_rope"}},
         .looks = "inv_sack"});
  Take({.event = "get_gear_2_3",
        .inv = inv,
        .item = "inv_gear_2",
        .flies = "assets/levels/level2/rm_storeroom_2/zz_slidingdoorcabinet/inv/inv_gear_2_2",
        .after = [] { MaskMinus("get_gear_2_3"); }});
}

// ---- the tackle box: a hollow in its lid wants a golden fish

void Level2Inv::FishingBox() {
  const std::string inv = "inv_fishingbox", lid = "obj_deploy_fishingbox_close", inside = "obj_deploy_fishingbox_open";
  const std::string fish = "spr_deploy_fishingbox_cap_amulet";
  Remark("obj_fishingbox_use_fishingamulet", "level2/aud_touch_fishingbox",
         Nudge("spr_deploy_fishingbox_cap_close", 1));
  Use({.event = "use_fishingamulet",
       .inv = inv,
       .sound = "level2/aud_use_fishingamulet_fishingbox",
       .show = InTurn({FadeIn({fish}), Wait(.3), ChangeOnce({lid}, {inside})}),
       .looks = "inv_box"});
  Take({.event = "get_fishingline", .inv = inv});
}

// ---- the fishing rod: first its line, then a hook on it

void Level2Inv::FishingRod() {
  const std::string inv = "inv_spinning", coil = "spr_deploy_spinning_coil", line = "spr_deploy_spinning_line",
                    hook = "spr_deploy_spinning_hook";
  Glow({"spr_deploy_spinning_hook_shine"}, 1, .5, 1.6);
  Use({.event = "use_fishingline",
       .inv = inv,
       .sound = "level2/aud_use_fishingline_spinning",
       .show = InTurn({FadeIn({coil}), FadeIn({line})}),
       .changes = {.shown = {coil, line, "spr_spinning_line"}}});
  Use({.event = "use_fishinghook",
       .inv = inv,
       .needs = {"use_fishingline"},
       .sound = "level2/aud_use_fishinghook_spinning",
       .show = FadeIn({hook}),
       .changes = {.shown = {hook, "spr_spinning_hook"}}});
  Take({.event = "get_workingspinning", .inv = inv});
}

// ---- the fan heater: new blades behind its grille, and a switch

void Level2Inv::FanHeater() {
  const std::string inv = "inv_fanheater", worn = "anm_fanheater_old_blade", fresh = "anm_fanheater_new_blade",
                    closed = "anm_fanheater_grille_close", aside = "spr_deploy_fanheater_grille";
  Click({.event = "clk_grille",
         .inv = inv,
         .sound = "level2/aud_touch_cover_off_fanheater",
         .show = PlayOnce("anm_fanheater_grille_out"),
         .changes = {.hidden = {"spr_fanheater_grill_1"},
                     .shown = {"spr_fanheater_grill_2", aside},
                     .enabled = {"obj_fanheater_clk_blades"}}});
  Click({.event = "clk_blades",
         .inv = inv,
         .sound = "level2/aud_touch_blades_fanheater",
         .show = Play(worn),
         .changes = {.gone = {"spr_fanheater_valve_old"}, .played = {worn}, .enabled = {"obj_fanheater_use_blades"}}});
  Use({.event = "use_blades",
       .inv = inv,
       .needs = {"clk_blades"},
       .sound = "level2/aud_use_blades_fanheater",
       .show = PlayInstead({worn}, fresh),
       .changes = {
           .gone = {worn}, .shown = {fresh, "spr_fanheater_valve_new"}, .enabled = {"obj_fanheater_clk_grille_2"}}});
  Click({.event = "clk_grille_2",
         .inv = inv,
         .sound = "level2/aud_touch_cover_on_fanheater",
         .show = PlayInstead({fresh, aside}, closed),
         .changes = {.gone = {fresh, aside}, .shown = {"spr_fanheater_grill_1"}, .played = {closed}}});
  HeaterSwitch();
  Take({.event = "get_workingfanheater", .inv = inv});
}

void Level2Inv::HeaterSwitch() {
  const std::string inv = "inv_fanheater", off = "spr_deploy_fanheater_button_1", on = "spr_deploy_fanheater_button_2";
  const std::string fan = "level2/aud_fanheater_env", runs = "anm_fanheater_working";
  Use({.event = "use_toggleswitch",
       .inv = inv,
       .sound = "level2/aud_use_toggleswitch_fanheater",
       .show = FadeIn({off}),
       .changes = {.shown = {off, "spr_fanheater_toggle_1"}, .enabled = {"obj_fanheater_clk_toggleswitch"}}});
  Click({.event = "clk_toggleswitch",
         .inv = inv,
         .sound = "level2/aud_touch_toggleswitch_fanheater",
         .show = InTurn(
             {ChangeOnce({off}, {on}), Do([=] { PlayAudio(env, fan, true, .5); }), PlayOnce("anm_fanheater_on")}),
         .changes = {.shown = {runs, "spr_deploy_fanheater_grille_work", "spr_deploy_fanheater_add",
                               "spr_fanheater_toggle_2", "spr_fanheater_grill_1_add"},
                     .also = [=] { Object(runs).PlayLoop(); }}});

  // Without its blades and grille it doesn't start.
  const Object area("obj_fanheater_clk_toggleswitch");
  area.OnPress([=, start = area.GetHandlers().press] {
    if (IsEventDone("clk_grille_2")) return start();
    ShowBbt("bbt_fanheater_use_blades");
    Aside(on, InTurn({Sound("level2/aud_touch_toggleswitch_fanheater"), FadeIn({on}), FadeOut({on})}));
  });

  engine::Subscribe<ItemOpened>([=](const ItemOpened& opened) {
    if (opened.item == inv && IsEventDone("clk_toggleswitch")) PlayAudio(env, fan, true, .2);
  });
  engine::Subscribe<ItemClosed>([=](const ItemClosed& closing) {
    if (closing.item == inv) StopAudio(fan, .2);
  });
}

}  // namespace level2
