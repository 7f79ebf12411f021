// The base from outside: a window too high to reach, a frozen pool, a helicopter that only opens for pilots, and a
// birdhouse without its feathers.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/remarks.h"

namespace level2 {

using namespace common;
using namespace common_impl;
using engine::Object;

class Base : public StoryRoom {
 public:
  Base() : StoryRoom({.ambience = "level2/aud_base_env", .effects = {"anm_base_icecover_vape", "anm_window_2_back"}}) {}

 private:
  void Story() override;
  void Window();
  void IcePool();
  void Chest();
  void ToolBox();
  void Helicopter();
  void Birdhouse();
};
REGISTER_MODULE(Base, "assets/levels/level2/rm_base/mod_base", "rm_base");

void Base::Story() {
  Video({.event = "vid_base_move",
         .inRoom = "anm_base_move",
         .sound = "level2/aud_base_move",
         .voice = "level2/aud_base_move_voc",
         .music = "aud_danger2_mus",
         .goal = {.done = "infiltrate_base", .next = "reach_window"}});
  Window();
  IcePool();
  Chest();
  ToolBox();
  Helicopter();
  Birdhouse();
  Remark({.on = "obj_base_clk_anim", .sound = "level2/aud_touch_satellite_base", .show = Play("anm_base_click")});
  Remark({.on = "obj_base_clk_gate", .sound = "level2/aud_touch_gate_base", .show = PlayAndHide("anm_base_gate")});
  Collectible("get_collect_item_2_2");
}

// ---- the window: with a ladder and something that holds on to glass it opens, and somebody is heard inside

void Base::Window() {
  const std::string zz = "zz_window_2", rattle = "anm_window_2_window_clk", opening = "anm_window_2_window_use_plunger";
  PickUp({.event = "get_snowflakeemblem_2_2", .zz = zz, .gone = {"spr_base_window_2_snowflakeemblem_2_2"}});
  Use({.event = "use_staircase",
       .zz = zz,
       .sound = "level2/aud_use_staircase_base",
       .stays = {"spr_window_2_stairs"},
       .changes = {.enabled = {"obj_window_2_use_forcecup"}},
       .afar = {.shown = {"spr_base_window_2_stairs"}}});
  Remark({.on = "obj_window_2_use_forcecup",
          .text = "bbt_window_use_forcecup",
          .sound = "level2/aud_touch_window_base",
          .show = Play(rattle)});
  Use({.event = "use_forcecup",
       .zz = zz,
       .needs = {"use_staircase"},
       .sound = "level2/aud_use_forcecup_base",
       .show = PlayInstead({rattle}, opening),
       .afar = {.shown = {"spr_base_window_2_plunger"}},
       .closes = true});
  Video({.event = "vid_base_speaking",
         .needs = {"use_forcecup"},
         .inRoom = "anm_base_speaking",
         .sound = "level2/aud_room_speaking",
         .voice = "level2/aud_room_speaking_voc",
         .music = "aud_danger_moment1_mus",
         .changes = {.gone = {"spr_base_window_2_plunger"},
                     .shown = {"spr_base_window_2_open"},
                     .enabled = {"grm_base_room"}},
         .after = [] { ShowBbt("bbt_vid_room_speaking"); }});
}

// ---- the frozen pool: warm air sets free what the ice holds

void Base::IcePool() {
  const std::string zz = "zz_icecover", heater = "anm_icecover_heater_on", melting = "anm_icecover_use_heater";
  PickUp({.event = "get_spade", .zz = zz, .gone = {"spr_base_icecover_shovel"}});
  Use({.event = "use_workingfanheater",
       .zz = zz,
       .inside = {"get_spade"},
       .sound = "level2/aud_use_workingfanheater_base",
       .show = InTurn({FadeIn({heater}), Do([=] { Object(heater).PlayLoop(); }), PlayOnce(melting)}),
       .changes = {.shown = {heater}, .enabled = {"spr_icecover_forcecup"}, .also = [=] { Object(heater).PlayLoop(); }},
       .afar = {.gone = {"spr_base_icecover_ice", "spr_base_icecover_over_plunger"},
                .shown = {"spr_base_icecover_heater", "anm_base_icecover_vape"}}});
  Hum({.zz = zz,
       .near = "level2/aud_fanheater_zz_base_env",
       .afar = "level2/aud_fanheater_loc_base_env",
       .since = {"use_workingfanheater"}});
  PickUp({.event = "get_forcecup", .zz = zz, .gone = {"spr_base_icecover_plunger"}});
}

// ---- the chest beside the pool: its lock is strong, the lock's hoop isn't

void Base::Chest() {
  const std::string zz = "zz_icecover", tongs = "anm_icecover_use_pliers", rattle = "anm_icecover_clk_chest";
  Remark({.on = "obj_icecover_use_tongs_2",
          .sound = "level2/aud_touch_box_base",
          .show = InTurn({PlayInstead({tongs}, rattle), Now({.shown = {tongs}})})});
  Use({.event = "use_tongs_2",
       .zz = zz,
       .sound = "level2/aud_use_tongs_2_base",
       .show =
           InTurn({Now({.hidden = {rattle}}), Play(tongs),
                   PlayOnce({tongs, "spr_icecover_chest_close", "spr_icecover_clippers"}, "anm_icecover_open_chest")}),
       .changes = {.gone = {rattle}, .enabled = {"spr_icecover_trihedron"}},
       .afar = {.gone = {"spr_base_icecover_cover_1"}},
       .keepsItem = true});
  PickUp({.event = "get_trihedron", .zz = zz, .gone = {"spr_base_icecover_hexahedron"}});
  Fragment("get_collect_2_2_6", zz);
}

// ---- the mechanics' tool box, which wants their badge

void Base::ToolBox() {
  const std::string zz = "zz_icecover", lid = "spr_icecover_box_close", open = "obj_icecover_box_open";
  Remark({.on = "obj_icecover_use_toolemblem", .sound = "level2/aud_touch_toolbox_base", .show = Nudge(lid, -1)});
  Use({.event = "use_toolemblem",
       .zz = zz,
       .sound = "level2/aud_use_toolemblem_base",
       .show = FadeIn({"spr_icecover_box_amulet"}),
       .opens = {lid, open},
       .changes = {.enabled = {"spr_icecover_glasscutter"}},
       .afar = {.gone = {"spr_base_icecover_cover_2"}, .shown = {"spr_base_icecover_cover_3"}}});
  PickUp({.event = "get_glasscutter", .zz = zz, .gone = {"spr_base_icecover_glasscutter"}, .cools = true});
}

// ---- the helicopter: a pilot's wings uncover the lock of its door

void Base::Helicopter() {
  const std::string zz = "zz_helicopter", door = "spr_helicopter_door", lock = "spr_helicopter_mg",
                    opening = "anm_helicopter_door_open";
  PickUp(
      {.event = "get_fanheater", .zz = zz, .gone = {"spr_base_helicopter_heater", "spr_base_helicopter_heater_lit"}});
  Remark({.on = "obj_helicopter_use_aviatorsymbol",
          .sound = "level2/aud_touch_helicopter_door_base",
          .show = Nudge(door, 1, .4, engine::Prop::X)});
  Use({.event = "use_aviatorsymbol",
       .zz = zz,
       .sound = "level2/aud_use_aviatorsymbol_base",
       .show = InTurn({FadeIn({"spr_helicopter_amulet"}), FadeIn({lock})}),
       .changes = {.gone = {"spr_helicopter_amulet"}, .shown = {lock}},
       .afar = {.shown = {"spr_base_helicopter_open"}},
       .closes = true});
  LeadsTo(zz, "mg_doormg", {"use_aviatorsymbol"});
  Follow({.event = "see_helicopter",
          .zz = zz,
          .needs = {"win_doormg"},
          .sound = "level2/aud_open_helicopter_door_base",
          .show = PlayInstead({door}, opening),
          .changes = {.gone = {door}, .played = {opening}, .enabled = {"spr_helicopter_electricfretsaw"}},
          .afar = {.gone = {"spr_base_helicopter_door", "spr_base_helicopter_open"}}});
  PickUp({.event = "get_electricfretsaw", .zz = zz, .gone = {"spr_base_helicopter_hacksaw"}});
}

// ---- the birdhouse: three feathers complete its front

void Base::Birdhouse() {
  const std::string zz = "zz_birdhouse", front = "spr_birdhouse_close", inside = "obj_birdhouse_open";
  PickUp({.event = "get_toggleswitch", .zz = zz, .gone = {"spr_base_birdhouse_bitton"}});
  Remark({.on = "obj_birdhouse_use_birdhouseemblem",
          .text = "bbt_birdhouse_use_birdhouseemblem_2_3",
          .show = Nudge(front, 3)});
  const auto feather = [](const std::string& number) {
    return UseRow{.event = "use_birdhouseemblem_2_" + number,
                  .sound = "level2/aud_use_birdhouseemblem_base",
                  .stays = {"obj_birdhouse_feather_" + number},
                  .afar = {.shown = {"spr_base_birdhouse_feather_" + number}}};
  };
  PartSet({.zz = zz,
           .place = "obj_birdhouse_use_birdhouseemblem",
           .parts = {feather("1"), feather("2"), feather("3")},
           .sound = "level2/aud_touch_birdhouseemblem_base",
           .opens = {front, inside},
           .changes = {.enabled = {inside, "spr_birdhouse_template"}},
           .afar = {.gone = {"obj_base_birdhouse_feather"}, .shown = {"spr_base_birdhouse_open"}}});
  PickUp({.event = "get_template", .zz = zz, .gone = {"spr_base_birdhouse_stencil"}});
  Fragment("get_collect_2_2_5", zz);
}

}  // namespace level2
