// The embankment, where half the town goes to the hospital: a bridge whose controls are frozen, an ice-cream stall, and
// a yacht on a wave of ice.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/level1/rm_embankment/controlunit_lock.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_subroom/mod_subroom.h"

namespace level1 {

using namespace common;
using namespace common_impl;
using engine::Object;

class Embankment : public StoryRoom {
 public:
  Embankment()
      : StoryRoom({.ambience = "level1/aud_embankment_env",
                   .effects = {"spr_controlunit_light_add", "anm_controlunit_snow", "anm_yacht_yach", "anm_yacht_snow",
                               "spr_yacht_light", "spr_yacht_light_1", "spr_yacht_light_2", "spr_snackplace_wire_add",
                               "anm_snackplace_snow"}}) {}

  void PreOpen() override;

 private:
  void Story() override;
  void ControlUnit();
  void Stall();
  void Yacht();
  void Latecomers() const;

  ControlUnitLock controlUnitLock_;
};
REGISTER_MODULE(Embankment, "assets/levels/level1/rm_embankment/mod_embankment", "rm_embankment");

void Embankment::Story() {
  Video({.event = "vid_embankment_motion",
         .inRoom = "anm_embankment_motion",
         .sound = "level1/aud_embankment_hospitalcommotion",
         .music = "aud_adventure2_mus",
         .changes = {.gone = {"anm_embankment_motion"}}});
  Collectible("get_collect_item_1_2");
  ControlUnit();
  Stall();
  Yacht();
  // The wire of the stall has a call of its own because its glow takes other numbers than the
  // lamps.
  Glow({"spr_yacht_light", "spr_yacht_light_1", "spr_yacht_light_2", "spr_controlunit_light_add"}, .5, 1, 3);
  Glow({"spr_snackplace_wire_add"}, 1, 0, 1);
}

// StoryRoom sets the room up first, and the two checks then add what depends on finished events.
// The bridge's animation is played when the close-up of the controls is closed, so a later visit
// has to put it at its end here.
void Embankment::PreOpen() {
  StoryRoom::PreOpen();
  if (IsEventDone("win_controlunit")) ShowEnd("anm_embankment_bridge");
  // Asked before the player can act, so the visit in which the crowd itself is seen doesn't count.
  if (IsEventDone("vid_embankment_motion")) Latecomers();
}

// They run past at the next visit after the crowd, and never again.
void Embankment::Latecomers() const {
  // The counter isn't stepped through 1 and 2: the first call that finds another number writes 3
  // and lets them run, and the next call finds 3 and returns.
  constexpr int PASSED = 3;  // what the save's counter of visits says from then on
  if (Kept().Get<int>("run") == PASSED) return;
  // Saved before the animation starts, so a run that is cut short by leaving the room still counts
  // as seen.
  Kept().Set("run", PASSED);
  PlayAudio(sfx, "level1/aud_man_run_embankment");
  // PlayAndHide only builds the action. The second pair of brackets starts it, with an empty
  // argument because nothing waits for its end.
  PlayAndHide("anm_embankment_people")({});
}

// ---- the controls of the bridge

void Embankment::ControlUnit() {
  const std::string zz = "zz_controlunit";
  // Taking the boathook enables the place for the hot water, and the .needs of the next step names
  // the same event. Change one and the other has to follow.
  PickUp({.event = "get_boathook",
          .zz = zz,
          .changes = {.gone = {"spr_controlunit_hook_shadow"}, .enabled = {"obj_controlunit_use_mugofhotwater"}},
          .after = [] { port::AskForRating(); }});
  // The fade runs beside the video, not after it: the ice picture starts to go after a wait of
  // 3.5, while the mug is still being used. The places of the lock are enabled by this step, so
  // the lock can't be reached while the controls are frozen.
  Use({.event = "use_mugofhotwater",
       .zz = zz,
       .needs = {"get_boathook"},
       .sound = "level1/aud_use_mugofhotwater_embankment",
       .show = Together({Play("vid_controlunit_use_mug"), InTurn({Wait(3.5), FadeOut({"spr_controlunit_frozen"})})}),
       .changes = {.gone = {"obj_controlunit_cup"},
                   .enabled = {"obj_controlunit_clk_mmg", "obj_controlunit_clk_mmg_close"}},
       .afar = {.gone = {"spr_embankment_controlunit_ice"}}});

  controlUnitLock_.Init(Name());
  AddHint("win_controlunit",
          {.room = Name(), .zz = zz, .zz_gate = "gzz_embankment_controlunit", .place = "obj_controlunit_clk_mmg"});
  // The first list is for the close-up, the second for the room, where solving the controls
  // enables the way to the hospital.
  Other("win_controlunit", zz, {.gone = {"obj_controlunit_mmg"}},
        {.gone = {"anm_embankment_people", "obj_embankment_look_bridge"}, .enabled = {"grm_embankment_hospital"}});
  // The bridge stands in the room and not in the close-up, so its text, sound and animation wait
  // until the close-up is closed. Without the check, closing it with the controls unsolved would
  // already move the bridge.
  subroom::Define(zz, {.close = [] {
                    if (!IsEventDone("win_controlunit")) return;
                    ShowBbt("bbt_embankment_bridge");
                    PlayAudio(sfx, "level1/aud_bridge_open_embankment");
                    Run(Play("anm_embankment_bridge"));
                  }});
}

// ---- the ice-cream stall, with two cupboards

void Embankment::Stall() {
  const std::string zz = "zz_snackplace", touch = "level1/aud_touch_drawer_embankment";
  // The nudge moves the same animation object that use_lockpick plays later.
  Remark({.on = "obj_snackplace_use_lockpick",
          .sound = touch,
          .show = Nudge("anm_snackplace_door_open", -1, .4, engine::Prop::X)});
  Use({.event = "use_lockpick",
       .zz = zz,
       .sound = "level1/aud_use_lockpick_embankment",
       .show = Play("anm_snackplace_door_open"),
       .changes = {.gone = {"spr_snackplace_door_1"},
                   .played = {"anm_snackplace_door_open"},
                   .enabled = {"spr_snackplace_gascylinder"}},
       .afar = {.gone = {"spr_embankment_snackplace_door_1"}, .shown = {"spr_embankment_snackplace_door_1_open"}}});
  // The room has its own small picture of the thing, which has to go together with the one in the
  // close-up.
  PickUp({.event = "get_gascylinder", .zz = zz, .gone = {"spr_embankment_snackplace_ballon"}});

  Remark({.on = "obj_snackplace_use_nippers",
          .sound = touch,
          .show = Nudge("anm_snackplace_use_nippers", -1, .4, engine::Prop::X)});
  // The event ends in _2 but the item and the place don't, so both are named here; use_lockpick,
  // whose place matches its event, names neither.
  Use({.event = "use_nippers_2",
       .zz = zz,
       .item = "inv_nippers",
       .place = "obj_snackplace_use_nippers",
       .sound = "level1/aud_use_nippers_embankment",
       .show = Play("anm_snackplace_use_nippers"),
       .changes = {.gone = {"spr_snackplace_door_2"},
                   .played = {"anm_snackplace_use_nippers"},
                   .enabled = {"spr_snackplace_mug"}},
       .afar = {.gone = {"spr_embankment_snackplace_door_2"}, .shown = {"spr_embankment_snackplace_door_2_open"}}});
  PickUp({.event = "get_mug", .zz = zz, .gone = {"spr_embankment_snackplace_cup"}});
  Fragment("get_collect_2_1_4", zz);
}

// ---- the yacht, whose ladder is rolled up

void Embankment::Yacht() {
  const std::string zz = "zz_yacht";
  // PlayInstead takes the resting yacht away while the hook is used. The ladder is then swapped in
  // the room, and the gate to the next scene is enabled.
  Use({.event = "use_boathook",
       .zz = zz,
       .sound = "level1/aud_use_boathook_embankment",
       .show = PlayInstead({"anm_yacht_yach"}, "anm_yacht_use_hook"),
       .afar = {.gone = {"spr_embankment_yacht_ladder_1"},
                .shown = {"spr_embankment_yacht_ladder_2"},
                .enabled = {"gho_embankment_shiphos"}}});
  // This must be the same object that use_boathook enables, as win_shiphos is reached through it.
  GateTo("win_shiphos", "gho_embankment_shiphos");
  Hum({.zz = zz, .near = "level1/aud_yacht_embankment_env"});
}

}  // namespace level1
