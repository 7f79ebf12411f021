// The lane: a monster guards it, the way to the police station is stuck, and somebody breathes in a red car.
#include "game/interface/int_task/int_task.h"
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/collectibles.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/events.h"

namespace level1 {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

// The steps meet at the monster: driving it away enables the car and the gate, while the station's
// door and the van don't wait for it. The man in the car, once woken, talks and gives the
// explosive that opens the gate. SwitchFrase() follows that talk phrase by phrase and changes the
// pictures around him, and Folder() prepares the areas he needs for it.
class Lane : public StoryRoom {
 public:
  Lane()
      : StoryRoom(
            {.ambience = "level1/aud_lane_env",
             .effects = {"anm_lane_monster", "anm_lane_agentbear", "anm_lane_agent_off", "anm_brokencar_agent"}}) {}

  void SwitchFrase(std::string_view dialogue, int phrase) override;

 private:
  void Story() override;
  void Monster();
  void StationEntrance();
  void PoliceVan();
  void BrokenCar();
  void Sleeper();
  void Agent();
  void Folder();
  void Gate();

  void TakeOffMask();
  void OpenFolder();
};
REGISTER_MODULE(Lane, "assets/levels/level1/rm_lane/mod_lane", "rm_lane");

void Lane::Story() {
  Monster();
  StationEntrance();
  PoliceVan();
  BrokenCar();
  Agent();
  Folder();
  Gate();
}

// ---- the monster stands before the gate and the car, until it has to sneeze

void Lane::Monster() {
  Show({"anm_lane_monster_attack"});  // pictures of the lane are without it
  Video({.event = "vid_lane_agent",
         .inRoom = "anm_lane_monster_attack",
         .sound = "level1/aud_lane_agentintrouble",
         .music = "aud_danger2_mus",
         .changes = {.gone = {"anm_lane_monster_attack"},
                     .also =
                         [] {
                           // The changes belong to the video's event, which stays done after the
                           // monster has been driven away. Without the check, applying them then
                           // would bring it back.
                           if (!IsEventDone("use_pepperspray")) Show({"anm_lane_monster"});
                         }},
         .goal = {.done = "reach_police", .next = "banish_monster"},
         .after = [] { AddPageDiary(2); }});
  // The sound is bounded by two events: it begins with the video and ends when the monster is
  // gone.
  Hum({.afar = "level1/aud_lane_monster", .since = {"vid_lane_agent"}, .until = "use_pepperspray", .channel = sfx});
  // Both places are behind the monster, so pressing either gets the monster's answer and not one
  // of its own.
  for (const char* behind : {"obj_lane_use_pepperspray", "obj_lane_gates_bbt"}) {
    Remark({.on = behind,
            .text = "bbt_lane_use_pepperspray",
            .show = Rattle({"anm_lane_monster"}, "anm_lane_monster_clk")});
  }
  // This removes the monster's reaction animation and the area before the gate, and enables the
  // close-ups of the gate and the car. The goal moves on in .after.
  Use({.event = "use_pepperspray",
       .sound = "level1/aud_use_pepperspray_lane",
       .show = PlayOnce({"anm_lane_monster"}, "anm_lane_use_pepperspray"),
       .changes = {.gone = {"anm_lane_monster_clk", "obj_lane_gates_bbt"},
                   .enabled = {"gzz_lane_gate", "gzz_lane_brokencar"}},
       .after = [] { interface::KeyTaskDone("banish_monster", "bring_agent"); }});
}

// ---- the door of the police station, with a loose handle

void Lane::StationEntrance() {
  const std::string zz = "zz_stationentrance";
  PickUp({.event = "get_magnet", .zz = zz, .gone = {"spr_stationentrance_magnet_over"}});
  PickUp({.event = "get_coin", .zz = zz, .cools = true});
  Remark({.on = "obj_stationentrance_use_wirepiece",
          .sound = "level1/aud_touch_stationdoor_lane",
          .show = Nudge("spr_stationentrance_door_handle", -.08, .4, Prop::Angle)});
  // The magnet lies over the door and has to be taken first. As with the scooter at the hospital,
  // the opening animation is shown at rest here and is played by the next step, the press on the
  // handle.
  Use({.event = "use_wirepiece",
       .zz = zz,
       .needs = {"get_magnet"},
       .sound = "level1/aud_use_wirepiece_lane",
       .show = PlayOnce({"spr_stationentrance_door"}, "anm_stationentrance_door_use_wirepiece"),
       .changes = {.shown = {"anm_stationentrance_door_open"}, .enabled = {"obj_stationentrance_clk_handle"}}});
  // The event's name carries the close-up's name in it and so doesn't match the object; .area
  // gives the object explicitly.
  Click({.event = "clk_stationentrance_handle",
         .zz = zz,
         .area = "obj_stationentrance_clk_handle",
         .sound = "level1/aud_touch_wirepiece_lane",
         .show = Play("anm_stationentrance_door_open"),
         .changes = {.played = {"anm_stationentrance_door_open"}},
         .afar = {.shown = {"spr_lane_stationentrance_open"}, .enabled = {"grm_lane_policestation"}}});
}

// ---- the police van: its lock wants three parts, and then to be solved

void Lane::PoliceVan() {
  const std::string zz = "zz_policevan";
  PickUp({.event = "get_nippers", .zz = zz, .gone = {"spr_lane_policevan_nippers"}});
  PickUp({.event = "get_antirust", .zz = zz, .gone = {"spr_lane_policevan_antirust"}});
  Remark({.on = "obj_policevan_use_lockpart", .show = Play("anm_policevan_door_clk_xx")});
  // One event stands for all three parts: .inside names the three pickups, and the three pictures
  // appear together. This differs from a PartSet, where every part has its own event, so there is
  // no use_lockpart_2 or use_lockpart_3 to wait for.
  Use({.event = "use_lockpart_1",
       .zz = zz,
       .place = "obj_policevan_use_lockpart",
       .inside = {"get_lockpart_1", "get_lockpart_2", "get_lockpart_3"},
       .sound = "level1/aud_use_lockpart_lane",
       .stays = {"spr_policevan_amulet_1", "spr_policevan_amulet_2", "spr_policevan_amulet_3"},
       .closes = true});
  // Ties the close-up to mg_van from the moment the parts are in. Its solution arrives as win_van
  // below, which opens the van and enables the battering ram.
  LeadsTo(zz, "mg_van", {"use_lockpart_1"});
  Other("win_van", zz,
        {.gone = {"anm_policevan_door_clk_xx"},
         .shown = {"obj_policevan_open"},
         .enabled = {"spr_policevan_batteringram"}},
        {.shown = {"spr_lane_policevan_open"}});
  PickUp({.event = "get_batteringram", .zz = zz, .gone = {"spr_lane_policevan_batteringram"}});
  Fragment("get_collect_2_1_2", zz);
}

// ---- the red car: a key behind broken glass, and a man who sleeps too deeply

void Lane::BrokenCar() {
  const std::string zz = "zz_brokencar", door = "anm_brokencar_clk_cardoor";
  Remark({.on = "obj_brokencar_use_magnet", .show = Play(door)});
  // PlayInstead hides the key and the door while the magnet works. Now() then swaps the animation
  // for the door and the fished-out key in one step; without it the car would be left without its
  // door. The door isn't in .gone because it stays until the crowbar is used.
  Use({.event = "use_magnet",
       .zz = zz,
       .needs = {"use_pepperspray"},
       .sound = "level1/aud_use_magnet_lane",
       .show = InTurn({PlayInstead({"spr_brokencar_key", door}, "anm_brokencar_use_magnet"),
                       Now({.hidden = {"anm_brokencar_use_magnet"}, .shown = {door, "spr_brokencar_storeroomkey"}})}),
       .changes = {.gone = {"spr_brokencar_key", "anm_brokencar_use_magnet"},
                   .enabled = {"spr_brokencar_storeroomkey", "obj_brokencar_use_crowbar"}},
       .brings = "get_storeroomkey"});
  PickUp({.event = "get_storeroomkey", .zz = zz, .cools = true});
  // The event has a number at its end and the picture has none, so the picture is named here.
  PickUp({.event = "get_pharmacyemblem_2", .zz = zz, .picture = "spr_brokencar_pharmacyemblem"});
  Sleeper();
}

void Lane::Sleeper() {
  const std::string zz = "zz_brokencar", door = "anm_brokencar_clk_cardoor";
  Remark({.on = "obj_brokencar_use_crowbar", .show = Play(door)});
  // Follows the magnet, which enables the place for the crowbar. Tearing off the door enables the
  // place for the ammonium in turn.
  Use({.event = "use_crowbar",
       .zz = zz,
       .needs = {"use_pepperspray"},
       .inside = {"use_magnet"},
       .sound = "level1/aud_use_crowbar_lane",
       .show = PlayOnce({door}, "anm_brokencar_use_crowbar"),
       .changes = {.gone = {"spr_brokencar_door"}, .enabled = {"obj_brokencar_use_ammonium"}},
       .afar = {.gone = {"spr_lane_brokencar_door_1"}, .shown = {"spr_lane_brokencar_door_torn"}, .also = [] {
                  // The door stays torn for good, but the sleeping man is in view only until he is
                  // woken. Without this return he would be shown in the car again after he has
                  // left it.
                  if (IsEventDone("use_ammonium")) return;
                  Show({"anm_lane_agent_off"});
                  Object("anm_lane_agent_off").PlayLoop();
                }}});
  Use({.event = "use_ammonium",
       .zz = zz,
       .needs = {"use_crowbar"},
       .sound = "level1/aud_use_ammonium_lane",
       .show = PlayInstead({"anm_brokencar_agent"}, "anm_brokencar_use_amonium"),
       .afar = {.gone = {"anm_lane_agent_off"}},
       .closes = true});

  // Ends with the same event that wakes him, so the breathing doesn't go on in an empty car.
  Hum({.zz = zz, .near = "level1/aud_agnet_breath", .until = "use_ammonium", .channel = sfx});
}

// ---- the man from the car talks, as long as he can

void Lane::Agent() {
  // Begins after the ammonium and has three phrases, the numbers that SwitchFrase() tells apart.
  // The explosive it gives is what Gate() asks for.
  Talk({.event = "dlg_lane_infected",
        .needs = {"use_ammonium"},
        .talk = {.name = "infected", .phrases = 3, .away = "anm_lane_infected_loc", .waits = true},
        .gives = "inv_explosive",
        .picture = "spr_lane_infected_explosive",
        .changes = {.gone = {"spr_lane_brokencar_people", "obj_lane_infected", "obj_lane_clk_gate"}},
        .after = [] { AddPageDiary(3); }});
  // Follows the talk through .needs. It shows what the man has become and moves the goal on to the
  // hospital.
  Video({.event = "vid_lane_transformation",
         .needs = {"dlg_lane_infected"},
         .sound = "level1/aud_lane_ominousturn",
         .voice = "level1/aud_lane_ominousturn_voc",
         .music = "aud_danger1_mus",
         .changes = {.shown = {"anm_lane_agentbear"}, .enabled = {"obj_lane_look_agent"}},
         .goal = {.done = "bring_agent", .next = "reach_hospital"}});
  Hum({.afar = "level1/aud_agent_monster_breath", .since = {"vid_lane_transformation"}, .channel = sfx});
}

// Phrase 1 takes the mask off and does nothing else. Phrases 2 and 3 first put away the hand that
// OpenFolder() has shown, then show the other hand with the document (2) or the bomb (3). The
// dialogue's name is ignored, as this room has one talk.
void Lane::SwitchFrase(std::string_view, int phrase) {
  if (phrase == 1) return TakeOffMask();
  Hide({"anm_lane_hand_1"});
  Show({"spr_lane_hand_2", phrase == 2 ? "spr_lane_doc" : "spr_lane_bomb"});
  if (phrase == 3) return Show({"anm_lane_infected_2"});  // his coat has frozen over
  // Reached in phrase 2 alone, as 1 and 3 have returned: this is where a press opens the folder.
  Object("obj_int_dialog_character_input").OnPress([this] { OpenFolder(); });
}

// He can't be understood before.
void Lane::TakeOffMask() {
  constexpr double TIME = 3;
  interface::Lock(TIME);
  // Both ways out of the phrase keep alpha 0 until 3 and reach 1 at 3.3, so they appear just after
  // the input lock has run out. Change TIME and both move together.
  for (const char* way : {"obj_int_dialog_character_continue", "obj_int_dialog_character_skip"})
    Run(Move(way, Prop::Alpha, {{0, 0, 0}, {TIME, 0, 0}, {TIME + .3, 0, 1}}));
  PlayAudio(sfx, "level1/aud_dialogue_stone_mask");
  Hide({"anm_lane_infected"});
  // The speaking starts in the callback, when the mask is off and the man's own picture is back
  // and looping.
  Run(Play("anm_lane_mask"), [] {
    Hide({"anm_lane_mask"});
    Show({"anm_lane_infected"});
    Object("anm_lane_infected").PlayLoop();
    DialogCharacterSpeak();
  });
}

// Between two phrases the player looks into his folder: a page is turned, a photo moved aside.
void Lane::OpenFolder() {
  // The hand with the document gives way to the one that holds the folder. SwitchFrase() reverses
  // this at the next phrase.
  Show({"anm_lane_hand_1"});
  Hide({"spr_lane_hand_2", "spr_lane_doc"});
  PlayAudio(sfx, "level1/aud_dialogue_stone_get_folder");
  DialogCharacterMmgShow({450, 360});
}

void Lane::Folder() {
  const Names areas = {"obj_lane_infected_mmg_clk_1", "obj_lane_infected_mmg_clk_2", "obj_lane_infected_mmg_clk_3"};
  // Makes one area pass the turn to the next. It reads area + 1, so with three areas it may be
  // called for 0 and 1 but not for 2. Everything is captured by copy, because the presses come
  // long after Folder() has returned and its locals are gone.
  const auto leadsOn = [=](size_t area, const std::string& sound, const Action& show) {
    Object(areas[area]).OnPress([=] {
      PlayAudio(sfx, sound);
      Run(show, [=] {
        // Done when the picture has finished moving, so the next area can't be pressed too early,
        // and the used one can't be pressed again.
        Object(areas[area]).SetInput(false);
        Object(areas[area + 1]).SetInput(true);
      });
    });
  };
  leadsOn(0, "level1/aud_dialogue_stone_open_folder", Change({"spr_lane_page_1"}, {"spr_lane_page_2"}));
  leadsOn(1, "level1/aud_dialogue_stone_move_photo",
          Move("obj_lane_photo", Prop::Position, {{0, 0, 0, 0}, {.3, 0, -300, 50}}));
  // The last area has no successor; a press on it closes the folder.
  Object(areas[2]).OnPress([] { DialogCharacterMmgHide(); });
  for (const std::string& area : areas) HandCursor(area);
}

// ---- the iron gate, which opens only once and loudly

void Lane::Gate() {
  // The gate has two places, one for the explosive and one for another item, and both give the
  // same answer to a bare press.
  for (const char* place : {"obj_gate_use_explosive", "obj_gate_use_elf_1"}) {
    Remark({.on = place,
            .text = "bbt_gate_use_explosive",
            .sound = "level1/aud_touch_gate_lane",
            .show = Rattle({"spr_gate_goal_close"}, "anm_gate_gate_clk")});
  }
  // The video replaces the bushes and both pictures of the shut gate. .changes then clears the
  // video itself and shows the open gate, and the room gets its way to the embankment.
  Use({.event = "use_explosive",
       .zz = "zz_gate",
       .sound = "level1/aud_use_explosive_lane",
       .show = PlayInstead({"spr_gate_bushes", "anm_gate_gate_clk", "spr_gate_goal_close"}, "vid_gate_bomb"),
       .changes = {.gone = {"spr_gate_goal_close", "vid_gate_bomb"},
                   .shown = {"obj_gate_open_goal", "obj_gate_explosive"}},
       .afar = {.gone = {"spr_lane_gate_wicket_1"},
                .shown = {"spr_lane_gate_wicket_2"},
                .enabled = {"grm_lane_embankment"}}});
}

}  // namespace level1
