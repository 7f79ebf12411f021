// The shore of the island: a shed, a fence, a river with a key in it, stairs nailed shut, and a boat full of crows.
#include "game/levels/common/frames/story_room.h"
#include "game/shared/mod_common/port.h"

namespace level2 {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

// The places feed one another. The river gives the key to the shed and the footbridge the torch to
// light it, while the crows keep the rod and both chests on the boat until the elf has been there.
// The fence opens the way on to the base.
class Shore : public StoryRoom {
 public:
  Shore()
      : StoryRoom({.ambience = "level2/aud_shore_env",
                   .effects = {"anm_shore_gho_shedhos", "anm_river_back", "anm_boat_2_bird"},
                   .goal = {.done = "getting_island", .next = "infiltrate_base"}}) {}

 private:
  void Story() override;
  void Shed();
  void Fence();
  void Footbridge();
  void River();
  void Crows();
  void SnowflakeChest();
  void AnchorChest();
};
REGISTER_MODULE(Shore, "assets/levels/level2/rm_shore/mod_shore", "rm_shore");

void Shore::Story() {
  Shed();
  Fence();
  Footbridge();
  River();
  Crows();
  SnowflakeChest();
  AnchorChest();
  Remark({.on = "obj_shore_clk_wave", .sound = "level2/aud_touch_wave_shore", .show = PlayAndHide("anm_shore_wave")});
  WarmCloth("get_mask_6");
}

// ---- the shed: a key, a light, and then whatever lies about in there

void Shore::Shed() {
  const std::string zz = "zz_shed", lock = "anm_shed_clk", key = "anm_shed_open";
  // The picture is named because it does not follow the event: the event says fishingbox, the
  // sprite fishtacklebox.
  PickUp({.event = "get_fishingbox",
          .zz = zz,
          .picture = "spr_shed_fishtacklebox",
          .gone = {"spr_shore_shed_subject"},
          .cools = true});
  Remark({.on = "obj_shed_use_shedkey", .sound = "level2/aud_touch_door_shore", .show = Play(lock)});
  // The key is only put in here. Its animation takes the place of the rattling lock and stands
  // still until the click below plays it.
  Use({.event = "use_shedkey",
       .zz = zz,
       .sound = "level2/aud_use_shedkey_shore",
       .changes = {.gone = {lock}, .shown = {key}, .enabled = {"obj_shed_clk_shedkey"}}});
  // Needs the key in the lock, plays its turn and then fades it out. Only now is the spot for the
  // torch enabled, so the shed cannot be lit from outside.
  Click({.event = "clk_shedkey",
         .zz = zz,
         .needs = {"use_shedkey"},
         .sound = "level2/aud_touch_shedkey_shore",
         .show = InTurn({PlayOnce(key), FadeOut({key})}),
         .changes = {.enabled = {"obj_shed_use_torch"}},
         .afar = {.gone = {"spr_shore_shed_castle"}, .shown = {"spr_shore_shed_ho"}}});
  // The light stays on, and the gate to the search in the shed is enabled in the room; the line
  // below ties that gate to win_shedhos.
  Use({.event = "use_torch",
       .zz = zz,
       .needs = {"clk_shedkey"},
       .sound = "level2/aud_use_torch_shore",
       .stays = {"spr_shed_flashlight_add"},
       .afar = {.enabled = {"gho_shore_shedhos"}}});
  GateTo("win_shedhos", "gho_shore_shedhos", zz);
}

// ---- the fence, the way to the base

void Shore::Fence() {
  const std::string zz = "zz_fence";
  PickUp({.event = "get_fishingamulet", .zz = zz, .gone = {"spr_shore_fence_subject"}});
  // The amulet hangs on the piece of grid that the saw removes, so it must be taken first. The
  // close-up closes afterwards, since the way to the base has just been enabled in the room.
  Use({.event = "use_hacksaw",
       .zz = zz,
       .needs = {"get_fishingamulet"},
       .sound = "level2/aud_use_hacksaw_shore",
       .show = PlayOnce("anm_fence_saw"),
       .changes = {.gone = {"spr_fence_fishingamulet_grid"}},
       .afar = {.shown = {"spr_shore_fence_over"}, .enabled = {"grm_shore_base"}},
       .closes = true});
}

// ---- the footbridge, whose stairs are nailed shut

void Shore::Footbridge() {
  const std::string zz = "zz_footbridge", boards = "anm_footbridge_saw", shaken = "anm_footbridge_clk_saw";
  PickUp({.event = "get_torch", .zz = zz});
  Remark({.on = "obj_footbridge_use_electricfretsaw",
          .sound = "level2/aud_touch_ladder_shore",
          .show = Rattle({boards}, shaken)});
  // The shaken boards are removed for good as well, because the remark above shows them in place
  // of the whole ones. The staircase is then there to be picked up.
  Use({.event = "use_electricfretsaw",
       .zz = zz,
       .sound = "level2/aud_use_electricfretsaw_shore",
       .show = PlayOnce(boards),
       .changes = {.gone = {shaken},
                   .shown = {"obj_footbridge_staircase", "spr_footbridge_staircase_over"},
                   .enabled = {"spr_footbridge_staircase"}}});
  PickUp({.event = "get_staircase", .zz = zz, .gone = {"spr_shore_footbridge_stairs"}});
  Fragment("get_collect_2_2_4", zz);
}

// ---- the river: one thing must be fished out of it, another dug out beside it

void Shore::River() {
  const std::string zz = "zz_river";
  // Alpha falls from 1 to .6 at .3 and is back at 1 at .6. First and last key are equal, so the
  // loop repeats without a jump.
  Object("spr_river_shine").AnimateLoop(Prop::Alpha, {{0, 0, 1}, {.3, 0, .6}, {.6, 0, 1}});
  // The hook has to vanish in two pictures: the first list names its sprite in the room, the
  // changes its shadow in the close-up.
  PickUp({.event = "get_fishinghook",
          .zz = zz,
          .gone = {"spr_shore_river_hook"},
          .changes = {.gone = {"spr_river_hook_shadow"}}});
  // The rod brings up the shed key, and brings names the event of the pick-up that follows, so
  // both names must change together. The sprite enabled here is the one that pick-up takes.
  Use({.event = "use_workingspinning",
       .zz = zz,
       .sound = "level2/aud_use_workingspinning_shore",
       .show = PlayOnce("vid_river_use_spinning"),
       .changes = {.gone = {"spr_river_spinning"}, .enabled = {"spr_river_shedkey"}},
       .afar = {.gone = {"spr_shore_river_key"}},
       .brings = "get_shedkey"});
  PickUp({.event = "get_shedkey", .zz = zz});

  Use({.event = "use_spade",
       .zz = zz,
       .sound = "level2/aud_use_spade_shore",
       .show = PlayOnce("anm_river_shovel"),
       .changes = {.gone = {"spr_river_spade"}, .enabled = {"obj_river_clk_casket"}},
       .afar = {.gone = {"spr_shore_river_snow"}}});
  // Digging enables the casket, and this click asks for the digging too. The lid is given as a
  // pair, the shut picture first and the open one second.
  Click({.event = "clk_casket",
         .zz = zz,
         .needs = {"use_spade"},
         .sound = "level2/aud_touch_box_shore",
         .opens = {"spr_river_casket_close", "obj_river_casket_open"},
         .changes = {.enabled = {"spr_river_aviatorsymbol"}},
         .afar = {.gone = {"spr_shore_river_close"}, .shown = {"spr_shore_river_open"}}});
  PickUp({.event = "get_aviatorsymbol", .zz = zz, .gone = {"spr_shore_river_amulet"}});
  Fragment("get_collect_2_2_3", zz);
}

// ---- the boat belongs to the crows, until the elf has had a word with them

void Shore::Crows() {
  const std::string zz = "zz_boat_2", calm = "anm_boat_2_bird", angry = "anm_boat_2_bird_aggro";
  // Two sounds for one source, one for the close-up of the boat and one for the room, and both end
  // with the event that sends the crows off.
  Hum({.zz = zz,
       .near = "level2/aud_crows_zz_shore_env",
       .afar = "level2/aud_crows_loc_shore_env",
       .until = "use_elf_2_2"});
  Remark({.on = "obj_boat_2_use_elf_2", .show = Rattle({calm}, angry)});
  // Item and place are named because the event ends in 2_2 while theirs end in elf_2; the place is
  // the one the remark above answers on. Besides the rod this enables the spots on both chests,
  // whose rows ask for this same event.
  Use({.event = "use_elf_2_2",
       .zz = zz,
       .item = "inv_elf_2",
       .place = "obj_boat_2_use_elf_2",
       .sound = "level2/aud_use_elf_2_shore",
       .show = Now({.hidden = {"obj_boat_2_birds"}}),
       .changes = {.gone = {"obj_boat_2_birds"},
                   .enabled = {"spr_boat_2_spinning", "obj_boat_2_use_snowflakeemblem",
                               "obj_boat_2_use_compartmenthandle"}},
       .afar = {.gone = {"anm_shore_birds"}},
       .errand = "vid_boat_2_use_elf"});
  PickUp({.event = "get_spinning", .zz = zz, .gone = {"spr_shore_boat_2_fishrod"}});
}

// One of two chests in the close-up of the boat that Crows() clears. It needs two snowflakes, and
// the first, 2_1, lies in the chest in the wheelhouse on the quay.
void Shore::SnowflakeChest() {
  const std::string zz = "zz_boat_2", shut = "spr_boat_2_chest_2_close", open = "obj_boat_2_chest_2_open";
  // The lid and the two snowflakes on it, spr_boat_2_chest_2_close_snow_1 and _snow_2, are swapped
  // for the open chest as one list. A snowflake missing here would stay on show over the open
  // chest.
  const Names lid = {shut, shut + "_snow_1", shut + "_snow_2"};
  Remark({.on = "obj_boat_2_use_snowflakeemblem",
          .text = "bbt_boat_2_use_compartmenthandle",
          .sound = "level2/aud_touch_covers_shore",
          .show = Nudge(shut, -1, .6, Prop::X)});
  // Captures by reference, which holds because it is called only within this method, while shut
  // still exists. Both snowflakes show the same sprite in the room, so the first one placed brings
  // it up, whichever it is, and the finished set removes it.
  const auto snowflake = [&](const std::string& number) {
    return UseRow{.event = "use_snowflakeemblem_2_" + number,
                  .needs = {"use_elf_2_2"},
                  .sound = "level2/aud_use_snowflakeemblem_shore",
                  .stays = {shut + "_snow_" + number},
                  .afar = {.shown = {"spr_shore_boat_2_cover_2_snow"}}};
  };
  PartSet({.zz = zz,
           .place = "obj_boat_2_use_snowflakeemblem",
           .parts = {snowflake("1"), snowflake("2")},
           .sound = "level2/aud_touch_snowflakeemblem_shore",
           .show = ChangeOnce(lid, {open}),
           .changes = {.enabled = {"spr_boat_2_blades"}},
           .afar = {.gone = {"spr_shore_boat_2_cover_2", "spr_shore_boat_2_cover_2_snow"}}});
  // The request for a rating is handed over as a function and not called here; it runs after the
  // blades have been taken.
  PickUp({.event = "get_blades",
          .zz = zz,
          .gone = {"spr_shore_boat_2_subject_2"},
          .cools = true,
          .after = port::AskForRating});
}

// The second chest, opened with the handle that is picked up at the alarm box in the gate chamber.
// It gives birdhouse emblem 2_3; 2_1 and 2_2 lie in that chamber too.
void Shore::AnchorChest() {
  const std::string zz = "zz_boat_2", shut = "spr_boat_2_chest_close", open = "obj_boat_2_chest_open",
                    anchor = "spr_boat_2_chest_anchor";
  Remark({.on = "obj_boat_2_use_compartmenthandle", .sound = "level2/aud_touch_covers_shore", .show = Nudge(shut, -1)});
  // The anchor has to appear on the shut lid before the swap, because the swap then hides lid and
  // anchor together and shows the open chest.
  Use({.event = "use_compartmenthandle",
       .zz = zz,
       .needs = {"use_elf_2_2"},
       .sound = "level2/aud_use_compartmenthandle_shore",
       .show = InTurn(
           {FadeIn({anchor}), Sound("level2/aud_touch_snowflakeemblem_shore"), ChangeOnce({shut, anchor}, {open})}),
       .changes = {.enabled = {"spr_boat_2_birdhouseemblem_2_3"}},
       .afar = {.gone = {"spr_shore_boat_2_cover"}}});
  PickUp({.event = "get_birdhouseemblem_2_3", .zz = zz, .gone = {"spr_shore_boat_2_subject_1"}, .cools = true});
}

}  // namespace level2
