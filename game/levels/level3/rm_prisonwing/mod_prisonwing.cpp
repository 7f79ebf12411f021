// The prison wing, where the third chapter begins with an ambush. Later it is the way to Felice, who is behind bars, to
// the store and to the lift; what the guards' shelf and desk hold opens them.
#include "game/interface/int_inventory/int_inventory.h"
#include "game/interface/int_task/int_task.h"
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/buttons.h"
#include "game/levels/common/mod_common_impl/map.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/levels/level3/rm_prisonwing/figure_lock.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_subroom/mod_subroom.h"

namespace level3 {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

constexpr const char* AMBIENCE = "level3/aud_prisonwing_env";
// Named once because Monster starts this sound and RideUp stops it by the same name.
constexpr const char* MONSTER_AFAR = "level3/aud_girl_monster_loc_env";
constexpr const char* RIDE = "anm_prisonwing_elevator2_close";  // until the room is left, its doors stay shut

// The parts of the room feed each other through events and the items they give. The star emblem
// from the monster's cell goes to a drawer in Drawers, the casket on the shelf holds the soldier's
// head, and the soldier's drawer holds the key that Lift needs. Story can therefore register them
// in a fixed order, while the needs of each event decide when it may happen.
class PrisonWing : public StoryRoom {
 public:
  PrisonWing()
      : StoryRoom({.ambience = AMBIENCE,
                   .effects = {"spr_cellwithmonster_light_2_add", "anm_prisonwing_cellwithmonster_monster"},
                   .begins = "beg_level3"}) {}

  // Also takes away the picture of the ride, which RideUp leaves standing when it changes rooms.
  // Without this the shut doors would still cover the lift on the next visit.
  void Close() override;

 private:
  void Story() override;
  void Ambush();
  void Monster();
  void Felice();
  void Shelf();
  void StoreroomDoor();
  void Desk();
  void Drawers();
  void Soldier();
  void Lift();
  void RideUp() const;
  void LiftButton();

  FigureLock figureLock_;
};
REGISTER_MODULE(PrisonWing, "assets/levels/level3/rm_prisonwing/mod_prisonwing", "rm_prisonwing");

void PrisonWing::Story() {
  Ambush();
  Monster();
  Felice();
  Shelf();
  StoreroomDoor();
  Desk();
  Drawers();
  Soldier();
  Lift();
  LiftButton();
}

void PrisonWing::Close() {
  StoryRoom::Close();
  Hide({RIDE});
}

// ---- arrival: two who have waited for the player take his things and lock him up

void PrisonWing::Ambush() {
  // Given when the chapter begins and taken away by the second video. The box in Shelf hands back
  // the trihedron, the tongs and the map. Both handlers hold their own copy of the list, as they
  // can run long after this method has returned.
  const Names things = {"inv_elf_3", "inv_tongs_3", "inv_map_3", "inv_trihedron_3"};
  AddSubscriber("beg_level3", [=] {
    for (const std::string& item : things) interface::InventoryItemAdd(item);
  });
  AddSubscriber("vid_prisonwing_problems", [=] {
    for (const std::string& item : things) interface::InventoryItemRemove(item);
  });

  // The video enables the area through which the villains are spoken to. That talk is in turn what
  // the second video needs, so the order is ambush, talk, lock-up.
  Video({.event = "vid_prisonwing_ambush",
         .sound = "level3/aud_prisonwing_ambush",
         .voice = "level3/aud_prisonwing_ambush_voc",
         .music = "aud_danger1_mus",
         .changes = {.enabled = {"obj_prisonwing_dlg_villains", "obj_prisonwing_gates"}}});

  const std::string talk = "dlg_prisonwing_villains", villains = "anm_prisonwing_villains_loc";
  // Runs from the ambush until the talk with the villains is over, so it doesn't reach into the
  // later part of the chapter.
  Hum({.afar = "level3/aud_prisonwing_girl_env", .since = {"vid_prisonwing_ambush"}, .until = talk});
  Talk({.event = talk,
        .area = "obj_prisonwing_dlg_villains",
        .talk = {.name = "villains", .phrases = 3, .away = villains},
        .changes = {.gone = {villains}}});
  // Ends the first visit: the player goes from here to rm_cell_3, and what Monster registers waits
  // for win_prison.
  Video({.event = "vid_prisonwing_problems",
         .needs = {talk},
         .sound = "level3/aud_prisonwing_seriousproblems",
         .voice = "level3/aud_prisonwing_seriousproblems_voc",
         .music = "aud_danger2_mus",
         .leadsTo = "rm_cell_3"});
}

// ---- who gets out of his cell finds what the ice has made of Felice

void PrisonWing::Monster() {
  const std::string zz = "zz_cellwithmonster", calm = "anm_cellwithmonster_monster",
                    angry = "anm_cellwithmonster_clk_monster";
  Glow({"spr_cellwithmonster_light_2_add"}, 1, .6, .8);
  // One sound for the close view and one for the room, both ending with the syringe. RideUp stops
  // the second by hand, as the player may take the lift with the monster still uncured.
  Hum({.zz = zz,
       .near = "level3/aud_girl_monster_zz_env",
       .afar = MONSTER_AFAR,
       .since = {"vid_prisonwing_monster"},
       .until = "use_antidotesyringe"});
  // The event comes from elsewhere, so only its effect on this room is given: the monster's
  // animation is enabled, ready for the video that needs the same event.
  Other("win_prison", "", {.enabled = {"anm_prisonwing_monster"}});
  // Once the video is over the cell can be looked into, and the room is no longer locked on the
  // map.
  Video(
      {.event = "vid_prisonwing_monster",
       .needs = {"win_prison"},
       .sound = "level3/aud_prisonwing_monsterbehindbars",
       .voice = "level3/aud_prisonwing_monsterbehindbars_voc",
       .music = "aud_danger_moment2_mus",
       .changes = {.shown = {"obj_prisonwing_cellwithmonster"}, .also = [this] { LockMapRoom(ShortName(), false); }}});

  PickUp({.event = "get_starshapedemblem", .zz = zz, .gone = {"spr_prisonwing_cellwithmonster_star"}});
  // Shares its area with the syringe below: a touch only rattles the monster, and the right item
  // cures it.
  Remark({.on = "obj_cellwithmonster_use_antidotesyringe",
          .sound = "level3/aud_touch_girl_monster",
          .show = Rattle({calm}, angry)});
  // The calm picture fades out while the vaccinated one fades in over it. Both monster animations
  // are then gone, the angry one too, or the remark's picture could outlive the monster.
  Use({.event = "use_antidotesyringe",
       .zz = zz,
       .show = Together({FadeOut({calm}), FadeIn({"spr_cellwithmonster_monster_vaccine"}), Wait(.9)}),
       .stays = {"spr_cellwithmonster_monster_vaccine"},
       .changes = {.gone = {calm, angry}},
       .closes = true});
}

// ---- the antidote works, and Felice knows half of the code

void PrisonWing::Felice() {
  const std::string felice = "anm_prisonwing_felice_loc", monster = "anm_prisonwing_cellwithmonster_monster",
                    girl = "anm_prisonwing_cellwithmonster_girl";
  // After the video the monster is swapped for the girl, who is seen for 2 before the waiting
  // figure fades. That figure is hidden and not gone, because vid_prisonwing_felice shows it
  // again; the monster is gone for good.
  Video({.event = "vid_prisonwing_reconversion",
         .needs = {"use_antidotesyringe"},
         .sound = "level3/aud_prisonwing_reversetransformation",
         .music = "aud_adventure2_mus",
         .then = InTurn({Change({monster}, {girl}), Wait(2), FadeOut({felice})}),  // she comes forward to write
         .changes = {.gone = {monster, "obj_cellwithmonster_monster"},
                     .hidden = {felice},
                     .shown = {girl},
                     .enabled = {"obj_prisonwing_cellwithmonster", "obj_prisonwing_clk_girl"}}});
  // Plays in the room itself. When it ends, its animation gives way to the waiting figure, which
  // is the one the talk uses and sends away.
  Video({.event = "vid_prisonwing_felice",
         .needs = {"vid_prisonwing_reconversion"},
         .inRoom = "anm_prisonwing_felice",
         .sound = "level3/aud_girl_note_prisonwing",
         .music = "aud_danger_moment1_mus",
         .changes = {.gone = {"anm_prisonwing_felice"}, .shown = {felice}}});
  // The talk can be reached without the notebook having been taken from the desk. Its event is
  // then marked done and its handler called, so that the notebook leaves the desk as it would
  // after a pickup. This has to come before the notebook is removed from the inventory, or
  // whatever the pickup adds there would stay behind.
  AddSubscriber("dlg_prisonwing_felice", [] {
    if (!IsEventDone("get_notebookandpen")) {  // then she has found it on the desk
      SetEventDone("get_notebookandpen");
      CallEventHandler("get_notebookandpen");
    }
    SetEventDone("get_codesheet");
    interface::InventoryItemAdd("inv_codesheet");
    interface::InventoryItemRemove("inv_notebookandpen");
  });
  Talk({.event = "dlg_prisonwing_felice",
        .needs = {"vid_prisonwing_felice"},
        .talk = {.name = "felice", .phrases = 3, .away = felice},
        .goal = {.done = "save_felicia", .next = "off_machine"}});
  Remark({.on = "obj_prisonwing_clk_girl"});
  // After that video Felice's figure and her click area are gone from here, and the area for
  // looking at the empty place is enabled instead.
  Other("vid_centralhall_autro", "",
        {.gone = {felice, "obj_prisonwing_clk_girl"}, .enabled = {"obj_prisonwing_look_freed"}});
}

// ---- the shelf: a box with the player's things, a casket under lock, and a carpet bag

void PrisonWing::Shelf() {
  const std::string zz = "zz_shelf_3", boxShut = "spr_shelf_3_close", boxOpen = "spr_shelf_3_open";
  // The three things in the box are enabled only when it opens, so none of them can be taken
  // through the closed lid.
  Click({.event = "clk_box_3",
         .zz = zz,
         .sound = "level3/aud_touch_box_shelf_prisonwing",
         .opens = {boxShut, boxOpen},
         .changes = {.enabled = {"spr_shelf_3_trihedron_3", "spr_shelf_3_tongs_3", "spr_shelf_3_map_3"}},
         .afar = {.shown = {"spr_prisonwing_shelf_3_box"}}});
  // The string type matters: with a const char* the + would have two pointers to add and wouldn't
  // compile. The word tongs gives get_tongs_3 and spr_prisonwing_shelf_3_tongs.
  for (const std::string thing : {"trihedron", "tongs", "map"}) {
    PickUp({.event = "get_" + thing + "_3", .zz = zz, .gone = {"spr_prisonwing_shelf_3_" + thing}});
  }

  const std::string padlock = "anm_shelf_3_use_hacksaw";
  Remark({.on = "obj_shelf_3_use_file_3",
          .sound = "level3/aud_touch_casket_shelf_prisonwing",
          .show = Nudge(padlock, -2)});
  // Opens the casket and enables both things in it: the soldier's head, used as
  // use_figurinepart_3_3, and a statue part.
  Use({.event = "use_file_3",
       .zz = zz,
       .sound = "level3/aud_use_file_3_prisonwing",
       .show = PlayOnce(padlock),
       .changes = {.gone = {"spr_shelf_3_casket_cap"},
                   .shown = {"obj_shelf_3_casket_open"},
                   .enabled = {"spr_shelf_3_figurinepart_3_3", "spr_shelf_3_statuepart_3_1"}},
       .afar = {.shown = {"spr_prisonwing_shelf_3_open"}}});
  for (const char* event : {"get_figurinepart_3_3", "get_statuepart_3_1"}) PickUp({.event = event, .zz = zz});

  const std::string clasp = "spr_shelf_3_carpetbagemblem", bagOpen = "spr_shelf_3_valise_open";
  // The clasp is seen in place for .3 before the bag opens. Both pictures stay, and the gate to
  // the game behind the bag is enabled in the room view.
  Use({.event = "use_carpetbagemblem",
       .zz = zz,
       .sound = "level3/aud_use_carpetbagemblem_prisonwing",
       .show = InTurn({FadeIn({clasp}), Wait(.3), FadeIn({bagOpen})}),
       .stays = {clasp, bagOpen},
       .afar = {.shown = {"spr_prisonwing_shelf_3_clasp"}, .enabled = {"gho_prisonwing_shelfhos"}},
       .closes = true});
  GateTo("win_shelfhos", "gho_prisonwing_shelfhos", zz);
}

// ---- the door of the store: a toy's arm sticks in its slot, and the note on it shows how the toy stands

void PrisonWing::StoreroomDoor() {
  const std::string zz = "zz_storeroomdoor_3", shut = "spr_storeroomdoor_3_door_close",
                    open = "spr_storeroomdoor_3_door_open", opening = "anm_storeroomdoor_3_open_door",
                    red = "spr_storeroomdoor_3_close_add", green = "spr_storeroomdoor_3_open_add";
  BindNote("spr_storeroomdoor_3_note");
  PickUp({.event = "get_figurinepart_3_1", .zz = zz});
  // The card needs the toy's arm to be taken first, since the arm sticks in the slot.
  Use({.event = "use_keycard_3",
       .zz = zz,
       .needs = {"get_figurinepart_3_1"},
       .sound = "level3/aud_use_keycard_3_prisonwing",
       .show = InTurn({PlayOnce(opening), ChangeOnce({shut}, {open})}),
       .stays = {open, green},
       .changes = {.gone = {red}},
       .afar = {.shown = {"spr_prisonwing_storeroomdoor_3_open"}, .enabled = {"grm_prisonwing_storeroom_3"}}});
}

// ---- the guards' desk: three drawers, and a toy soldier who has lost his head and both arms

void PrisonWing::Desk() {
  const std::string zz = "zz_securitydesk";
  PickUp({.event = "get_suitamulet", .zz = zz});
  PickUp({.event = "get_notebookandpen", .zz = zz, .gone = {"spr_prisonwing_securitydesk_notebook"}});
  Fragment("get_collect_2_3_1", zz);
}

void PrisonWing::Drawers() {
  const std::string zz = "zz_securitydesk";
  // Builds what the first two drawers share: the emblem fades in while the drawer opens, then it
  // goes and the open drawer takes its place with its things enabled. The callers add the sound
  // and the view from afar, which differ.
  const auto drawer = [=](const std::string& event, const std::string& number, const std::string& emblem,
                          const Names& things) {
    const std::string opening = "anm_securitydesk_open_" + number;
    return UseRow{.event = event,
                  .zz = zz,
                  .show = Together({FadeIn({emblem}), PlayOnce(opening)}),
                  .changes = {.gone = {emblem}, .shown = {"obj_securitydesk_open_" + number}, .enabled = things}};
  };
  // Near and afar number the drawers the other way round: number 1 here is open_2 in the room
  // view, and number 2 below is open_1.
  UseRow star = drawer("use_starshapedemblem", "1", "spr_securitydesk_sheriffemblem",
                       {"spr_securitydesk_sentencedtodeathemblem_3_2", "spr_securitydesk_diamondamulet"});
  star.sound = "level3/aud_use_starshapedemblem_prisonwing";
  star.afar = {.shown = {"spr_prisonwing_securitydesk_open_2"}};
  Use(star);
  PickUp({.event = "get_sentencedtodeathemblem_3_2", .zz = zz});
  PickUp({.event = "get_diamondamulet", .zz = zz});

  UseRow bulb = drawer("use_sparepartsemblem", "2", "spr_securitydesk_bulbemblem",
                       {"spr_securitydesk_switchbutton_3", "spr_securitydesk_modelelement_3_1"});
  bulb.sound = "level3/aud_use_sparepartsemblem_prisonwing";
  bulb.afar = {.shown = {"spr_prisonwing_securitydesk_open_1"}};
  Use(bulb);
  PickUp({.event = "get_switchbutton_3", .zz = zz});
  PickUp({.event = "get_modelelement_3_1", .zz = zz});
}

void PrisonWing::Soldier() {
  const std::string zz = "zz_securitydesk", afar = "spr_prisonwing_securitydesk_";
  // The event number does not match the number in the picture: part 1 is arm 2, part 2 is arm 1,
  // and part 3 is the head.
  const auto part = [=](const std::string& number, const std::string& picture, const std::string& fromAfar) {
    return UseRow{.event = "use_figurinepart_3_" + number,
                  .sound = "level3/aud_use_figurinepart_3_prisonwing",
                  .stays = {picture},
                  .afar = {.shown = {afar + fromAfar}}};
  };
  // The head's picture is also the first side of part 1 in FigureLock. That lock asks whether
  // use_figurinepart_3_3 is done before it shows any side of the head.
  PartSet(
      {.zz = zz,
       .place = "obj_securitydesk_use_figurinepart",
       .parts = {part("1", "spr_securitydesk_arm_2_right", "arm_2"), part("2", "spr_securitydesk_arm_1_left", "arm_1"),
                 part("3", "spr_securitydesk_mmg_part_1_1", "head")}});
  // FigureLock needs all three parts, by the event names built above.
  figureLock_.Init(Name());
  // FigureLock::Opens ends on the opening animation. Here it is replaced by the open drawer
  // itself, and the lift's key is enabled.
  Other("win_figure", zz,
        {.gone = {"anm_securitydesk_open_3"},
         .shown = {"obj_securitydesk_open_3"},
         .enabled = {"spr_securitydesk_elevatorkey"}},
        {.shown = {afar + "open_3"}});
  PickUp({.event = "get_elevatorkey", .zz = zz, .cools = true});
}

// ---- the lift: an hourglass hides its keyhole, and behind the cover its wires are a puzzle

void PrisonWing::Lift() {
  const std::string zz = "zz_elevator_3", cover = "spr_elevator_3_close", key = "spr_elevator_3_key",
                    turned = "spr_elevator_3_key_2", keyhole = "spr_elevator_3_lock", board = "spr_elevator_3_open",
                    loose = "spr_elevator_3_loose", hourglass = "spr_elevator_3_sentencedtodeathemblem_3_1";
  PickUp({.event = "get_sentencedtodeathemblem_3_1", .zz = zz});
  // Cover and hourglass get the same nudge together, so the hourglass moves as if fixed to the
  // cover.
  Remark({.on = "obj_elevator_3_use_elevatorkey",
          .sound = "level3/aud_touch_elevator_cover_prisonwing",
          .show = Together({Nudge(cover, 1, .6, Prop::X), Nudge(hourglass, 1, .6, Prop::X)})});
  // The hourglass has to be taken first, because it hides the keyhole. Putting the key in doesn't
  // turn it; it only enables the area for the click that does.
  Use({.event = "use_elevatorkey",
       .zz = zz,
       .needs = {"get_sentencedtodeathemblem_3_1"},
       .sound = "level3/aud_use_elevatorkey_prisonwing",
       .stays = {key},
       .changes = {.enabled = {"obj_elevator_3_clk_key"}},
       .afar = {.shown = {"spr_prisonwing_elevator_3_key"}}});
  // Two swaps in a row: key and keyhole become the turned key, then cover and turned key become
  // the open board with its loose wires. The changes name only the end state, board and loose
  // wires.
  Click({.event = "clk_elevatorkey",
         .zz = zz,
         .area = "obj_elevator_3_clk_key",
         .needs = {"use_elevatorkey"},
         .sound = "level3/aud_touch_elevatorkey_prisonwing",
         .show = InTurn({ChangeOnce({key, keyhole}, {turned}), Change({cover, turned}, {board, loose})}),
         .changes = {.gone = {cover, turned}, .shown = {board, loose}},
         .afar = {.shown = {"spr_prisonwing_elevator_3_open"}},
         .closes = true});
  // The wires are out of reach until the key has been turned and the cover is off.
  LeadsTo(zz, "mg_elevatormg", {"clk_elevatorkey"});
  // Mending swaps the loose wires for the mended ones and lights the letter. The same event is
  // what the lift's button needs.
  Other("win_elevatormg", zz,
        {.gone = {loose, "spr_elevator_3_letter"}, .shown = {"spr_elevator_3_mended", "spr_elevator_3_letter_on"}},
        {.shown = {"spr_prisonwing_elevator_3_green"}});
}

// The first ride is seen, up to the scene where it ends.
void PrisonWing::RideUp() const {
  PlayAudio(sfx, "level3/aud_anm_elevator");
  // Once that scene has been seen, the room changes at once, with only the lift's sound.
  if (IsEventDone("vid_secondfloor_3_intentions")) return GotoRoom("rm_secondfloor_3");
  StopAudio(MONSTER_AFAR, .2);
  InterfaceSetVisible(false);  // it comes back after that scene
  // The room changes only when the doors have finished closing. Their picture is left on screen,
  // and Close hides it.
  Run(Play(RIDE), [] { GotoRoom("rm_secondfloor_3"); });
}

void PrisonWing::LiftButton() {
  const std::string zz = "zz_elevator_3", doors = "anm_prisonwing_elevator2_open";
  // Before the wires are mended a press only brings up the text given as early. Afterwards the
  // doors are enabled in the room view but set back to their first frame, so they still look shut
  // until the close view is left.
  Click({.event = "clk_elevatorbtn",
         .zz = zz,
         .needs = {"win_elevatormg"},
         .early = {.text = "bbt_elevator_3_clk_elevatorbtn"},
         .sound = "level3/aud_touch_elevator_button_prisonwing",
         .show = FadeIn({"spr_elevator_3_button_push"}),
         .afar = {.shown = {"spr_prisonwing_elevator_3_open_doors"},
                  .played = {doors},
                  .enabled = {"grm_prisonwing_secondfloor_3"}},
         .after = [=] {
           Object(doors).SetFrame(0);
           interface::KeyTaskDone("get_outprison", "neutralize_villains");
         }});
  // Its gate is gone then, so they are seen to open once.
  subroom::Define(zz, {.close = [=] {
                    // The close view can be left many times before the button works, and the doors
                    // must not move then.
                    if (!IsEventDone("clk_elevatorbtn")) return;
                    Run(Together({Sound("level3/aud_open_elevator_prisonwing"), Play(doors)}));
                  }});
  // Bound apart from the button, on the passage that clk_elevatorbtn enables, so the ride can't
  // start before the lift has come.
  Object("grm_prisonwing_secondfloor_3").OnPress([this] { RideUp(); });
}

}  // namespace level3
