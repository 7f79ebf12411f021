// The corridor: an operating room behind a door that only acid opens, a trolley with a locked box, and the doctor's
// office.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/collectibles.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"

namespace level1 {

using namespace common;
using namespace common_impl;
using engine::Object;

// Describes the room as a set of steps: Story hands each one to the StoryRoom base with its event,
// sounds, pictures and changes, and the three methods that it calls do the same for one part of
// the room each. The steps hang together by names, as one step enables an object that another one
// uses.
class Corridor : public StoryRoom {
 public:
  Corridor() : StoryRoom({.ambience = "level1/aud_corridor_env"}) {}

  void PreOpen() override;

 private:
  void Story() override;
  void OperatingRoom();
  void Trolley();
  void OfficeDoor();
};
REGISTER_MODULE(Corridor, "assets/levels/level1/rm_corridor/mod_corridor", "rm_corridor");

void Corridor::Story() {
  // This ends the goal find_liar, names nutralize_spray as the next one and adds page 5 to the
  // diary. PreOpen asks for the same event.
  Video({.event = "vid_corridor_session",
         .sound = "level1/aud_corridor_communication",
         .voice = "level1/aud_corridor_communication_voc",
         .music = "aud_danger_moment1_mus",
         .goal = {.done = "find_liar", .next = "nutralize_spray"},
         .after = [] { AddPageDiary(5); }});
  WarmCloth("get_mask_4");
  Remark({.on = "obj_medicinecart_clk_pram",
          .text = "bbt_corridor_pram",
          .sound = "level1/aud_touch_wheelchair_corridor",
          .show = Play("anm_corridor_click_1")});
  Remark({.on = "obj_medicinecart_clk_lamp",
          .text = "bbt_corridor_lamp",
          .sound = "level1/aud_touch_illuminant_corridor",
          .show = Play("anm_corridor_click_2")});
  OperatingRoom();
  Trolley();
  OfficeDoor();
}

// Who comes back and stands still for a moment sees a rat.
void Corridor::PreOpen() {
  StoryRoom::PreOpen();
  // Before the video there is no rat, and its timer isn't even started.
  if (!IsEventDone("vid_corridor_session")) return;
  Object("tmr_corridor_rat_anm").StartTimer(5, [] {
    PlayAudio(sfx, "level1/aud_mouse_corridor");
    // PlayAndHide only makes an action; the call with {} starts it, with nothing to follow.
    PlayAndHide("anm_corridor_rat")({});
  });
}

void Corridor::OperatingRoom() {
  const std::string zz = "zz_operationroomentrance";
  PickUp({.event = "get_design", .zz = zz, .gone = {"spr_corridor_medicinhodoor_design"}});
  // The design has to be taken first. The acid then enables the door's area, which the click below
  // needs.
  Use({.event = "use_vialofacid",
       .zz = zz,
       .needs = {"get_design"},
       .sound = "level1/aud_use_vialofacid_corridor",
       .show = Play("anm_operationroomentrance_open"),
       .changes = {.played = {"anm_operationroomentrance_open"}, .enabled = {"obj_operationroomentrance_clk_door"}}});
  // The open door replaces both the closed one and the acid's animation, which has stayed on its
  // picture until now. The corridor outside gets its own picture of the door, and the object that
  // GateTo is given below is enabled.
  Click({.event = "clk_operationroom",
         .zz = zz,
         .area = "obj_operationroomentrance_clk_door",
         .sound = "level1/aud_touch_door_corridor",
         .show = Change({"spr_operationroomentrance_closed", "anm_operationroomentrance_open"},
                        {"spr_operationroomentrance_open"}),
         .afar = {.shown = {"spr_corridor_medicinhodoor"}, .enabled = {"gho_corridor_medicine"}}});
  GateTo("win_medicine", "gho_corridor_medicine", zz);
}

// ---- the trolley: four emblems open its box, in any order

void Corridor::Trolley() {
  const std::string zz = "zz_medicinecart";
  PickUp({.event = "get_scalpel", .zz = zz, .gone = {"spr_corridor_scalpel"}});
  // Makes the row for one emblem, as the four differ only in their number: "2" gives the event
  // use_chemistryemblem_2 and, out in the corridor, the picture spr_corridor_amulet_2.
  const auto emblem = [](const std::string& number) {
    return UseRow{.event = "use_chemistryemblem_" + number,
                  .sound = "level1/aud_use_chemistryemblem_corridor",
                  .stays = {"spr_medicinecart_chemistryemblem_" + number},
                  .afar = {.shown = {"spr_corridor_amulet_" + number}}};
  };
  // All four emblems go to the same area. Once the set is complete the box fades in, and the salt
  // that the step below picks up is enabled along with it.
  PartSet({.zz = zz,
           .place = "obj_medicinecart_use_chemistryemblem",
           .parts = {emblem("1"), emblem("2"), emblem("3"), emblem("4")},
           .sound = "level1/aud_touch_chemistryemblem_corridor",
           .show = FadeIn({"obj_medicinecart_box_open"}),
           .changes = {.enabled = {"obj_medicinecart_box_open", "spr_medicinecart_salt"}},
           .afar = {.shown = {"spr_corridor_open_box"}}});
  PickUp({.event = "get_salt", .zz = zz, .gone = {"spr_corridor_salt"}});
  Fragment("get_collect_2_1_7", zz);
}

void Corridor::OfficeDoor() {
  // The key is used in the corridor itself, so no close-up is named. The animation plays once,
  // while the changes hold the door's picture and the enabled way to the office.
  Use({.event = "use_buttonkey",
       .sound = "level1/aud_use_buttonkey_corridor",
       .show = PlayOnce("anm_corridor_open"),
       .changes = {.shown = {"spr_corridor_officedoor"}, .enabled = {"grm_corridor_office"}}});
}

}  // namespace level1
