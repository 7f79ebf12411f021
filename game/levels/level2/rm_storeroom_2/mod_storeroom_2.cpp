// The harbour store, where the second chapter begins: the bookkeeper who helps, a hot stove, a sailor in chains, and a
// cabinet with two locks.
#include "game/interface/int_inventory/int_inventory.h"
#include "game/interface/int_task/int_task.h"
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/cold.h"
#include "game/levels/level2/rm_storeroom_2/cupboard_lock.h"
#include "game/levels/level2/rm_storeroom_2/miracle_lock.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/events.h"

namespace level2 {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

// The room is a set of rows held together by the names of events and scene objects: what one row
// enables, another picks up or uses, so a name has to change everywhere at once. The way through
// crosses the sections. Cabinet gives the mitten for Stove, Gate and Stove each give a quarter of
// the cogwheel for Cabinet, and the opened cabinet gives the emblem for Sailor.
class Storeroom : public StoryRoom {
 public:
  Storeroom()
      : StoryRoom({.effects = {"anm_storeroom_2_fire", "vid_storeroom_2_heater_fire", "vid_heater_fire",
                               "vid_heater_fire_add", "anm_gate_2_web", "anm_gate_2_dust", "anm_storeroom_2_back",
                               "anm_storeroom_2_fog"},
                   .begins = "beg_level2"}) {}

  void SwitchFrase(std::string_view dialogue, int phrase) override;

 private:
  void Story() override;
  void Arrival();
  void Bookkeeper();
  void Book();
  void Gate();
  void Stove();
  void Chest();
  void Sailor();
  void Cabinet();
  void BoltedPlate();
  void Safe();

  // Members, because the handlers they bind keep a pointer to the lock and so need it to live on
  // after Cabinet and Safe have returned.
  CupboardLock cupboardLock_;
  MiracleLock miracleLock_;
};
REGISTER_MODULE(Storeroom, "assets/levels/level2/rm_storeroom_2/mod_storeroom_2", "rm_storeroom_2");

// Sets the rows up; the order of the calls isn't the order of play. The mitten that Stove asks
// for, for one, is picked up in Cabinet, which is called later.
void Storeroom::Story() {
  Arrival();
  Bookkeeper();
  Book();
  Gate();
  Stove();
  Chest();
  Sailor();
  Cabinet();
  BoltedPlate();
  Safe();
  WarmCloth("get_mask_5");
  const std::string sounds[] = {"lamp", "light", "hand"};
  // The number is part of the scene's names and, less one, the index of the sound: 2 is
  // obj_storeroom_2_click_2 with "light". One more thing needs a sound as well as a higher bound.
  for (int thing = 1; thing <= 3; ++thing) {
    const std::string name = "_storeroom_2_click_" + std::to_string(thing);
    Remark({.on = "obj" + name,
            .text = "bbt_storeroom_2_clk_hh_1",
            .sound = "level2/aud_touch_" + sounds[thing - 1] + "_storeroom_2",
            .show = Play("anm" + name)});
  }
}

// ---- arrival: somebody takes off the player's irons

void Storeroom::Arrival() {
  // The same event as .begins in the constructor. Sailor's first row relies on inv_elf_2 from
  // here.
  AddSubscriber("beg_level2", [] {
    for (const char* item : {"inv_elf_2", "inv_scalpel_2", "inv_antirust_2"}) interface::InventoryItemAdd(item);
  });
  Video({.event = "vid_storeroom_2_intro",
         .sound = "level2/aud_storeroom_2_intro",
         .voice = "level2/aud_storeroom_2_intro_voc",
         .music = "aud_danger_moment3_mus",
         .changes = {.enabled = {"obj_storeroom_2_dlg_grin", "obj_storeroom_2_gates"}},
         // Without a scroll: who talks to him at once gets the next task.
         .after = [] { interface::KeyTaskSet("ask_bookkeeper"); }});
  Hum({.afar = "level2/aud_storeroom_2_env", .since = {"vid_storeroom_2_intro"}});
}

// ---- the bookkeeper, who hasn't stopped grinning

void Storeroom::Bookkeeper() {
  const std::string event = "dlg_storeroom_2_grin", man = "anm_storeroom_2_grin_loc", leaving = man + "_bye";
  // Copies its strings, since it runs after the talk, when the locals of Bookkeeper are gone.
  const auto leave = [=] {
    PlayAudio(sfx, "level2/aud_green_away_storeroom_2");
    PlayAndHide(leaving)({});  // nobody has to wait for him
  };
  Talk({.event = event,
        .area = "obj_storeroom_2_dlg_grin",
        .talk = {.name = "grin", .phrases = 3, .away = man},
        .gives = "inv_card_2",
        .picture = "spr_storeroom_2_grin_card_2",
        .changes = {.gone = {man}},
        .after = [=, this] {
          MaskMinus(event);
          // The changes take the man himself away, so the leaving animation stands in his place
          // until leave plays it.
          Show({leaving});
          // Who opens a close-up meanwhile sees him go afterwards.
          interface::KeyTaskAdd("getting_hospital", [=, this] { engine::After(0, leave, Root()); });
        }});
}

// Called with phrases 1 to 3, as many as the talk has. The dialogue's name isn't looked at because
// this room has a single talk. Phrase 1 must return early: the lines at the end would hide the
// folder and blank the resting pose.
void Storeroom::SwitchFrase(std::string_view /*dialogue*/, int phrase) {
  const std::string holds = "anm_storeroom_2_grin_1_get_folder", rests = "anm_storeroom_2_grin_2_static",
                    folder = "obj_storeroom_2_grin_folder";
  if (phrase == 1) {
    interface::Lock(1);
    // An action is called with what is to follow it: the picture with the folder takes over when
    // the movement is done.
    Play(holds)([=] {
      Hide({holds});
      Show({"anm_storeroom_2_grin_1_static_folder"});
    });
    Object("obj_int_dialog_character_input").OnPress([=] {
      Show({rests});
      Hide({folder});
      PlayAudio(sfx, "aud_paper_open");
      DialogCharacterMmgShow({850, 400});
    });
    return;
  }
  Hide({folder});
  // By alpha, so the pose is there in phrase 2 whether or not the folder was pressed, and out of
  // the way of the animation in phrase 3.
  Object(rests).SetAlpha(phrase == 2 ? 1 : 0);
  if (phrase == 3) Play("anm_storeroom_2_grin_3_get_map")({});
}

// Two pages of the chief's books.
void Storeroom::Book() {
  const std::string turn = "obj_storeroom_2_grin_mmg_clk_1", shut = "obj_storeroom_2_grin_mmg_clk_2";
  Object(turn).OnPress([=] {
    PlayAudio(sfx, "aud_turn_page_1");
    // The inputs are swapped when the pages have changed: from then on a press shuts the book
    // instead of turning the page.
    Run(Change({"spr_storeroom_2_grin_mmg_page_1"}, {"spr_storeroom_2_grin_mmg_page_2_2"}), [=] {
      Object(turn).SetInput(false);
      Object(shut).SetInput(true);
    });
  });
  Object(shut).OnPress(DialogCharacterMmgHide);
  for (const std::string& area : {turn, shut}) HandCursor(area);
}

// ---- the steel door to the quay

void Storeroom::Gate() {
  const std::string zz = "zz_gate_2", closed = "spr_gate_2_door_close", open = "spr_gate_2_door_open";
  PickUp({.event = "get_cabinetpart_2_1", .zz = zz, .gone = {"spr_storeroom_2_gate_2_money"}});
  // The door narrows by a hundredth and is back after .6 seconds.
  Remark({.on = "obj_gate_2_use_keycard_2",
          .sound = "level2/aud_touch_door",
          .show = Move(closed, Prop::ScaleX, {{0, 0, 1}, {.3, 0, .99}, {.6, 0, 1}})});
  // Needs the cabinet part first, so the way to the quay doesn't open while that still lies here.
  // The door changes 1.5 seconds after the card has started, alongside its animation and not
  // behind it.
  Use({.event = "use_keycard_2",
       .zz = zz,
       .needs = {"get_cabinetpart_2_1"},
       .sound = "level2/aud_use_keycard_2_storeroom_2",
       .show = Together({Play("anm_gate_2_card"), InTurn({Wait(1.5), ChangeOnce({closed}, {open})})}),
       .afar = {.shown = {"spr_storeroom_2_gate_2_open"}, .enabled = {"grm_storeroom_2_quay"}}});
}

// ---- the stove: a mitten for its door, water for its fire

void Storeroom::Stove() {
  const std::string zz = "zz_heater", rattle = "anm_heater_door_clk", door = "spr_heater_door",
                    opening = "anm_heater_door_open", glow = "spr_heater_door_light_";
  PickUp({.event = "get_scoop_2", .zz = zz, .gone = {"spr_storeroom_2_heater_scoop"}});
  PickUp({.event = "get_corckscrew", .zz = zz, .gone = {"spr_storeroom_2_heater_screw"}});
  PickUp({.event = "get_signpost_2_1", .zz = zz, .gone = {"spr_storeroom_2_heater_signpost_2_1"}});

  Remark({.on = "obj_heater_use_mitten", .sound = "level2/aud_touch_cover_heater_stroreroom_2", .show = Play(rattle)});
  // Door and rattle are hidden before the opening animation takes their place, and the glow fades
  // .6 seconds into it. The changes name the same three objects again, so keep them in step with
  // the show. They also enable the place for the bottle.
  Use({.event = "use_mitten",
       .zz = zz,
       .sound = "level2/aud_use_mitten_storeroom_2",
       .show = InTurn(
           {Now({.hidden = {door, rattle}}), Together({PlayOnce(opening), InTurn({Wait(.6), FadeOut({glow + "2"})})})}),
       .changes = {.gone = {door, rattle, glow + "2"},
                   .shown = {"spr_heater_door_open"},
                   .enabled = {"obj_heater_use_openbottle"}},
       .afar = {.gone = {"anm_storeroom_2_fire"}, .shown = {"spr_storeroom_2_heater_open"}}});

  const std::string fire = "vid_heater_fire", hisses = "vid_heater_fire_add", water = "vid_heater_use_bottle";
  // The hissing film is only started in Do, not waited for, so it runs on under the water and goes
  // when that has ended. With the fire its light goes too, in the room and in the close-ups of the
  // sailor and the gate. The second quarter of the cogwheel can be taken from then on.
  Use({.event = "use_openbottle",
       .zz = zz,
       .needs = {"use_mitten"},
       .sound = "level2/aud_use_openbottle_storeroom_2",
       .show = InTurn({Do([=] {
                         Hide({glow + "1", fire});
                         Object(hisses).SetAlpha(1).Play();
                       }),
                       PlayOnce(water), Change({glow + "3", hisses}, {"spr_heater_anim_1"})}),
       .changes = {.gone = {glow + "1", glow + "3", fire, hisses},
                   .shown = {"spr_heater_anim_1"},
                   .enabled = {"spr_heater_cabinetpart_2_2"}},
       .afar = {.gone = {"spr_storeroom_2_heater_open_add", "vid_storeroom_2_heater_fire",
                         "spr_storeroom_2_heater_light", "spr_dummy_light", "spr_gate_2_light"}}});
  PickUp({.event = "get_cabinetpart_2_2", .zz = zz});
  // Ends with the event that puts the fire out, so .until has to carry the name of that row.
  Hum({.zz = zz,
       .near = "level2/aud_storeroom_fireplace_zz_env",
       .afar = "level2/aud_storeroom_fireplace_loc_env",
       .since = {"vid_storeroom_2_intro"},
       .until = "use_openbottle"});
}

// ---- the sea chest on the stove, which opens to two medallions

void Storeroom::Chest() {
  const std::string zz = "zz_heater", shut = "spr_heater_box_close", open = "spr_heater_box_open";
  // Does two things for each medallion: sets up the remark on its place at once, and returns the
  // row for PartSet. Calling it twice for one number would set the remark up twice.
  const auto medallion = [=, this](const std::string& number) {
    Remark({.on = "obj_heater_use_boxamulet_2_" + number,
            .text = "bbt_heater_use_boxamulet_2_2",
            .sound = "level2/aud_touch_chest_storeroom_2",
            .show = Nudge(shut, 1)});
    return UseRow{.event = "use_boxamulet_2_" + number,
                  .sound = "level2/aud_use_boxamulet_storeroom_2",
                  .stays = {"spr_heater_boxpart_" + number},
                  .afar = {.shown = {"spr_storeroom_2_heater_amulet_" + number}}};
  };
  // The chest opens when both medallions are in, and that enables the way into the search scene
  // whose win is handled below.
  PartSet({.zz = zz,
           .parts = {medallion("1"), medallion("2")},
           .sound = "level2/aud_touch_boxamulet_storeroom_2",
           .show = InTurn({ChangeOnce({shut}, {open}), Wait(.4)}),
           .afar = {.shown = {"spr_storeroom_2_heater_ho"}, .enabled = {"gho_storeroom_2_boxhos"}},
           .closes = true});
  GateTo("win_boxhos", "gho_storeroom_2_boxhos");
  Other("win_boxhos", "", {.gone = {"spr_storeroom_2_heater_gold", "spr_heater_box_treasure"}});
}

// ---- the dummy of a sailor: the elf fits between its chains, a heart opens them

void Storeroom::Sailor() {
  const std::string zz = "zz_dummy", rattle = "anm_dummy_clk", opening = "anm_dummy_use_dummyemblem";
  // Item and place are written out, as both end in elf_2 while the event ends in elf_2_1. The
  // elf's errand brings get_bottle, the event that the chains wait for in turn.
  Use({.event = "use_elf_2_1",
       .zz = zz,
       .item = "inv_elf_2",
       .place = "obj_dummy_use_elf_2",
       .sound = "level2/aud_use_elf_2_storeroom_2",
       .changes = {.enabled = {"spr_dummy_bottle"}},
       .errand = "vid_dummy_use_elf",
       .brings = "get_bottle"});
  PickUp({.event = "get_bottle", .zz = zz, .gone = {"spr_storeroom_2_dummy_bottle"}});

  Remark({.on = "obj_dummy_use_dummyemblem", .sound = "level2/aud_touch_chains_storeroom_2", .show = Play(rattle)});
  // The emblem comes out of the cabinet, once its sliding door is open. Opening the chains enables
  // the second search scene.
  Use({.event = "use_dummyemblem",
       .zz = zz,
       .needs = {"get_bottle"},
       .sound = "level2/aud_use_dummyemblem_storeroom_2",
       .show = InTurn({ChangeOnce({rattle}, {opening}), PlayOnce(opening)}),
       .changes = {.gone = {"spr_dummy_shackles"}},
       .afar = {.gone = {"spr_storeroom_2_dummy_chain"}, .enabled = {"gho_storeroom_2_anatomyhos"}}});
  GateTo("win_anatomyhos", "gho_storeroom_2_anatomyhos", zz);
}

// ---- the green cabinet: a cogwheel in two quarters brings its sliding door to life

void Storeroom::Cabinet() {
  const std::string zz = "zz_slidingdoorcabinet", place = "obj_slidingdoorcabinet_use_cabinetpart";
  PickUp({.event = "get_mitten", .zz = zz, .gone = {"spr_storeroom_2_slidingdoorcabinet_mitten"}});
  Remark({.on = place,
          .text = "bbt_slidingdoorcabinet_use_cabinetpart_2_1",
          .sound = "level2/aud_touch_cabinet_storeroom_2",
          .show = Play("anm_slidingdoorcabinet_click")});
  // These event names are the ones CupboardLock lists in its needs; the buttons' puzzle depends on
  // them matching.
  const auto quarter = [](const std::string& number) {
    return UseRow{.event = "use_cabinetpart_2_" + number,
                  .sound = "level2/aud_use_cabinetpart_storeroom_2",
                  .stays = {"spr_slidingdoorcabinet_cabinetpart_" + number}};
  };
  PartSet({.zz = zz, .place = place, .parts = {quarter("1"), quarter("2")}});

  cupboardLock_.Init(Name());
  // The event is win_ and the name given in the lock's constructor. It settles the door as
  // CupboardLock::Opens leaves it, and enables what lies behind, including the places that
  // BoltedPlate and Safe use.
  Other("win_cupboard", zz,
        {.gone = {"obj_slidingdoorcabinet_close_door", "anm_slidingdoorcabinet_open"},
         .enabled = {"obj_slidingdoorcabinet_open_door", "spr_slidingdoorcabinet_dummyemblem",
                     "spr_slidingdoorcabinet_collect_2", "obj_slidingdoorcabinet_use_wrench_2",
                     "obj_slidingdoorcabinet_use_pencil", "obj_slidingdoorcabinet_clk_safe"}},
        {.shown = {"spr_storeroom_2_slidingdoorcabinet_door_open"}});
  PickUp({.event = "get_dummyemblem", .zz = zz, .cools = true});
  Fragment("get_collect_2_2_1", zz);
}

void Storeroom::BoltedPlate() {
  const std::string zz = "zz_slidingdoorcabinet", plate = "anm_slidingdoorcabinet_wrench",
                    wrench = "anm_slidingdoorcabinet_turn", inside = "spr_storeroom_2_slidingdoorcabinet_";
  Remark({.on = "obj_slidingdoorcabinet_use_wrench_2", .show = Nudge(plate, 2)});
  // Three things lie behind the plate, and each pick-up below takes its own small picture out of
  // the room.
  Use({.event = "use_wrench_2",
       .zz = zz,
       .inside = {"win_cupboard"},
       .sound = "level2/aud_use_wrench_2_storeroom_2",
       .show = Together({PlayOnce(plate), PlayOnce(wrench)}),
       .changes = {.enabled = {"spr_slidingdoorcabinet_suitcasebutton", "spr_slidingdoorcabinet_gear_2_2",
                               "spr_slidingdoorcabinet_signpost_2_2"}},
       .afar = {.gone = {inside + "door"}}});
  PickUp({.event = "get_suitcasebutton", .zz = zz, .gone = {inside + "amulet"}});
  // Event and item differ in name, get_gear_2_2 and inv_gear_2, so the item and the picture that
  // flies are both given.
  PickUp({.event = "get_gear_2_2",
          .zz = zz,
          .item = "inv_gear_2",
          .flies = "assets/levels/level2/rm_storeroom_2/zz_slidingdoorcabinet/inv/inv_gear_2_2",
          .gone = {inside + "gear"}});
  PickUp({.event = "get_signpost_2_2", .zz = zz, .gone = {inside + "post"}});
}

// A pencil brings out what was written on the pad over the safe.
void Storeroom::Safe() {
  const std::string zz = "zz_slidingdoorcabinet", pad = "anm_slidingdoorcabinet_pensil",
                    afar = "spr_storeroom_2_slidingdoorcabinet_", safe = "obj_slidingdoorcabinet_clk_safe";
  Remark({.on = safe});  // until the number is known
  // Takes away the area with the remark above, and is the event MiracleLock needs. The pad is
  // listed as played, since its writing has to stay to be read.
  Use({.event = "use_pencil",
       .zz = zz,
       .inside = {"win_cupboard"},
       .sound = "level2/aud_use_pencil_storeroom_2",
       .show = Play(pad),
       .changes = {.gone = {safe}, .played = {pad}},
       .afar = {.shown = {afar + "code"}}});
  miracleLock_.Init(Name());
  // MiracleLock::Opens finishes with the animation of the safe's door; the picture of the open
  // safe replaces it here, and the key can be taken.
  Other("win_miracle", zz,
        {.gone = {"obj_slidingdoorcabinet_safe_close", "anm_slidingdoorcabinet_open_safe",
                  "obj_slidingdoorcabinet_look_safe"},
         .shown = {"spr_slidingdoorcabinet_safe_open"},
         .enabled = {"spr_slidingdoorcabinet_ignitionkey"}},
        {.gone = {afar + "door_2"}, .shown = {afar + "door_big_1"}});
  PickUp({.event = "get_ignitionkey", .zz = zz, .gone = {afar + "key"}});
}

}  // namespace level2
