// The gate chamber: rays bar the way to the laboratory, a hatch the way down to the cells. Desk and picture on the wall
// hold what opens them.
#include "game/interface/int_task/int_task.h"
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/collectibles.h"
#include "game/levels/common/mod_common_impl/map.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/level2/rm_room/laserdoor_lock.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"

namespace level2 {

using namespace common;
using namespace common_impl;
using engine::Object;

// Desk and picture lead on to other places: the lock in AlarmBox() opens the way to the
// laboratory, and the laboratory gives the symbol that Hatch() needs. The goal given here,
// open_prison, is ended by Hatch().
class Room : public StoryRoom {
 public:
  Room()
      : StoryRoom({.ambience = "level2/aud_room_env",
                   .effects = {"anm_room_fog", "anm_room_snuff_out", "anm_room_gho_deskhos", "anm_laserdoor_back"},
                   .goal = {.done = "reach_window", .next = "open_prison"}}) {}

 private:
  void Story() override;
  void Desk();
  void Picture();
  void AlarmBox();
  void Rays();
  void Hatch();

  // A member and not a local of AlarmBox(), because the puzzle is still needed after Story() has
  // returned.
  LaserDoorLock laserDoorLock_;
};
REGISTER_MODULE(Room, "assets/levels/level2/rm_room/mod_room", "rm_room");

void Room::Story() {
  Desk();
  Picture();
  AlarmBox();
  Rays();
  Hatch();
  WarmCloth("get_mask_7");
}

// ---- the desk: a stencil finds the design among the papers

void Room::Desk() {
  const std::string zz = "zz_desk", feather = "spr_desk_birdhouseemblem_2_1";
  Glow({feather + "_add"}, 1, .5, 1.6);
  Glow({"spr_desk_lamp_add"}, 1, .5, .8);
  BindNote("spr_desk_memo", "bbt_desk_note");
  PickUp({.event = "get_birdhouseemblem_2_1", .zz = zz, .gone = {feather + "_add"}});
  // The emblem must be off the desk before the stencil goes down. The stencil then enables the
  // gate that the last line of this method ties to win_deskhos.
  Use({.event = "use_template",
       .zz = zz,
       .needs = {"get_birdhouseemblem_2_1"},
       .sound = "level2/aud_use_template_room",
       .stays = {"spr_desk_stencil"},
       .afar = {.enabled = {"gho_room_deskhos"}}});
  GateTo("win_deskhos", "gho_room_deskhos", zz);
}

// ---- the torn picture: once it is whole, it falls from its nail

void Room::Picture() {
  const std::string zz = "zz_plank", picture = "obj_plank_picture", falls = "anm_plank_open";
  Glow({"spr_plank_birdhouseemblem_shine"}, .6, .4, 1.6);
  BindNote("spr_plank_note");
  PickUp({.event = "get_birdhouseemblem_2_2",
          .zz = zz,
          .gone = {"spr_plank_birdhouseemblem_shadow", "spr_plank_birdhouseemblem_shine"}});
  // For "2", spr_plank_fragment_2 fades in, then spr_plank_scotch_2 is swapped for
  // spr_plank_scotch_2_fragment. The plain tape must be listed as gone, since only the fragment
  // and the changed tape stay.
  const auto piece = [](const std::string& number) {
    const std::string part = "spr_plank_fragment_" + number, tape = "spr_plank_scotch_" + number,
                      taped = tape + "_fragment";
    return UseRow{.event = "use_picturepiece_2_" + number,
                  .sound = "level2/aud_use_picturepiece_room",
                  .show = InTurn({FadeIn({part}), Change({tape}, {taped})}),
                  .stays = {part, taped},
                  .changes = {.gone = {tape}},
                  .afar = {.shown = {"spr_room_plank_piece_" + number}}};
  };
  // All three pieces go to one place, so the player need not aim at a gap. Their events end in 2_1
  // to 2_3, like those of the pieces found in the laboratory, and the set gives the emblem that
  // opens the key box there.
  PartSet({.zz = zz,
           .place = "obj_plank_use_picturepiece",
           .parts = {piece("1"), piece("2"), piece("3")},
           .sound = "level2/aud_touch_picturepiece_room",
           .show = PlayOnce({picture}, falls),
           .changes = {.enabled = {"spr_plank_keykeeperemblem"}},
           .afar = {.gone = {"obj_room_plank_piece"}, .shown = {"spr_room_plank_fallen"}}});
  PickUp({.event = "get_keykeeperemblem", .zz = zz, .gone = {"spr_room_plank_key"}});
  Fragment("get_collect_2_2_7", zz);
}

// ---- the alarm box: something pointed opens it, and the design says how its signs belong

void Room::AlarmBox() {
  const std::string zz = "zz_laserdoor", cover = "anm_laserdoor_open", glow = "spr_laserdoor_add";
  Glow({glow}, 1, .5, .8);
  PickUp({.event = "get_compartmenthandle", .zz = zz, .gone = {"spr_room_laserdoor_emblem"}});
  Remark({.on = "obj_laserdoor_use_trihedron",
          .sound = "level2/aud_touch_alarm_cover",
          .show = Nudge(cover, -2, .6, engine::Prop::X)});
  // The glow is switched off 2.8 into the opening of the cover, while that still plays, and its
  // alpha goes to 0 so no rest of it stays visible. It is listed as gone as well, which makes this
  // last. The trihedron stays with the player after use.
  Use({.event = "use_trihedron",
       .zz = zz,
       .sound = "level2/aud_use_trihedron_room",
       .show = Together({PlayOnce(cover), InTurn({Wait(2.8), Do([=] { Object(glow).SetActive(false).SetAlpha(0); })})}),
       .changes = {.gone = {glow}, .shown = {"spr_laserdoor_open"}, .enabled = {"obj_laserdoor_use_design_2"}},
       .afar = {.gone = {"spr_room_laserdoor_closed"}, .shown = {"spr_room_laserdoor_open"}},
       .keepsItem = true});
  // This event and use_trihedron are the two that the lock names as its needs, so renaming either
  // one here would leave the puzzle waiting.
  Use({.event = "use_design_2",
       .zz = zz,
       .inside = {"use_trihedron"},
       .sound = "level2/aud_use_design_room",
       .stays = {"spr_laserdoor_note"},
       .afar = {.shown = {"spr_room_laserdoor_note"}}});
  laserDoorLock_.Init(Name());
  // The winning scene swaps the blue rays for their fading animation; this row makes the result
  // last by removing both, along with the flash and the spot that answers clicks. The empty list
  // means that nothing changes in the close-up.
  Other("win_laserdoor", zz, {},
        {.gone = {"anm_room_light_blue", "anm_room_light_out", "anm_room_light_clk", "obj_room_light_clk"},
         .shown = {"spr_room_over"},
         .enabled = {"grm_room_lab"}});
  GoneFromMap("win_laserdoor", "spr_map_1_screen_3_room_rays");
}

// The hum ends with win_laserdoor, and the same event removes obj_room_light_clk in AlarmBox(), so
// sound and remark end together with the rays.
void Room::Rays() {
  const std::string rays = "anm_room_light_blue", flash = "anm_room_light_clk";
  Hum({.afar = "level2/aud_rays_room_env", .until = "win_laserdoor"});
  Remark({.on = "obj_room_light_clk",
          .text = "bbt_room_clk_bbt",
          .sound = "level2/aud_touch_rays_room",
          .show = Rattle({rays}, flash)});
}

// ---- the hatch: its lock is a board of mirrors, and below it the next chapter begins

void Room::Hatch() {
  const std::string zz = "zz_hatch", cap = "spr_hatch_cap_2_close", open = "obj_hatch_cap_2_open";
  PickUp({.event = "get_tongs_2", .zz = zz, .gone = {"spr_room_hatch_pliers"}});
  Remark({.on = "obj_hatch_use_prisonsymbol", .sound = "level2/aud_touch_hatch_room", .show = Nudge(cap, -1)});
  // The tongs lie on the hatch and must be taken first. The symbol comes from the key box in the
  // laboratory, so the lock of the rays has to be solved before this one can be reached.
  Use({.event = "use_prisonsymbol",
       .zz = zz,
       .inside = {"get_tongs_2"},
       .sound = "level2/aud_use_prisonsymbol_room",
       .show = FadeIn({"spr_hatch_amulet"}),
       .opens = {cap, open},
       .afar = {
           .gone = {"spr_room_hatch_closed_2"}, .shown = {"spr_room_hatch_open_2"}, .enabled = {"gmg_room_hatchmg"}}});
  GateTo("win_hatchmg", "gmg_room_hatchmg", zz);
  // Follows the win of the mirror game by itself. Only here does the way down become enabled, so
  // the hatch is seen open before it can be used.
  Follow({.event = "see_hatch",
          .needs = {"win_hatchmg"},
          .sound = "level2/aud_open_hatch_room",
          .show = Rattle({"obj_room_hatch"}, "anm_room_hatch_open"),
          .changes = {.gone = {"spr_room_hatch_open_2", "spr_room_hatch_closed_1"},
                      .shown = {"spr_room_hatch_open_1"},
                      .enabled = {"grm_room_prisonunit", "obj_room_look_lid"}},
          .after = [] {
            // Ends the goal that the constructor set as next, and warns while the player can still
            // turn back: the press on the way down starts the next chapter.
            interface::KeyTaskDone("open_prison");
            WarnOfNoReturn("2", "bbt_hatch_open_photo", "bbt_hatch_open_toy");
          }});

  // This way down has a press handler of its own in place of a row, so its hint is added by hand,
  // with the room and the object to point at.
  AddHint("clk_prison", {.room = Name(), .place = "grm_room_prisonunit"});
  Object("grm_room_prisonunit").OnPress([] { NextChapter("level3"); });
}

}  // namespace level2
