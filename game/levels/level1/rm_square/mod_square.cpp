// The square, where the story begins: an empty town, a bus that crashes, an elf, and a pile of snow in the way.
#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/interface/int_task/int_task.h"
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/common/mod_common_impl/tutorial.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_subroom/mod_subroom.h"

namespace level1 {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

// Who has the bag and a part of it can put them together.
static void ExplainBag() {
  // Called after the bag and after each of its two parts, so the order of finding them doesn't
  // matter; one part is enough.
  const bool part = IsEventDone("get_manbagpart_1") || IsEventDone("get_manbagpart_2");
  if (part && IsEventDone("get_manbag")) TutorialShow("tutorial_page_8");
}

// Story() declares the steps, each under the name of its event, while Crash(), People() and Plow()
// play what runs between them. The class has no fields: progress lives in the events, and
// PreOpen() reads from them what was cut short.
class Square : public StoryRoom {
 public:
  Square()
      : StoryRoom({.effects = {"spr_fountain_crowbar_shine", "anm_square_snow_wind_1", "anm_square_snow_wind_2",
                               "anm_fountain_snow", "anm_fountain_glare", "anm_square_clk_vid", "spr_store_add_2",
                               "spr_store_part", "spr_bus_light", "spr_store_add_1"},
                   .begins = "beg_level1"}) {}

  void PreOpen() override;

 private:
  void Story() override;
  void Arrival();
  void Fountain();
  void Store();
  void SnowPile();
  void Blower();
  void Bus();
  void BusCover();
  void BusLattice();

  // Crash() and Plow() can call each other. The circle ends because Plow() asks for the crash only
  // while vid_square_crash isn't done.
  void Crash();
  void People(int times);
  // silence is the wait in seconds before the blower is heard: 1 by default, 3 straight after the
  // crash.
  void Plow(double silence = 1);
};
REGISTER_MODULE(Square, "assets/levels/level1/rm_square/mod_square", "rm_square");

void Square::Story() {
  Arrival();
  Fountain();
  Store();
  SnowPile();
  Bus();
  Collectible("get_collect_item_1_1");
  WarmCloth("get_mask_1");
}

// ---- arrival: the intro, the crash, the elf

void Square::Arrival() {
  Video({.event = "see_intro",
         .video = "vid_square_intro",
         .sound = "level1/aud_square_intro",
         .voice = "level1/aud_square_intro_voc",
         .music = "aud_danger_moment3_mus",
         .changes = {.enabled = {"obj_square_gates"}},
         .after = [] { interface::KeyTaskAdd("reach_police", [] { TutorialShow("tutorial_page_1"); }); }});
  Hum({.afar = "level1/aud_square_env", .since = {"see_intro"}});
  Hum({.afar = "level1/aud_elf_stat", .since = {"see_intro"}, .until = "get_elf_1", .channel = sfx});

  AddHint("vid_square_crash", {.room = Name(), .place = "obj_square_clk_vid"});
  // The crash leaves the car standing in the snow. spr_square_snowpile_car must be shown here,
  // because it is the very sprite that Plow() drives away later.
  AddSubscriber(
      "vid_square_crash",
      [] {
        Delete({"obj_square_clk_vid", "spr_snowpile_lights"});
        Show({"spr_square_snowpile_car"});
        Enable({"spr_snowpile_car"});
      },
      Name());
  Object("obj_square_clk_vid").OnPress([this] { Crash(); });
  HandCursor("obj_square_clk_vid");

  // Crash() asks for page 2 only four seconds after its video. Taking the elf marks it as shown,
  // even if it hasn't come up by then, and goes on to page 3.
  PickUp({.event = "get_elf_1", .picture = "vid_square_elf", .gone = {"gfx_square_elf_1"}, .after = [] {
            ShowBbt("bbt_square_elf");
            TutorialSetShown("tutorial_page_2");
            TutorialShow("tutorial_page_3");
          }});
}

void Square::PreOpen() {
  StoryRoom::PreOpen();
  if (!IsEventDone("see_intro")) return;
  // clk_startbutton is done by the press, vid_square_plow only when the car is gone. Between the
  // two the blower has been started but the snow still lies there, so the plowing is played now,
  // from its beginning.
  if (IsEventDone("clk_startbutton") && !IsEventDone("vid_square_plow")) Plow();
  TutorialShow("tutorial_page_1");  // who closed the game on the first task hasn't been asked yet
  if (!IsEventDone("win_storehos")) return;
  // The cold is told of one page at a visit.
  for (const char* page : {"tutorial_page_14", "tutorial_page_15", "tutorial_page_16", "tutorial_page_18"}) {
    // With pages 14 and 15 shown, the loop passes over them, shows 16 and stops. The next visit
    // gets to 18, and after that nothing is left to show.
    if (IsTutorialShown(page)) continue;
    TutorialShow(page);
    break;
  }
}

void Square::Crash() {
  // Read before the video and copied into .after, so the music and what follows rest on the same
  // answer.
  const bool blower = IsEventDone("clk_startbutton");
  // What the player has built in is there, but for the flash of the crash.
  if (IsEventDone("use_startbutton"))
    Run(Move("spr_square_crash_button", Prop::Alpha, {{0, 0, 1}, {1.9, 0, 1}, {2, 0, 0}, {2.2, 0, 0}, {2.5, 0, 1}}));
  PlayVideo({.event = "vid_square_crash",
             .sound = "level1/aud_square_accident",
             .soundDelay = .5,
             .music = blower ? "" : "aud_danger1_mus",
             .after = [=, this] {
               if (blower) return Plow(3);
               People(2);
               engine::After(
                   4, [] { TutorialShow("tutorial_page_2"); }, Root());
             }});
}

// They come out of the snow and go, so many times. The last is still there when we find words for it. Who is busy with
// an item by then has missed them.
void Square::People(int times) {
  // People(2) plays the animation at once and again after 5 seconds; 10 seconds after the start
  // times is 0 and the text is due. No further timer is set, which ends the chain.
  if (times == 0) {
    if (GetCurrentInv().empty()) ShowBbt("bbt_square_people");
    return;
  }
  // The text's key is compared, so only the remark on the crash is taken away; another that has
  // come up meanwhile stays. The check is made in the last round, five seconds after the first.
  const bool onCar = Object("txt_int_blackbartext").Text() == "bbt_vid_square_crash";
  if (times == 1 && onCar) interface::BBTHide();  // it has been read, and isn't about them
  Object("anm_square_people").Play();
  engine::After(
      5, [=, this] { People(times - 1); }, Root());
}

// ---- the fountain: a bag, an emblem, and something frozen in

void Square::Fountain() {
  const std::string zz = "zz_fountain";
  PickUp({.event = "get_manbag", .zz = zz, .gone = {"spr_square_fountain_bag"}, .after = ExplainBag});
  PickUp({.event = "get_pharmacyemblem_1", .zz = zz, .gone = {"spr_square_pharmacy_sign"}});
  // .changes makes the crowbar available: get_crowbar below names no condition of its own and
  // relies on its sprite being enabled here.
  Use({.event = "use_auger",
       .zz = zz,
       .sound = "level1/aud_use_auger_square",
       .show = PlayOnce("vid_fountain_auger"),
       .changes = {.enabled = {"spr_fountain_crowbar"}}});
  PickUp({.event = "get_crowbar", .zz = zz});

  subroom::Define(zz, {.preOpen =
                           [] {
                             TutorialSetShown("tutorial_page_3");
                             TutorialShow("tutorial_page_4");
                           },
                       .close = [] { TutorialSetShown("tutorial_page_4"); }});
}

// ---- the store: its key opens the way to the shelves

void Square::Store() {
  const std::string zz = "zz_store";
  PickUp({.event = "get_manbagpart_1",
          .zz = zz,
          .picture = "spr_store_manbagpart",
          .gone = {"spr_square_store_bagpart"},
          .after = ExplainBag});
  Remark({.on = "obj_store_use_storekey",
          .sound = "level1/aud_touch_store_door_square",
          .show = Nudge("spr_store_door", -2)});
  // Both steps of the key need get_manbagpart_1, so the part is out of the store before the door
  // opens. The key sprites in .stays remain for clk_storekey to turn.
  Use({.event = "use_storekey",
       .zz = zz,
       .needs = {"get_manbagpart_1"},
       .sound = "level1/aud_use_storekey_square",
       .stays = {"spr_store_key_1", "spr_store_key_shadow"},
       .changes = {.enabled = {"obj_store_clk_storekey"}},
       .afar = {.shown = {"spr_square_store_key"}}});
  // The order inside .show matters: Change() brings in spr_store_key_2, and PlayInstead() then
  // takes it away together with the door. In the square, .afar enables the gate that GateTo()
  // names below.
  Click({.event = "clk_storekey",
         .zz = zz,
         .needs = {"get_manbagpart_1"},
         .early = {.text = "bbt_store_not_manbagpart"},
         .sound = "level1/aud_touch_storekey_square",
         .show = InTurn({Change({"spr_store_key_1", "spr_store_key_shadow"}, {"spr_store_key_2"}),
                         PlayInstead({"spr_store_door", "spr_store_key_2"}, "anm_store_door_open")}),
         .afar = {.gone = {"spr_store_key_1", "spr_square_store_door"}, .enabled = {"gho_square_storehos"}},
         .after = [] { TutorialShow("tutorial_page_5"); }});
  GateTo("win_storehos", "gho_square_storehos");
}

// ---- the pile of snow, and the blower that could clear it

void Square::SnowPile() {
  const std::string zz = "zz_snowpile";
  // Taking this part enables obj_snowpile_clk_cup, the area of the first blower step. The part
  // therefore comes before the chain of cup, gasoline and start.
  PickUp({.event = "get_manbagpart_2",
          .zz = zz,
          .gone = {"spr_square_snowpile_bagpart"},
          .items = {.enabled = {"obj_snowpile_clk_cup"}},
          .after = ExplainBag});
  PickUp({.event = "get_awl", .zz = zz, .gone = {"spr_square_snowpile_awl"}});
  Blower();
  // The start button lies in the close-up, but the plowing is seen in the square, so it begins on
  // closing. Whoever leaves the game before that is caught by the same condition in PreOpen().
  subroom::Define(zz, {.close = [this] {
                    if (IsEventDone("clk_startbutton") && !IsEventDone("vid_square_plow")) Plow();
                  }});
  AddSubscriber(
      "vid_square_plow",
      [] {
        Delete({"anm_square_plow", "spr_square_snowpile_car", "gzz_square_snowpile", "gfx_square_snowpile"});
        Enable({"grm_square_lane"});
      },
      Name());
}

// Its tank is open while the player fills it.
void Square::Blower() {
  const std::string zz = "zz_snowpile";
  // The two places of the cup. The first step ends at open, the second starts there and comes back
  // to closed, so both must use the same values or the cup would jump.
  const engine::Vec closed{73, -55}, open{101, -98};
  Click({.event = "clk_snowpile_cup",
         .zz = zz,
         .area = "obj_snowpile_clk_cup",
         .sound = "level1/aud_snowblower_fuel_tank_square",
         .show = Move("spr_snowpile_cup", Prop::Position, {{0, 0, closed.x, closed.y}, {.4, 0, open.x, open.y}}),
         .afar = {.also = [=] {
           // The cup lies open only between clk_snowpile_cup and use_opengasolinecan. Without this
           // return, a filled tank would be shown open and would take the can again.
           if (IsEventDone("use_opengasolinecan")) return;
           Object("obj_snowpile_use_opengasolinecan").SetInput(true);
           Object("spr_snowpile_cup").SetPosition(open);
         }}});
  Use({.event = "use_opengasolinecan",
       .zz = zz,
       .inside = {"clk_snowpile_cup"},
       .sound = "level1/aud_use_opengasolinecan_square",
       .show = Together({PlayOnce("anm_snowpile_use_opengasoline"),
                         Move("spr_snowpile_cup", Prop::Position,
                              {{0, 0, open.x, open.y}, {2.5, 0, open.x, open.y}, {2.8, 0, closed.x, closed.y}})}),
       .changes = {.also = [=] { Object("spr_snowpile_cup").SetPosition(closed); }}});
  // There is no .needs here: the button may be fitted before the tank is filled. That is the case
  // the .early answer of clk_startbutton is for.
  Use({.event = "use_startbutton",
       .zz = zz,
       .sound = "level1/aud_use_startbutton_square",
       .stays = {"spr_snowpile_button"},
       .changes = {.enabled = {"obj_snowpile_clk_startbutton"}},
       .afar = {.shown = {"spr_square_snowpile_button"}}});
  // With an empty tank the button only gives a little and the event stays undone, so neither
  // closing the close-up nor PreOpen() starts the plowing.
  Click({.event = "clk_startbutton",
         .zz = zz,
         .needs = {"use_opengasolinecan"},
         .early = {.text = "bbt_snowpile_clk_startbutton",
                   .sound = "level1/aud_touch_startbutton_square",
                   .show = Nudge("spr_snowpile_button", 3, .4)},
         .sound = "level1/aud_touch_startbutton_square",
         .show = Move("spr_snowpile_button", Prop::Y, {{0, 0, -55}, {.2, 0, -52}}),
         .afar = {.gone = {"obj_square_snowpile"}}});
}

// The car comes through the snow, so it has to come first. Then it is still for a moment, and the blower starts.
void Square::Plow(double silence) {
  if (!IsEventDone("vid_square_crash")) return Crash();
  // As soon as the snow lets go of it, the car backs away down the lane, until it is a speck of light.
  const std::string thing = "spr_square_snowpile_car";
  // The four moves share one clock. The car stands at 652, 506 until 1.4 seconds, is upright by 2,
  // and shrinks from .4 to .03 by 3.6, fading only in the last tenth of a second. A change to one
  // list of times has to be carried over to the others.
  const Action car = Together(
      {Move(thing, Prop::Position, {{0, 0, 652, 506}, {1.4, 0, 652, 506}, {2, 0, 656, 508}, {3.6, 0, 658, 456}}),
       Move(thing, Prop::Scale, {{0, 0, .4}, {2, 0, .38}, {2.6, 0, .2}, {3.6, 0, .03}}),
       Move(thing, Prop::Angle, {{0, 0, .14}, {1.4, 0, .14}, {2, 0, 0}}),
       Move(thing, Prop::Alpha, {{0, 0, 1}, {3.5, 0, 1}, {3.6, 0, 0}})});
  const Action blower = Do([] {
    interface::BBTHide();
    PlayAudio(sfx, "level1/aud_snowblower_square");
  });
  Run(InTurn({Wait(silence), blower, Together({Play("anm_square_plow"), car})}), [] {
    // The event is done only when all moves are over, so a run that was broken off starts afresh
    // next time. The handlers must not be called sooner either: the subscriber in SnowPile()
    // deletes the sprites that are animated here.
    SetEventDone("vid_square_plow");
    CallEventHandler("vid_square_plow");
    ShowBbt("bbt_vid_square_plow");
  });
}

// ---- the bus: the elf gets in; what is behind cover and lattice waits for later

void Square::Bus() {
  const std::string zz = "zz_bus";
  Remark({.on = "obj_bus_use_elf_1",
          .text = "bbt_bus_use_elf",
          .sound = "level1/aud_touch_bus_square",
          .show = Play("anm_bus_door")});
  // The event ends in elf_1_1 but the item and the place in elf_1, so both are given by hand; the
  // other Use() steps here leave them out. The places for coin and handle are enabled by this
  // step.
  Use({.event = "use_elf_1_1",
       .zz = zz,
       .item = "inv_elf_1",
       .place = "obj_bus_use_elf_1",
       .sound = "level1/aud_use_elf_1_square",
       .show = Now({.hidden = {"anm_bus_door"}}),  // its video has doors of its own
       .changes = {.gone = {"anm_bus_door", "obj_bus_look_frost"},
                   .enabled = {"spr_bus_gasolinecan", "obj_bus_use_coin", "obj_bus_use_handle", "spr_bus_collect_2"}},
       .afar = {.gone = {"spr_square_bus_door"}},
       .errand = "vid_bus_elf"});
  PickUp({.event = "get_gasolinecan", .zz = zz});
  BusCover();
  BusLattice();
  Fragment("get_collect_2_1_1", zz);
  Remark({.on = "obj_bus_button_beeep",
          .sound = "level1/aud_touch_klaxon_bus_square",
          .show = Nudge("spr_bus_button_beeep", 2)});
}

void Square::BusCover() {
  const std::string zz = "zz_bus";
  Remark({.on = "obj_bus_use_coin", .show = Nudge("spr_bus_cover", 1)});
  // InTurn() keeps the second sound for the moment the coin has arrived: it rests at 236, -93
  // until .3 seconds and reaches 257, -73 at .8.
  Use({.event = "use_coin",
       .zz = zz,
       .needs = {"use_elf_1_1"},
       .sound = "level1/aud_use_coin_square",
       .show =
           InTurn({Together({FadeIn({"spr_bus_coin"}), Move("spr_bus_coin", Prop::Position,
                                                            {{0, 0, 236, -93}, {.3, 0, 236, -93}, {.8, 0, 257, -73}})}),
                   Sound("level1/aud_touch_coin_square")}),
       .opens = {"spr_bus_cover", "spr_bus_open_1"},
       .changes = {.gone = {"spr_bus_coin"},
                   .enabled = {"spr_bus_open_1", "spr_bus_rollofwire", "spr_bus_electrolyte", "spr_bus_ruler"}}});
  for (const char* event : {"get_rollofwire", "get_electrolyte", "get_ruler"}) PickUp({.event = event, .zz = zz});
}

void Square::BusLattice() {
  const std::string zz = "zz_bus";
  Remark({.on = "obj_bus_use_handle", .sound = "level1/aud_touch_lattice_square", .show = Play("anm_bus_clk")});
  Use({.event = "use_handle",
       .zz = zz,
       .needs = {"use_elf_1_1"},
       .sound = "level1/aud_use_handle_square",
       .stays = {"spr_bus_handle"},
       .changes = {.enabled = {"obj_bus_clk_handlebus"}}});
  // Fitting the handle has only left spr_bus_handle in place; the lattice opens on this click.
  // Handle and lattice animation give way to spr_bus_open_2, and the burner and the pump become
  // available.
  Click({.event = "clk_handlebus",
         .zz = zz,
         .sound = "level1/aud_touch_handle_square",
         .show = ChangeOnce({"spr_bus_handle", "anm_bus_clk"}, {"spr_bus_open_2"}),
         .changes = {.enabled = {"spr_bus_open_2", "spr_bus_burner", "spr_bus_pump"}}});
  PickUp({.event = "get_burner", .zz = zz, .cools = true});
  PickUp({.event = "get_pump", .zz = zz});
}

}  // namespace level1
