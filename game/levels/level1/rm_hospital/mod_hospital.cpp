// Before the hospital: doctors who run, a pedestal with two compartments, a shed behind a scooter, and the entrance,
// whose lock is a puzzle of its own.
#include "game/levels/common/frames/story_room.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"

namespace level1 {

using namespace common;
using namespace common_impl;
using engine::Prop;

// Two chains of steps run through this room. The pedestal gives the slider for the scooter's box,
// and the scooter must be pumped up and moved before the shed behind it can be opened; the shed
// holds the amulet for the entrance. Several things are carried on into the hall, and others come
// back from there, so an event's name may matter in both rooms.
class Hospital : public StoryRoom {
 public:
  Hospital()
      : StoryRoom({.ambience = "level1/aud_hospital_env",
                   .effects = {"anm_hospital_back", "anm_hospital_snow", "spr_hospital_light_1", "spr_hospital_light_2",
                               "spr_hospital_light_3", "spr_scooterbystoreroom_light", "anm_scooterbystoreroom_snow",
                               "anm_door_snow", "anm_plate_snow"}}) {}

  void PreOpen() override;

 private:
  void Story() override;
  void Entrance();
  void Scooter();
  void Shed();
  void Pedestal();
  void StaffDoor();
  void StarDoor();
  void Runner() const;
};
REGISTER_MODULE(Hospital, "assets/levels/level1/rm_hospital/mod_hospital", "rm_hospital");

// The video closes the goal of reaching the hospital and sets the one of getting in, which the
// hall's first video closes in turn.
void Hospital::Story() {
  Video({.event = "vid_hospital_activity",
         .inRoom = "anm_hospital_anim",
         .sound = "level1/aud_hospital_hospitalmess",
         .voice = "level1/aud_hospital_activity_voc",
         .music = "aud_adventure1_mus",
         .changes = {.gone = {"anm_hospital_anim"}},
         .goal = {.done = "reach_hospital", .next = "get_hospital"}});
  WarmCloth("get_mask_3");
  Entrance();
  Scooter();
  Shed();
  Pedestal();
  Glow({"spr_hospital_light_1", "spr_hospital_light_2", "spr_hospital_light_3"}, 1, .6, 2.8);
  Glow({"spr_scooterbystoreroom_light"}, 1, .6, 2);
}

// Runner() counts visits, so it must be called once per opening, and not before the doctors have
// been seen.
void Hospital::PreOpen() {
  StoryRoom::PreOpen();
  if (IsEventDone("vid_hospital_activity")) Runner();
}

// Somebody runs past at the third visit after the doctors, and never again.
void Hospital::Runner() const {
  // With nothing saved, -1 + 1 gives 0 at the first counted visit, then come 1 and 2. At 2 the
  // runner passes; from 3 on the number has moved beyond it for good.
  const int visit = Kept().Get("anim_loc", -1) + 1;
  // Must come before the return: otherwise the count would stay at 0 and never get to 2.
  Kept().Set("anim_loc", visit);
  if (visit != 2) return;
  PlayAudio(sfx, "level1/aud_man_run_hospital");
  PlayAndHide("anm_hospital_people")({});
}

// ---- the entrance: an amulet opens the box over its lock

void Hospital::Entrance() {
  const std::string zz = "zz_door";
  PickUp({.event = "get_lockpick", .zz = zz});
  // The amulet is refused until the lockpick has been taken. It fades in and rests for .3 before
  // .opens swaps the shut box for the open one, and .stays keeps it in view afterwards.
  Use({.event = "use_dooramulet",
       .zz = zz,
       .needs = {"get_lockpick"},
       .sound = "level1/aud_use_dooramulet_hospital",
       .show = InTurn({FadeIn({"spr_door_amulet"}), Wait(.3)}),
       .opens = {"spr_door_box", "spr_door_box_open"},
       .stays = {"spr_door_amulet"},
       .afar = {.gone = {"spr_hospital_door_lock"},
                .shown = {"spr_hospital_door_lock_open"},
                .enabled = {"gmg_hospital_entrance"}}});

  // The gate is the object that use_dooramulet enables, so the puzzle of the lock can't be entered
  // while the box is shut.
  GateTo("win_entrance", "gmg_hospital_entrance", zz);
  // The close-up is left empty, as the changes are all in the room: the open lock that
  // use_dooramulet has shown goes again, the door stands open, and the way to the hall is enabled.
  Other(
      "win_entrance", "",
      {.gone = {"spr_hospital_door_lock_open"}, .shown = {"spr_hospital_door_open"}, .enabled = {"grm_hospital_hall"}});
}

// ---- the scooter, which stands in the way with flat tyres

void Hospital::Scooter() {
  const std::string zz = "zz_scooterbystoreroom";
  // The slider lies on the pedestal. It opens the box of the scooter, where the handle is.
  Use({.event = "use_slider",
       .zz = zz,
       .sound = "level1/aud_use_slider_hospital",
       .opens = {"spr_scooterbystoreroom_scooter_close", "spr_scooterbystoreroom_scooter_open"},
       .stays = {"spr_scooterbystoreroom_amulet_scooter"},
       .changes = {.enabled = {"spr_scooterbystoreroom_handle"}},
       .afar = {.gone = {"spr_hospital_scooterbystoreroom_close_box"},
                .shown = {"spr_hospital_scooterbystoreroom_open_box"}}});
  PickUp({.event = "get_handle", .zz = zz});

  // After the pumping, the animation of the scooter leaving is shown but not yet played, so it
  // serves as the picture of the standing scooter. clk_scooter sets it going.
  Use({.event = "use_pump",
       .zz = zz,
       .sound = "level1/aud_use_pump_hospital",
       .show = PlayOnce({"spr_scooterbystoreroom_scooter"}, "anm_scooterbystoreroom_scooter_pump"),
       .changes = {.shown = {"spr_scooterbystoreroom_scooter_over_2", "anm_scooterbystoreroom_scooter_away"},
                   .enabled = {"obj_scooterbystoreroom_clk_scooter"}},
       .afar = {.gone = {"spr_hospital_scooterbystoreroom_over"}}});
  // The place for the burner is enabled by moving the scooter, which until then blocks the door of
  // the shed.
  Click(
      {.event = "clk_scooter",
       .zz = zz,
       .sound = "level1/aud_touch_scooter_hospital",
       .show = PlayOnce("anm_scooterbystoreroom_scooter_away"),
       .changes = {.shown = {"spr_scooterbystoreroom_trail"}, .enabled = {"obj_scooterbystoreroom_use_workingburner"}},
       .afar = {.gone = {"spr_hospital_scooterbystoreroom_moto_1"},
                .shown = {"spr_hospital_scooterbystoreroom_moto_2"},
                .enabled = {"obj_hospital_look_scooter"}}});
}

// ---- the shed behind it, and the tool box inside

void Hospital::Shed() {
  // The name is held in one place because three steps use it: the burner enables it, the remark
  // answers on it, and the part set takes the symbols there.
  const std::string zz = "zz_scooterbystoreroom", place = "obj_scooterbystoreroom_use_toolsymbol";
  Remark({.on = "obj_scooterbystoreroom_use_workingburner",
          .sound = "level1/aud_touch_doors_hospital",
          .show = Nudge("spr_scooterbystoreroom_close", -1, .6, Prop::X)});
  // Opening the shed enables the amulet for the entrance, the first wheel for the hall's reception
  // stand and the place on the tool box.
  Use({.event = "use_workingburner",
       .zz = zz,
       .needs = {"clk_scooter"},
       .sound = "level1/aud_use_workingburner_hospital",
       .show = PlayOnce("vid_scooterbystoreroom_use_burner"),
       .opens = {"spr_scooterbystoreroom_close", "spr_scooterbystoreroom_open"},
       .changes = {.enabled = {"spr_scooterbystoreroom_dooramulet", "spr_scooterbystoreroom_cabinetpart_1", place}},
       .afar = {.gone = {"spr_hospital_scooterbystoreroom_lock"}, .shown = {"spr_hospital_scooterbystoreroom_open"}}});
  PickUp({.event = "get_dooramulet", .zz = zz, .gone = {"spr_hospital_scooterbystoreroom_dooramulet"}, .cools = true});
  PickUp({.event = "get_cabinetpart_1", .zz = zz});

  Remark({.on = place,
          .text = "bbt_scooterbystoreroom_use_toolsymbol",
          .show = Nudge("spr_scooterbystoreroom_close_box", -2)});
  // symbol("3") handles the event use_toolsymbol_3 and leaves spr_scooterbystoreroom_toolsymbol_3
  // in place. All three need the burner's event, as the tool box is inside the shed. Symbols 1 and
  // 2 come from the hall, symbol 3 from the pedestal.
  const auto symbol = [](const std::string& number) {
    return UseRow{.event = "use_toolsymbol_" + number,
                  .needs = {"use_workingburner"},
                  .sound = "level1/aud_use_toolsymbol_hospital",
                  .stays = {"spr_scooterbystoreroom_toolsymbol_" + number}};
  };
  // The three symbols share one place instead of having a hollow each, so .place is given for the
  // whole set. The screwdriver in the box is for the cap on the hall's corridor door.
  PartSet({.zz = zz,
           .place = place,
           .parts = {symbol("1"), symbol("2"), symbol("3")},
           .sound = "level1/aud_touch_toolsymbol_hospital",
           .opens = {"spr_scooterbystoreroom_close_box", "spr_scooterbystoreroom_open_box"},
           .changes = {.enabled = {"spr_scooterbystoreroom_screwdriver"}},
           .afar = {.shown = {"spr_hospital_scooterbystoreroom_open_box_1"}}});
  PickUp({.event = "get_screwdriver", .zz = zz});
  Fragment("get_collect_2_1_5", zz);
}

// ---- the pedestal: a staff opens one compartment, a star the other

constexpr const char *PEDESTAL_SHUT = "level1/aud_touch_plate_doors_hospital",
                     *PEDESTAL_OPENS = "level1/aud_touch_asclepiusstaffpart_hospital";

// The slider is in neither compartment, so it can be taken before a door is opened.
void Hospital::Pedestal() {
  PickUp({.event = "get_slider", .zz = "zz_plate", .cools = true});
  StaffDoor();
  StarDoor();
}

void Hospital::StaffDoor() {
  const std::string zz = "zz_plate";
  Remark({.on = "obj_plate_clk_door_1",
          .text = "bbt_plate_use_asclepiusstaffpart",
          .sound = PEDESTAL_SHUT,
          .show = Nudge("anm_plate_open_1", -1, .4, Prop::X)});
  // Both parts show the same picture in the room, so it appears with the first one that is laid,
  // whichever that is. The parts themselves are found in the hall, at the picture and at the
  // reception stand.
  const auto part = [](const std::string& number) {
    return UseRow{.event = "use_asclepiusstaffpart_" + number,
                  .sound = "level1/aud_use_asclepiusstaffpart_hospital",
                  .stays = {"spr_plate_asclepiusstaffpart_" + number},
                  .afar = {.shown = {"spr_hospital_plate_use_amulet"}}};
  };
  // The remark sits on obj_plate_clk_door_1 and the parts go to another object. Removing the first
  // when the door opens ends the remark about a shut door.
  PartSet({.zz = zz,
           .place = "obj_plate_use_asclepiusstaffpart",
           .parts = {part("1"), part("2")},
           .sound = PEDESTAL_OPENS,
           .show = PlayOnce("anm_plate_open_1"),
           .changes = {.gone = {"obj_plate_clk_door_1"},
                       .shown = {"spr_plate_door_1_open"},
                       .enabled = {"spr_plate_toolsymbol_3", "spr_plate_chemistryemblem_1"}},
           .afar = {.gone = {"spr_hospital_plate_close_door_1"}, .shown = {"spr_hospital_plate_open_door_1"}}});
  PickUp({.event = "get_toolsymbol_3", .zz = zz, .gone = {"spr_hospital_plate_toolsymbol_3"}});
  PickUp({.event = "get_chemistryemblem_1", .zz = zz, .gone = {"spr_hospital_plate_chemistryemblem_1"}});
}

void Hospital::StarDoor() {
  const std::string zz = "zz_plate";
  Remark({.on = "obj_plate_clk_door_2",
          .text = "bbt_plate_use_staroflife",
          .sound = PEDESTAL_SHUT,
          .show = Nudge("anm_plate_open_2", 1, .4, Prop::X)});
  // A single item has just one .sound, which is used for laying the star. The sound of the door
  // therefore stands inside .show, between the star's fade and the opening.
  Use({.event = "use_staroflife",
       .zz = zz,
       .sound = "level1/aud_use_staroflife_hospital",
       .show = InTurn({FadeIn({"spr_plate_staroflife"}), Sound(PEDESTAL_OPENS), PlayOnce("anm_plate_open_2")}),
       .stays = {"spr_plate_staroflife"},
       .changes = {.gone = {"obj_plate_clk_door_2"},
                   .shown = {"spr_plate_door_2_open"},
                   .enabled = {"spr_plate_cabinetpart_2", "spr_plate_chemistryemblem_2"}},
       .afar = {.gone = {"spr_hospital_plate_close_door_2"},
                .shown = {"spr_hospital_plate_use_amulet_4", "spr_hospital_plate_open_door_2"}}});
  // The second wheel for the middle door of the hall's reception stand.
  PickUp({.event = "get_cabinetpart_2", .zz = zz});
  PickUp({.event = "get_chemistryemblem_2", .zz = zz, .gone = {"spr_hospital_plate_chemistryemblem_2"}});
}

}  // namespace level1
