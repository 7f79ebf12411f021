// The central hall: a sleeping queen, a cabinet with the antidote, a computer without a plug, and the machine that
// keeps the sun away. Who switches it off has won the story.
#include "engine/platform.h"
#include "game/interface/int_task/int_task.h"
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/levels/level3/rm_centralhall/controlunit_lock.h"
#include "game/shared/mod_common/events.h"

namespace level3 {

using namespace common;
using namespace common_impl;
using engine::Object;

class CentralHall : public StoryRoom {
 public:
  CentralHall()
      : StoryRoom({.ambience = "level3/aud_centralhall_env",
                   .effects = {"spr_sleepingone_light_add", "spr_antidotestoreroom_light_add", "anm_sleepingone_zarine",
                               "anm_antidotestoreroom_spark"}}) {}

  // Overridden for the chair alone: who sits in it is a kept value and not the outcome of an
  // event, so no row would bring it back.
  void PreOpen() override;

 private:
  void Story() override;
  std::string Chair() const;
  Action SpinChair() const;
  void Queen();
  void Antidote();
  void LampSocket();
  void Computer();
  void ControlUnit();
  void Outro();
  void Thaw();

  ControlUnitLock lock_;
};
REGISTER_MODULE(CentralHall, "assets/levels/level3/rm_centralhall/mod_centralhall", "rm_centralhall");

// ---- the chair spins, and each time somebody else sits in it

std::string CentralHall::Chair() const {
  // Before the first spin nothing is kept and the default 1 applies. Any value other than 2 also
  // gives the first chair, so there is always one to show.
  return Kept().Get("chair", 1) == 2 ? "anm_centrallhall_chair_2" : "anm_centrallhall_chair_1";
}

Action CentralHall::SpinChair() const {
  // The name is taken before the spin, because Chair gives the other one as soon as the kept value
  // changes. Spinning chair 1 plays it, hides it, sets it back to frame 0 for its next turn, keeps
  // 2 and then shows chair 2. The value must be set before the last step, which asks Chair again.
  const std::string chair = Chair();
  return InTurn({Play(chair), Do([=, this] {
                   Object(chair).SetAlpha(0).SetFrame(0);
                   Kept().Set("chair", chair == "anm_centrallhall_chair_1" ? 2 : 1);
                   Show({Chair()});
                 })});
}

// The rows depend on each other across the hall through events and items. The antidote's cabinet
// yields the decoration that opens the queen's chest, and the code sheet at the control unit leads
// by way of the switch-off to the closing video.
void CentralHall::Story() {
  Queen();
  Antidote();
  LampSocket();
  Computer();
  ControlUnit();
  Remark({.on = "obj_centralhall_clk_chair",
          .text = "bbt_centralhall_chair",
          .sound = "level3/aud_touch_armchair_centralhall",
          .show = Choose([this] { return SpinChair(); })});
  Collectible("get_collect_item_3_3");
  WarmCloth("get_mask_10");
  Outro();
  Thaw();
  Glow({"spr_sleepingone_light_add", "spr_antidotestoreroom_light_add", "spr_computer_light_add", "spr_computer_light"},
       .5, 1, 3);
}

void CentralHall::PreOpen() {
  StoryRoom::PreOpen();
  Show({Chair()});
}

// ---- the queen: a key hangs from her finger, and her chest opens to a crowned heart

void CentralHall::Queen() {
  const std::string zz = "zz_sleepingone", closed = "spr_sleepingone_close", open = "spr_sleepingone_open";
  PickUp({.event = "get_chestkey_3", .zz = zz, .gone = {"spr_centralhall_sleepingone_key"}});
  // The decoration lies in the antidote's cabinet, behind the door that the new lamp opens, so the
  // lamp has to be dealt with first. Until this use, the helicopter and the button in the chest
  // are not enabled.
  Use({.event = "use_zarinedecoration",
       .zz = zz,
       .sound = "level3/aud_use_zarinedecoration_centralhall",
       .show = FadeIn({"spr_sleepingone_close_amulet"}),
       .opens = {closed, open},
       .changes = {.enabled = {"spr_sleepingone_smallhelicopter", "spr_sleepingone_crossshapedbutton"}},
       .afar = {.shown = {"spr_centralhall_sleepingone_open"}}});
  PickUp({.event = "get_smallhelicopter", .zz = zz});
  PickUp({.event = "get_crossshapedbutton", .zz = zz});
  Fragment("get_collect_2_3_8", zz, "spr_model_collect_2_3_8");
}

// ---- the antidote's cabinet: on its top sits a star that only the elf can reach

void CentralHall::Antidote() {
  const std::string zz = "zz_antidotestoreroom";
  // The elf's trip is a video, named as an errand, and takes the place that a show has in other
  // rows. The event ends in a number of its own, so item and place are written out. What he brings
  // is the star, whose pick-up is declared next.
  Use({.event = "use_elf_3_2",
       .zz = zz,
       .item = "inv_elf_3",
       .place = "obj_antidotestoreroom_use_elf_3",
       .sound = "level3/aud_use_elf_3_centralhall",
       .changes = {.enabled = {"spr_antidotestoreroom_statuedecoration"}},
       .errand = "vid_antidotestoreroom_use_elf",
       .brings = "get_statuedecoration"});
  PickUp({.event = "get_statuedecoration",
          .zz = zz,
          .gone = {"spr_centralhall_antidotestoreroom_statuedecoration",
                   "spr_centralhall_antidotestoreroom_statuedecoration_hi"}});
}

// ---- its door only opens while its lamp burns

void CentralHall::LampSocket() {
  // Three steps follow one another, each enabling the area of the next: the cap comes off, the old
  // lamp is taken out, the new one goes in. The last step also opens the door.
  const std::string zz = "zz_antidotestoreroom", cap = "spr_antidotestoreroom_lock_close",
                    socket = "spr_antidotestoreroom_lock_open", sparks = "anm_antidotestoreroom_spark",
                    old = "anm_antidotestoreroom_diode_removed", lamp = "anm_antidotestoreroom_diode",
                    door = "spr_antidotestoreroom_door", open = "obj_antidotestoreroom_open";
  // The hum lasts as long as the sparks are seen: clk_diodecap brings both and use_diode ends
  // both. Whoever moves one of them to another event should move the other too.
  Hum({.zz = zz,
       .near = "level3/aud_electricity_zz_centralhall_env",  // the wires are bare
       .since = {"clk_diodecap"},
       .until = "use_diode",
       .channel = sfx});
  Click({.event = "clk_diodecap",
         .zz = zz,
         .sound = "level3/aud_touch_cover_antidot_centralhall",
         .opens = {cap, socket},
         .changes = {.shown = {sparks}, .enabled = {"obj_antidotestoreroom_clk_diode"}},
         .afar = {.gone = {"spr_centralhall_antidotestoreroom_closed"},
                  .shown = {"spr_centralhall_antidotestoreroom_open"}}});
  Click({.event = "clk_diode",
         .zz = zz,
         .sound = "level3/aud_touch_lamp_antidot_centralhall",
         .show = PlayOnce(old),
         .changes = {.enabled = {"obj_antidotestoreroom_use_diode"}},
         .afar = {.gone = {"spr_centralhall_antidotestoreroom_diod_2"}}});
  // The lamp both plays in the show and is listed as played in the changes, so it belongs to the
  // lasting state, while the sparks and the look at the glass go. The door's contents, the
  // decoration for the queen and the antidote, are enabled here and nowhere else in this room.
  Use({.event = "use_diode",
       .zz = zz,
       .inside = {"clk_diode"},
       .sound = "level3/aud_use_diode_centralhall",
       .show = Play(lamp),
       .opens = {door, open},
       .changes = {.gone = {sparks, "obj_antidotestoreroom_look_glass"},
                   .played = {lamp},
                   .enabled = {"spr_antidotestoreroom_antidoteampoule", "spr_antidotestoreroom_zarinedecoration"}},
       .afar = {.gone = {"spr_centralhall_antidotestoreroom_door"},
                .shown = {"spr_centralhall_antidotestoreroom_door_open", "spr_centralhall_antidotestoreroom_diod_1"}}});
  PickUp({.event = "get_zarinedecoration", .zz = zz, .gone = {"spr_centralhall_antidotestoreroom_zarinedecoration"}});
  PickUp({.event = "get_antidoteampoule", .zz = zz, .gone = {"spr_centralhall_antidotestoreroom_antidote"}});
}

// ---- the computer: plug, tape, socket, and then somebody's desktop with a plan to print

void CentralHall::Computer() {
  // The wire is drawn in three stages, bare, wrapped in tape and connected, and one replaces the
  // other. The rows below go through them in that order, from the plug to the tape to the switch,
  // each step enabling the area for the next.
  const std::string zz = "zz_computer", bare = "obj_computer_wire_1", wrapped = "anm_computer_use_tape",
                    connected = "obj_computer_wire_2";
  BindNote("spr_computer_note");
  PickUp({.event = "get_cabinetpart_3_1", .zz = zz});
  Use({.event = "use_plug",
       .zz = zz,
       .sound = "level3/aud_use_plug_centralhall",
       .stays = {"spr_computer_plug"},
       .changes = {.enabled = {"obj_computer_use_isolatingtape"}}});
  Use({.event = "use_isolatingtape_2",
       .zz = zz,
       .item = "inv_isolatingtape",
       .place = "obj_computer_use_isolatingtape",
       .inside = {"use_plug"},
       .sound = "level3/aud_use_isolatingtape_centralhall",
       .show = PlayInstead({bare}, wrapped),
       .changes = {.gone = {bare}, .played = {wrapped}, .enabled = {"obj_computer_clk_plug"}}});
  // The bare wire is listed as gone here again, although the tape has removed it, so that this
  // row's end state holds by itself. The close-up shuts afterwards, and the screen, the wire and
  // the light appear in the hall.
  Click({.event = "clk_plug",
         .zz = zz,
         .sound = "level3/aud_touch_switch_centralhall",
         .opens = {wrapped, connected},
         .changes = {.gone = {bare}, .shown = {"spr_computer_on_display"}},
         .afar = {.shown = {"spr_centralhall_computer_screen", "spr_centralhall_computer_wire",
                            "spr_centralhall_computer_light"}},
         .closes = true});
  // The desktop can be reached once the plug has been switched on; a dark computer leads nowhere.
  LeadsTo(zz, "ho_computerhos", {"clk_plug"});
  // There is nothing to press for this row: it has no place and waits for win_computerhos. The
  // printed plan becomes available after the printer has run.
  Follow({.event = "print_list",
          .zz = zz,
          .needs = {"win_computerhos"},
          .sound = "level3/aud_ho_computer_win",
          .show = PlayOnce("anm_computer_printer"),
          .changes = {.enabled = {"spr_computer_cabinetdesign"}}});
  PickUp({.event = "get_cabinetdesign", .zz = zz});
}

// ---- the control unit: what Felice wrote down is typed there, and then the machine itself can be reached

void CentralHall::ControlUnit() {
  const std::string zz = "zz_controlunit_3", sheet = "spr_controlunit_3_codesheet",
                    button = "spr_controlunit_3_add_button";
  PickUp({.event = "get_modelelement_3_2", .zz = zz});
  // The lock names use_codesheet as its need, so the keyboard stays out of reach until the sheet
  // is there. The sheet fades in first and the button after it, and both stay.
  Use({.event = "use_codesheet",
       .zz = zz,
       .sound = "level3/aud_use_codesheet_centralhall",
       .show = InTurn({FadeIn({sheet}), FadeIn({button})}),
       .stays = {sheet, button},
       .changes = {.enabled = {button}}});
  Remark({.on = button, .text = "bbt_controlunit_3_button", .show = Nudge(button, 3, .3)});
  lock_.Init(Name());
  // The cap and the letter area are those that the lock fades out as it opens; here they are gone
  // for good. The same event enables the way to the switch.
  Other("win_code_3", zz, {.gone = {"spr_controlunit_3_cap", "obj_controlunit_3_mmg_letter"}},
        {.gone = {"spr_centralhall_controlunit_3_cap"}, .enabled = {"gmg_centralhall_switchoff"}});
  GateTo("win_switchoff", "gmg_centralhall_switchoff", zz);
  // With no close-up named, the third argument holds what changes in the hall itself. The
  // crystal's look area goes with the crystal, so that nobody is told about something no longer
  // there.
  Other("win_switchoff", "",
        {.gone = {"anm_centralhall_crystal", "anm_centralhall_snow", "obj_centralhall_look_crystal"},
         .shown = {"obj_centralhall_sun"}});
}

// ---- the sun comes back

void CentralHall::Outro() {
  // Needs no click, just win_switchoff. The credits are the room it leads to, and the steps under
  // after set the key task, bring back the hall's ambience and report the milestone to the
  // platform.
  Video({.event = "vid_centralhall_autro",
         .needs = {"win_switchoff"},
         .sound = "level3/aud_centralhall_outro_3",
         .voice = "level3/aud_centralhall_outro_3_voc",
         .leadsTo = "rm_credits",
         .after = [] {
           interface::KeyTaskSet("story_told");
           EnvPlay({"level3/aud_centrallhall_env"}, .5);
           engine::platform::Service("milestone", "level_4");
         }});
}

// Whoever goes on with the story that has been told finds the hall as the story left it.
void CentralHall::Thaw() {
  // Hangs on the video's own event and not on win_switchoff, so the sleepers stay asleep until the
  // ending has been told. The list mixes objects of the hall with those of the queen's close-up,
  // and the look areas must go with the sleepers they describe.
  Other("vid_centralhall_autro", "",
        {.gone = {"spr_centralhall_ice", "anm_centralhall_sleep", "spr_centralhall_queen_asleep",
                  "anm_centralhall_guards", "spr_centralhall_guards_asleep", "obj_centralhall_look_queen",
                  "obj_centralhall_look_guards", "obj_centralhall_look_doctor", "spr_sleepingone_ice",
                  "anm_sleepingone_zarine", "obj_sleepingone_look_queen"},
         .shown = {"spr_centralhall_puddles", "spr_centralhall_queen_awake", "spr_centralhall_guards_awake",
                   "spr_sleepingone_awake"}});
}

}  // namespace level3
