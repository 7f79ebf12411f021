// The hall of the hospital: a picture behind a cloth, a reception stand with three doors, and the way to the corridor.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/collectibles.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/levels/level1/rm_hall/corridordoor_lock.h"
#include "game/levels/level1/rm_hall/receptionstand_lock.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"

namespace level1 {

using namespace common;
using namespace common_impl;
using engine::Object;

// Shared by Drip() and Close(), so that the sound which is stopped is the one that was started.
constexpr const char* DRIP_SOUND = "level1/aud_drip_hall";

// The helpers split the room by close-up, and three of them share zz_receptionstand, one for each
// door of the stand. The two locks are members that Init() ties to the room, and the steps that
// follow a solved lock hang on its win event. The drip is the one thing that keeps itself running,
// from Drip() until Close().
class Hall : public StoryRoom {
 public:
  Hall()
      : StoryRoom(
            {.ambience = "level1/aud_hall_env",
             .effects = {"spr_picture_light_add", "spr_corridordoor_light_add", "spr_receptionstand_candle_fire_1",
                         "spr_receptionstand_candle_fire_2", "spr_corridordoor_toolsymbol_shine"}}) {}

  void PreOpen() override;
  void Close() override;

 private:
  void Story() override;
  void Picture();
  void RustyCabinet();
  void StandDoor();
  void StarCabinet();
  void CorridorDoor();
  void Drip();

  ReceptionStandLock receptionStandLock_;
  CorridorDoorLock corridorDoorLock_;
};
REGISTER_MODULE(Hall, "assets/levels/level1/rm_hall/mod_hall", "rm_hall");

void Hall::Story() {
  Video({.event = "vid_hall_attack",
         .sound = "level1/aud_hall_petattack",
         .voice = "level1/aud_hall_petattack_voc",
         .music = "aud_danger2_mus",
         .goal = {.done = "get_hospital", .next = "find_liar"},
         .after = [this] {
           AddPageDiary(4);
           // PreOpen() ran before this video was done and so didn't start the drip at this visit;
           // it has to begin here.
           Drip();
         }});
  Remark({.on = "obj_hall_clk_mop",
          .text = "bbt_hall_mop",
          .sound = "level1/aud_touch_mop_hall",
          .show = Play("anm_hall_mop")});
  Remark({.on = "obj_hall_clk_skill",
          .text = "bbt_hall_skill",
          .sound = "level1/aud_touch_skeleton_hall",
          .show = Play("anm_hall_skill")});
  Picture();
  RustyCabinet();
  StandDoor();
  StarCabinet();
  CorridorDoor();
  Glow({"spr_picture_light_add", "spr_corridordoor_light_add", "spr_receptionstand_candle_fire_1",
        "spr_receptionstand_candle_fire_2", "spr_corridordoor_toolsymbol_shine"},
       1, .5, 1.6);
}

// Covers the visits after the first video, when its .after no longer runs.
void Hall::PreOpen() {
  StoryRoom::PreOpen();
  if (IsEventDone("vid_hall_attack")) Drip();
}

// The drip is started by the room's own code and not given as .ambience, so the room stops it
// itself.
void Hall::Close() {
  StoryRoom::Close();
  StopAudio(DRIP_SOUND, .2);
}

// The end of the animation calls Drip() again, which keeps sound and picture in step round after
// round. Every call from outside begins a chain of its own, so there must be one per visit: from
// PreOpen() if the video is already done, otherwise from the video's .after.
void Hall::Drip() {
  PlayAudio(sfx, DRIP_SOUND);
  Object("anm_hall_drop").Play("DoAnim", [this] { Drip(); });
}

// ---- the picture: a part of a staff hangs on the knot that holds its cloth

void Hall::Picture() {
  const std::string zz = "zz_picture";
  // The place for the scalpel is enabled by this pickup, so the rope can't be cut while the part
  // of the staff still hangs on it.
  PickUp({.event = "get_asclepiusstaffpart_1",
          .zz = zz,
          .gone = {"spr_hall_picture_amulet", "spr_picture_rope_4"},
          .items = {.enabled = {"obj_picture_use_scalpel"}}});
  Remark(
      {.on = "obj_picture_use_scalpel", .sound = "level1/aud_touch_rope_hall", .show = Play("anm_picture_clk_rope")});
  // The cutting replaces the rope animation that the remark above plays, and .changes keeps that
  // one away afterwards. The cloth is also drawn in the close-up of the reception stand, so its
  // picture there goes too.
  Use({.event = "use_scalpel",
       .zz = zz,
       .sound = "level1/aud_use_scalpel_hall",
       .show = PlayInstead({"anm_picture_clk_rope"}, "anm_picture_cutting"),
       .changes = {.gone = {"anm_picture_clk_rope"}},
       .afar = {.gone = {"spr_hall_picture_rope", "spr_hall_picture_cloth", "spr_receptionstand_cloth"},
                .shown = {"gfx_hall_picture_open"},
                .enabled = {"gho_hall_picture"}}});
  GateTo("win_picture", "gho_hall_picture", zz);
}

// ---- the reception stand: a door that is eaten by rust

void Hall::RustyCabinet() {
  // The steps form a chain through enabled objects: the rust remover enables the cabinet's click
  // area, the click enables the tool symbol, and the symbol can then be taken.
  const std::string zz = "zz_receptionstand";
  PickUp({.event = "get_asclepiusstaffpart_2", .zz = zz, .gone = {"spr_hall_receptionstand_amulet"}});
  BindNote("spr_receptionstand_note");
  Remark({.on = "spr_receptionstand_bell",
          .sound = "level1/aud_touch_bell_hall",
          .show = Nudge("spr_receptionstand_bell", 3, .2)});
  Fragment("get_collect_2_1_6", zz);

  // The first list is empty because no resting picture has to give way to the animation.
  Remark({.on = "obj_receptionstand_use_antirust",
          .sound = "level1/aud_touch_drawer_hall",
          .show = Rattle({}, "anm_receptionstand_clk_1")});
  Use({.event = "use_antirust",
       .zz = zz,
       .sound = "level1/aud_use_antirust_hall",
       .show = PlayOnce("anm_receptionstand_use_antirust"),
       .changes = {.enabled = {"obj_receptionstand_clk_cabinet"}}});
  // Opening is an event apart from the rust remover, so a player may leave between the two and
  // find the door loosened but still shut.
  Click({.event = "clk_cabinet",
         .zz = zz,
         .sound = "level1/aud_open_drawer_hall",
         .show = PlayOnce("anm_receptionstand_open_cabinet"),
         .changes = {.shown = {"spr_receptionstand_cabinet_1_open"}, .enabled = {"spr_receptionstand_toolsymbol_2"}},
         .afar = {.shown = {"spr_hall_receptionstand_open_1"}}});
  PickUp({.event = "get_toolsymbol_2", .zz = zz});
}

// ---- the stand's middle door: two wheels, a plan to lay on it, and nine buttons

void Hall::StandDoor() {
  const std::string zz = "zz_receptionstand";
  // Builds the row from the number alone: wheel("2") gives the event use_cabinetpart_2 and leaves
  // spr_receptionstand_stand_door_gear_2 in place. The wheels are found before the hospital, the
  // first in the shed, the second in the pedestal.
  const auto wheel = [](const std::string& number) {
    return UseRow{.event = "use_cabinetpart_" + number,
                  .sound = "level1/aud_use_cabinetpart_hall",
                  .stays = {"spr_receptionstand_stand_door_gear_" + number}};
  };
  // When both wheels are in, the plate gives way to the animation and the place for the design is
  // enabled.
  PartSet({.zz = zz,
           .parts = {wheel("1"), wheel("2")},
           .sound = "level1/aud_touch_cabinetpart_2_hall",
           .show = PlayOnce({"spr_receptionstand_stand_door_plate"}, "anm_receptionstand_open"),
           .changes = {.enabled = {"obj_receptionstand_use_design"}}});
  // The animation that stays here is the one that ReceptionStandLock::Opens() plays when the
  // buttons are solved. The lock names this event and both wheels in its .needs, so these three
  // names must match there.
  Use({.event = "use_design",
       .zz = zz,
       .inside = {"use_cabinetpart_1", "use_cabinetpart_2"},
       .sound = "level1/aud_use_design_hall",
       .stays = {"anm_receptionstand_open_1"},
       .changes = {.gone = {"spr_receptionstand_stand_door"}}});
  receptionStandLock_.Init(Name());
  // The event goes with the lock's .name "stand"; rename both together. It removes the stand's
  // area and enables the key behind the door.
  Other("win_stand", zz,
        {.gone = {"obj_receptionstand_stand"},
         .enabled = {"spr_receptionstand_buttonkey", "obj_receptionstand_look_cushion"}},
        {.shown = {"spr_hall_receptionstand_open_2"}});
  PickUp({.event = "get_buttonkey", .zz = zz, .cools = true});
}

// ---- the stand's last door: two stars

void Hall::StarCabinet() {
  const std::string zz = "zz_receptionstand", door = "obj_receptionstand_cabinet_2_close";
  // The two hollows are in one door, so both places give the same text and nudge the same object.
  for (const char* place : {"obj_receptionstand_use_drawerpart_1", "obj_receptionstand_use_drawerpart_2"}) {
    Remark({.on = place,
            .text = "bbt_receptionstand_use_drawerpart_1",
            .sound = "level1/aud_touch_drawer_hall",
            .show = Nudge(door, 1, .6, engine::Prop::X)});
  }
  // The two numbers differ on purpose: star("1", "2") handles the event use_drawerpart_1 but
  // leaves the picture spr_receptionstand_cabinet_2_star_2.
  const auto star = [](const std::string& number, const std::string& hollow) {
    return UseRow{.event = "use_drawerpart_" + number,
                  .sound = "level1/aud_use_drawerpart_hall",
                  .stays = {"spr_receptionstand_cabinet_2_star_" + hollow}};
  };
  // In .opens the shut door comes first and the open one second.
  PartSet({.zz = zz,
           .parts = {star("1", "2"), star("2", "1")},  // each fits into the other's hollow
           .sound = "level1/aud_touch_drawer_hall",
           .opens = {door, "spr_receptionstand_cabinet_2_open"},
           .changes = {.enabled = {"spr_receptionstand_distilledwater"}},
           .afar = {.shown = {"spr_hall_receptionstand_open_3"}}});
  PickUp({.event = "get_distilledwater", .zz = zz, .cools = true});
}

// ---- the steel door to the corridor

void Hall::CorridorDoor() {
  const std::string zz = "zz_corridordoor";
  PickUp({.event = "get_toolsymbol_1", .zz = zz});
  Remark({.on = "obj_corridordoor_use_screwdriver",
          .sound = "level1/aud_touch_lock_hall",
          .show = Nudge("spr_corridordoor_cap", -1)});
  // The cap fades once the video has ended, as InTurn runs its parts one after another.
  // CorridorDoorLock has this event in its .needs, so its cells wait until the cap is off.
  Use({.event = "use_screwdriver",
       .zz = zz,
       .sound = "level1/aud_use_screwdriver_hall",
       .show = InTurn({PlayAndHide("vid_corridordoor_use_screwdriver"), FadeOut({"spr_corridordoor_cap"})}),
       .changes = {.gone = {"spr_corridordoor_cap", "spr_corridordoor_screwdriver",
                            "vid_corridordoor_use_screwdriver"}},
       .afar = {.gone = {"spr_hall_corridordoor_lock"}}});
  corridorDoorLock_.Init(Name());
  // The lock's Opens() has already faded in spr_corridordoor_open_add; listing it here makes it
  // part of the state that belongs to the event. The way to the corridor is enabled in the room at
  // the same time.
  Other("win_breaking", zz, {.gone = {"spr_corridordoor_close_add"}, .shown = {"spr_corridordoor_open_add"}},
        {.shown = {"spr_hall_corridordoor_open"}, .enabled = {"grm_hall_corridor"}});
}

}  // namespace level1
