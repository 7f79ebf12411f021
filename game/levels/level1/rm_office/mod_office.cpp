// The doctor's office: a laboratory that brews acid, a safe with a code, a small dog, and the machine that makes
// winter. The chapter ends here.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/collectibles.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/levels/level1/rm_office/safe_lock.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_subroom/mod_subroom.h"

namespace level1 {

using namespace common;
using namespace common_impl;
using engine::Object;

// Runs the office as a chain of named events: a step enables the sprites or areas that the next
// one works on, so the names in .enabled, .needs and the next .event have to agree. The safe
// yields the card that opens the machine, and winning the machine's puzzle lets the closing video
// run.
class Office : public StoryRoom {
 public:
  Office()
      : StoryRoom({.ambience = "level1/aud_office_env",
                   .effects = {"anm_office_back", "vid_office_pushok", "anm_minilab_bubble", "anm_minilab_boil",
                               "spr_medicinecabinet_light", "spr_office_light"}}) {}

  void Open() override;

 private:
  void Story() override;
  void Laboratory();
  void Brewing();
  void MedicineCabinet();
  void Safe();
  void SafeLamp();
  void Machine();

  SafeLock safeLock_;
};
REGISTER_MODULE(Office, "assets/levels/level1/rm_office/mod_office", "rm_office");

// The outro waits for win_superpuzzle_1, to which Machine() sets the gate. Its .after callback is
// the ordinary way to level2.
void Office::Story() {
  Collectible("get_collect_item_1_3");
  Remark({.on = "obj_office_lamp_click", .sound = "level1/aud_touch_coil_office", .show = Play("anm_office_back_clk")});
  Laboratory();
  MedicineCabinet();
  Safe();
  Machine();
  // Somebody comes in behind the player.
  Video({.event = "vid_office_autro",
         .needs = {"win_superpuzzle_1"},
         .sound = "level1/aud_office_outro",
         .voice = "level1/aud_office_outro_voc",
         .music = "aud_danger1_mus",
         .after = [] {
           Hide({"anm_office_spray"});
           NextChapter("level2");
         }});
  Glow({"spr_medicinecabinet_light"}, 1, .6, .6);
  Glow({"spr_office_light"}, 1, .6, 1);
}

void Office::Open() {
  StoryRoom::Open();
  if (IsEventDone("vid_office_autro")) NextChapter("level2");  // the game was closed between the chapters
}

// ---- the laboratory: salt, water and electrolyte, in the order of the recipe, and a fire

void Office::Laboratory() {
  // Salt enables the place for water, water the place for electrolyte, electrolyte the burner in
  // Brewing(), and the burner the vial of acid. If one of these names stops matching, the chain
  // ends there.
  const std::string zz = "zz_minilab";
  AddHint("vid_office_dictaphone", {.room = Name(), .zz = zz, .zz_gate = "gzz_office_minilab"});
  // Without the IsEventDone check the recording would play again at each opening of the subroom.
  subroom::Define(zz, {.open = [this] {
                    if (IsEventDone("vid_office_dictaphone")) return;
                    PlayVideo({.event = "vid_office_dictaphone",
                               .sound = "level1/aud_office_dictaphonerecording",
                               .voice = "level1/aud_office_dictaphonerecording_voc",
                               .music = "aud_adventure2_mus"});
                  }});
  BindNote("spr_minilab_note");
  PickUp({.event = "get_chemistryemblem_3", .zz = zz, .gone = {"spr_office_minilab_sign"}});
  Use({.event = "use_salt",
       .zz = zz,
       .sound = "level1/aud_use_salt_office",
       .show = PlayOnce("anm_minilab_use_salt"),
       .changes = {.gone = {"spr_minilab_spoon"}, .enabled = {"obj_minilab_use_distilledwater"}}});
  // The step lists anm_minilab_use_water under .played, and the electrolyte step hands the same
  // animation to PlayOnce, so the two names must match.
  Use({.event = "use_distilledwater",
       .zz = zz,
       .needs = {"use_salt"},
       .sound = "level1/aud_use_distilledwater_office",
       .show = Play("anm_minilab_use_water"),
       .changes = {.played = {"anm_minilab_use_water"}, .enabled = {"obj_minilab_use_electrolyte"}}});
  Use({.event = "use_electrolyte",
       .zz = zz,
       .inside = {"use_salt", "use_distilledwater"},
       .sound = "level1/aud_use_electrolyte_office",
       .show = PlayOnce({"anm_minilab_use_water"}, "anm_minilab_use_electrolyte"),
       .changes = {.gone = {"spr_minilab_electrolyte"},
                   .shown = {"anm_minilab_bubble"},
                   .enabled = {"obj_minilab_clk_burner"}},
       .afar = {.shown = {"spr_office_minilab_flask_over"}}});
  Brewing();
}

void Office::Brewing() {
  const std::string zz = "zz_minilab";
  // The bubbling gives way to boiling. The area is named outright because it says clk_burner where
  // the event says clk_fire_burner.
  Click({.event = "clk_fire_burner",
         .zz = zz,
         .area = "obj_minilab_clk_burner",
         .sound = "level1/aud_touch_burner_office",
         .show = PlayOnce("vid_minilab_match"),
         .changes = {.gone = {"anm_minilab_bubble"},
                     .shown = {"anm_minilab_boil", "vid_minilab_fire"},
                     .enabled = {"spr_minilab_vialofacid"}}});
  // Taking the vial clears the flask from the room and ends the boiling that the burner started.
  // The fire is not in the list.
  PickUp({.event = "get_vialofacid",
          .zz = zz,
          .gone = {"spr_office_minilab_flask", "spr_office_minilab_flask_over", "anm_minilab_boil"}});
}

// ---- the medicine cabinet, where a dog sits on an emblem

void Office::MedicineCabinet() {
  const std::string zz = "zz_medicinecabinet";
  // Used twice below: for what vanishes as the elf sets to work, and for what stays gone
  // afterwards. One list keeps the two from drifting apart.
  const Names dog{"vid_medicinecabinet_pushok_loop", "obj_medicinecabinet_basin_top", "spr_medicinecabinet_elf_over"};
  // The two barks change over at use_elf_1_4: this one has it in .until, the next in .since, so
  // they neither overlap nor leave a gap.
  Hum({.zz = zz,
       .near = "level1/aud_fluffy_bark_office",
       .afar = "level1/aud_fluffy_bark_loc_office",
       .until = "use_elf_1_4"});
  Hum({.zz = zz,
       .near = "level1/aud_fluffy_bark_basin_office",
       .afar = "level1/aud_fluffy_bark_basin_loc_office",
       .since = {"use_elf_1_4"}});
  // The event ends in _4 but the item and the place do not, so both are given outright. With the
  // dog gone, the emblem can be taken.
  Use({.event = "use_elf_1_4",
       .zz = zz,
       .item = "inv_elf_1",
       .place = "obj_medicinecabinet_use_elf_1",
       .sound = "level1/aud_use_elf_1_office",
       .show = Now({.hidden = dog}),
       .changes = {.gone = dog,
                   .shown = {"anm_medicinecabinet_fluffy"},
                   .enabled = {"spr_medicinecabinet_chemistryemblem_4"}},
       .afar = {.gone = {"spr_office_medicinecabinet_basin_1", "vid_office_pushok"},
                .shown = {"spr_office_medicinecabinet_basin_2"}},
       .errand = "vid_medicinecabinet_elf"});
  PickUp({.event = "get_chemistryemblem_4", .zz = zz, .gone = {"spr_office_medicinecabinet_sign"}, .after = [] {
            port::AskForRating();
          }});
  Fragment("get_collect_2_1_8", zz);
  // Fragment() is told just the event and the subroom, so this sprite is deleted by a subscriber
  // to the same event.
  AddSubscriber(
      "get_collect_2_1_8", [] { Delete({"spr_medicinecabinet_collect_2_over"}); }, Name());
}

// ---- the safe: its lamp breaks, and only violet light shows the code

void Office::Safe() {
  // The order is: the old bulb breaks, it is cleared away, the violet lamp is fitted, the code is
  // entered, the card is taken.
  const std::string zz = "zz_safe";
  AddHint("opn_safe", {.room = Name(), .zz = zz, .zz_gate = "gzz_office_safe"});
  Follow({.event = "opn_safe",
          .zz = zz,
          .sound = "level1/aud_touch_ultravioletlamp_office",
          .show = PlayOnce("anm_safe_bulb_old"),
          .changes = {.also =
                          [] {
                            // Once the old bulb has been clicked away, showing it again would undo
                            // that step. The glass appears in either case.
                            if (!IsEventDone("clk_ultravioletlamp")) Show({"anm_safe_bulb_old_clik"});
                            Show({"obj_safe_glass"});
                          }},
          .afar = {.shown = {"spr_office_safe_debris"}}});
  BindNote("spr_safe_note");
  PickUp({.event = "get_drawerpart_2", .zz = zz, .gone = {"spr_office_safe_star"}});
  SafeLamp();
  safeLock_.Init(Name());
  // The door is swapped here as in SafeLock::Opens(), so the lasting state agrees with the end of
  // the animation. The violet bulb also goes, and the card can be taken.
  Other("win_safe", zz,
        {.gone = {"anm_safe_bulb", "spr_safe_door_close"},
         .shown = {"obj_safe_balb"},
         .enabled = {"spr_safe_door_open", "spr_safe_ostrevane"}},
        {.shown = {"spr_office_safe_open"}});
  PickUp({.event = "get_ostrevane", .zz = zz, .gone = {"spr_office_safe_card"}});
}

void Office::SafeLamp() {
  const std::string zz = "zz_safe";
  Click({.event = "clk_ultravioletlamp",
         .zz = zz,
         .sound = "level1/aud_touch_ultravioletlamp_office2",
         .show = PlayOnce("anm_safe_bulb_old_clik"),
         .changes = {.gone = {"spr_safe_brokenlamp"}, .enabled = {"obj_safe_use_ultravioletlamp"}}});
  // This event is the one that SafeLock names in .needs, so the keypad waits for it.
  Use({.event = "use_ultravioletlamp",
       .zz = zz,
       .inside = {"clk_ultravioletlamp"},
       .sound = "level1/aud_use_ultravioletlamp_office",
       .show = Play("anm_safe_bulb"),
       .changes = {.played = {"anm_safe_bulb"}},
       .afar = {.shown = {"spr_office_safe_lamp", "spr_office_number_add"}}});
}

// ---- the machine, which wants the doctor's card

void Office::Machine() {
  const std::string zz = "zz_device";
  Hum({.zz = zz, .near = "level1/aud_fan_office_env"});
  PickUp({.event = "get_drawerpart_1", .zz = zz, .gone = {"spr_office_device_star"}});
  // The drawer part must be taken first. The card fades in before the door opens, and the gate to
  // the puzzle is enabled in the room, through .afar.
  Use({.event = "use_ostrevane",
       .zz = zz,
       .needs = {"get_drawerpart_1"},
       .sound = "level1/aud_use_ostrevane_office",
       .show = InTurn({FadeIn({"spr_device_ostrevane"}), PlayOnce({"spr_device_door"}, "anm_device_open")}),
       .afar = {.gone = {"spr_office_device_door"}, .enabled = {"gmg_office_superpuzzle_1"}},
       .after = [] { WarnOfNoReturn("1", "bbt_device_open_photo", "bbt_device_open_toy"); }});
  // Its win event is the one that the outro in Story() needs.
  GateTo("win_superpuzzle_1", "gmg_office_superpuzzle_1", zz);
}

}  // namespace level1
