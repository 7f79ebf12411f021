// The prison's store: dark, with a bare wire in its switch box. Who brings light finds a chest, a bag and a trunk, each
// with a lock of its own.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/port.h"

namespace level3 {

using namespace common;
using namespace common_impl;
using engine::Object;

// Sets up a dark room in which the light switch is the hub. SwitchBox() gives the two things the
// switch depends on, an insulated wire and a button, and Light() turns their result into the lit
// room, where the shelves and the trunk become reachable. Skis() hangs on the same switch event
// and keeps a flag of its own, Chest() and Bag() share zz_shelves, and Trunk() goes from the
// emblems through a puzzle to the gas. The rows find each other by event and object names, so
// these must stay the same on both sides.
class Storeroom3 : public StoryRoom {
 public:
  Storeroom3() : StoryRoom({.effects = {"anm_switch_3_wire", "obj_shelves_reel"}}) {}

 private:
  void Story() override;
  void SwitchBox();
  void Light();
  void Skis();
  void Chest();
  void Bag();
  void Trunk();
};
REGISTER_MODULE(Storeroom3, "assets/levels/level3/rm_storeroom_3/mod_storeroom_3", "rm_storeroom_3");

void Storeroom3::Story() {
  SwitchBox();
  Light();
  Skis();
  Chest();
  Bag();
  Trunk();
}

// ---- the switch box: the wire is bare, and the switch is missing

void Storeroom3::SwitchBox() {
  const std::string zz = "zz_switch_3", wire = "anm_switch_3_wire", tape = "anm_switch_3_tape";
  Glow({"spr_storeroom_3_switch_3_amulet_add"}, 1, .6, .8);
  Hum({.zz = zz, .afar = "level3/aud_storeroom_env"});
  PickUp({.event = "get_carpetbagemblem", .zz = zz, .gone = {"spr_storeroom_3_switch_3_amulet"}});
  // Item and place are written out because they lack the _1 of the event. The tape plays instead
  // of the wire, which is then removed near by. In the view of the room the wire stays and is
  // merely frozen at frame 25. The tape isn't used up.
  Use({.event = "use_isolatingtape_1",
       .zz = zz,
       .item = "inv_isolatingtape",
       .place = "obj_switch_3_use_isolatingtape",
       .sound = "level3/aud_use_isolatingtape_storeroom_3",
       .show = PlayInstead({wire}, tape),
       .changes = {.gone = {wire}, .played = {tape}},
       .afar = {.shown = {"spr_storeroom_3_switch_3_insulating_tape"},
                .also = [] { Object("anm_storeroom_3_wire").SetFrame(25).Stop(); }},
       .keepsItem = true});
  // The crackle ends with the event of the row above, whereas the plain storeroom hum has no such
  // limit.
  Hum({.afar = "level3/aud_electricity_storeroom_env", .until = "use_isolatingtape_1"});
  // Doesn't ask for the tape, so the button may go in while the wire is still bare. The .early
  // part of the switch's row covers that case. The picture that stays here is the one Light()
  // calls off.
  Use({.event = "use_switchbutton_3",
       .zz = zz,
       .sound = "level3/aud_use_switchbutton_3_storeroom_3",
       .stays = {"spr_switch_3_switch_off"},
       .changes = {.enabled = {"obj_switch_3_clk_switchbutton_3"}},
       .afar = {.shown = {"spr_storeroom_3_switch_3_switch", "spr_storeroom_3_switch_3_switch_on"}}});
}

// ---- the light, which shows what else there is

void Storeroom3::Light() {
  const std::string off = "spr_switch_3_switch_off", on = "spr_switch_3_switch_on",
                    click = "level3/aud_touch_switchbutton_3_storeroom_3";
  // The two halves of a flick. A failed press plays both, a successful one only the first.
  const Action up = Change({off}, {on}), down = Change({on}, {off});
  // Sits on the dark cover, which the switch removes, so the remark goes when the light comes.
  Remark({.on = "spr_storeroom_3_over_1", .text = "bbt_storeroom_3_dark"});
  // Without the tape, the switch goes up and straight down again with a text, and the event isn't
  // reached. With it, the switch stays up, the lamps fade in, and .changes keeps that state. The
  // cover is exchanged, the background gets its lit picture, and the ways to the shelves and the
  // trunk are enabled. Then the switch box closes, so that the lit room is seen.
  Click(
      {.event = "clk_switchbutton_3",
       .zz = "zz_switch_3",
       .needs = {"use_isolatingtape_1"},
       .early = {.text = "bbt_switch_3_use_isolatingtape", .sound = click, .show = InTurn({up, down})},
       .sound = click,
       .show = InTurn({up, FadeIn({"spr_switch_3_back_light", "spr_switch_3_light"})}),
       .changes = {.hidden = {off}, .shown = {on, "spr_switch_3_back_light", "spr_switch_3_light"}},
       .afar = {.gone = {"spr_storeroom_3_over_1", "spr_storeroom_3_switch_3_switch_on"},
                .shown = {"spr_storeroom_3_over_2", "obj_storeroom_3_case", "obj_storeroom_3_shelves",
                          "anm_storeroom_3_back", "anm_storeroom_3_skiing", "spr_storeroom_3_switch_3_switch_off"},
                .enabled = {"gzz_storeroom_3_shelves", "gzz_storeroom_3_case"},
                .also = [] { Object("spr_storeroom_3_back").SetPicture("assets/levels/level3/rm_storeroom_3/back"); }},
       .closes = true});
  Hum({.afar = "level3/aud_storeroom_light_env", .since = {"clk_switchbutton_3"}});
}

// Skis lean in the corner. They fall over once.
void Storeroom3::Skis() {
  const Object area("obj_storeroom_3_clk_skiing"), skis("anm_storeroom_3_skiing");
  // Tied to the light, so the skis can't be pressed in the dark. At first "ski" is missing and
  // reads as false, and the area takes presses. If the flag is already set when this runs, the
  // area stays off and frame 350 puts the skis down without playing the fall again.
  Other("clk_switchbutton_3", "", {.also = [=, this] {
          const bool fallen = Kept().Get("ski", false);
          area.SetInput(!fallen);
          if (fallen) skis.SetFrame(350);
        }});
  area.OnPress([=, this] {
    // Kept before the fall is played, so that leaving in the middle of it still counts. Input goes
    // off at once as well, or a second press could start the fall anew.
    Kept().Set("ski", true);
    area.SetInput(false);
    Aside(skis.Name(), Together({Sound("level3/aud_touch_ski_storeroom"), Play(skis.Name())}));
  });
}

// ---- the shelves: a hammer, a chest, a bag with a heart for a clasp

void Storeroom3::Chest() {
  const std::string zz = "zz_shelves", lid = "spr_shelves_cover_close", open = "spr_shelves_cover_open",
                    put = "spr_shelves_key_1", turned = "spr_shelves_key_2";
  PickUp({.event = "get_hammer_3", .zz = zz, .gone = {"spr_storeroom_3_shelves_hummer"}});
  // The key stays in the lock and enables the area for the next row; turning it takes a press of
  // its own.
  Use({.event = "use_chestkey_3",
       .zz = zz,
       .sound = "level3/aud_use_chestkey_3_storeroom_3",
       .stays = {"obj_shelves_key"},
       .changes = {.enabled = {"obj_shelves_clk_chestkey_3"}},
       .afar = {.shown = {"spr_storeroom_3_shelves_key"}}});
  // The key is seen to turn before the lid changes to its open picture. The plug is enabled here
  // and not earlier, since it lies under the lid.
  Click({.event = "clk_chestkey_3",
         .zz = zz,
         .sound = "level3/aud_touch_chestkey_3_storeroom_3",
         .show = Change({put}, {turned}),
         .opens = {lid, open},
         .changes = {.enabled = {"spr_shelves_plug"}},
         .afar = {.gone = {"spr_storeroom_3_shelves_cap"}, .shown = {"obj_storeroom_3_shelves_cap_open"}}});
  PickUp({.event = "get_plug", .zz = zz, .gone = {"spr_storeroom_3_shelves_plug"}, .cools = true});
  Fragment("get_collect_2_3_7", zz, "spr_model_collect_2_3_7");
  // Fragment() is given no picture of the far view, so the one on the shelves is deleted by a
  // separate subscriber to the same event.
  AddSubscriber(
      "get_collect_2_3_7", [] { Delete({"spr_storeroom_3_shelves_collect"}); }, Name());
}

void Storeroom3::Bag() {
  const std::string zz = "zz_shelves", bag = "anm_shelves_reel_1", clasp = "anm_shelves_reel_2",
                    heart = "anm_shelves_reel_3", open = "anm_shelves_reel_4", empty = "anm_shelves_reel_5",
                    syringe = "spr_shelves_syringe_3", mouth = "obj_shelves_syringe_3";
  // The heart takes the place of the clasp for .3 seconds, then the closed bag and both clasps go
  // and the open bag appears. The syringe is enabled yet hidden, because the picture of the open
  // bag already contains it.
  Use({.event = "use_heartsemblem_3",
       .zz = zz,
       .place = "obj_shelves_use_heartsemblem",
       .inside = {"get_heartsemblem_3_1", "get_heartsemblem_3_2"},
       .sound = "level3/aud_use_heartemblem_3_storeroom_3",
       .show = InTurn({Now({.hidden = {clasp}, .shown = {heart}}), Wait(.3)}),
       .changes = {.gone = {bag, clasp, heart},
                   .hidden = {syringe},  // it is seen in the open bag
                   .shown = {open},
                   .enabled = {syringe, mouth}},
       .afar = {.shown = {"obj_storeroom_3_shelves_bag_open"}}});
  // The open bag becomes the empty one, and the press area over its mouth goes too, or it would
  // still pass presses on to the syringe. This row must come before the line that copies the
  // syringe's press handler to the mouth, as the pick-up sets that handler.
  PickUp({.event = "get_syringe_3",
          .zz = zz,
          .gone = {"spr_storeroom_3_shelves_syringe"},
          .changes = {.gone = {open, mouth}, .shown = {empty}},
          .after = port::AskForRating});
  // It can be taken wherever the open bag is pressed.
  Object(mouth).OnPress(Object(syringe).GetHandlers().press);
}

// ---- the green trunk: below a moon and a star waits a lock that is a puzzle of its own

void Storeroom3::Trunk() {
  const std::string zz = "zz_case", cover = "spr_case_mg_close", lid = "spr_case_door_close",
                    open = "spr_case_door_open";
  BindNote("spr_case_note");
  // Both emblems must have been found, for they go in together: spr_case_mg_close_amulet_1 and _2
  // fade in on the cover, and then the cover fades out.
  Use({.event = "use_sleepemblem_3",
       .zz = zz,
       .place = "obj_case_use_sleepemblem",
       .needs = {"get_sleepemblem_3_1", "get_sleepemblem_3_2"},
       .sound = "level3/aud_use_sleepemblem_3_storeroom_3",
       .show = InTurn({FadeIn({cover + "_amulet_1", cover + "_amulet_2"}), FadeOut({cover})}),
       .changes = {.gone = {cover}},
       .afar = {.gone = {"obj_storeroom_3_case_mg"},
                .shown = {"spr_storeroom_3_case_amulet_z", "spr_storeroom_3_case_open"}},
       .closes = true});
  // The puzzle can be entered once the cover is off. Its win_casemg is what the next row waits
  // for.
  LeadsTo(zz, "mg_casemg", {"use_sleepemblem_3"});
  // Needs no press: after the win the closed lid is seen for half a second, then it opens and the
  // gas can be taken.
  Follow({.event = "see_case",
          .zz = zz,
          .needs = {"win_casemg"},
          .show = Wait(.5),
          .opens = {lid, open},
          .changes = {.enabled = {"spr_case_projectilewithsleepinggas"}},
          .afar = {.gone = {"obj_storeroom_3_case_cap_close"}, .shown = {"spr_storeroom_3_case_cap_open"}}});
  // What is taken here is used at the swing doors of the second floor.
  PickUp({.event = "get_projectilewithsleepinggas",
          .zz = zz,
          .gone = {"spr_storeroom_3_sleepy_gas_grenade"},
          .cools = true});
}

}  // namespace level3
