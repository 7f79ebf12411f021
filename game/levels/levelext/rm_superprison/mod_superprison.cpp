// The round prison: all cells are open, and a live wire dances before the stairs. A fuse box, a guard's box with a
// signal pistol on a chain, and the door to the roof, where a helicopter stands.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/names.h"

namespace levelext {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

// The rows form one line through the prison: the shield opens the fuse box, the fork cuts the
// current, that enables the roof door, and the signal pistol opens it for the flight. Fork()
// continues in the place FuseBox() has opened, and RoofDoor() is out of reach until clk_fork.
class SuperPrison : public StoryRoom {
 public:
  SuperPrison() : StoryRoom({.ambience = "levelext/aud_superprison_env"}) {}

 private:
  void Story() override;
  void Prisoner(const std::string& number, const std::string& area, const std::string& sound);
  void FuseBox();
  void Fork();
  void GuardsBox();
  void RoofDoor();
};
REGISTER_MODULE(SuperPrison, "assets/levels/levelext/rm_superprison/mod_superprison", "rm_superprison");

void SuperPrison::Story() {
  // This video closes the goal get_room, which the escape in InterrogationRoom has set, and puts
  // get_prison in its place.
  Video({.event = "vid_superprison_run",
         .inRoom = "anm_superprison_cascade",
         .sound = "levelext/aud_superprison_escapevid",
         .music = "aud_adventure1_mus",
         .goal = {.done = "get_room", .next = "get_prison"}});
  Prisoner("1", "obj_superprison_clk_xx", "levelext/aud_touch_man_close_superprison");
  Prisoner("2", "obj_superprison_clk_xx_2", "levelext/aud_touch_man_far_superprison");
  FuseBox();
  Fork();
  GuardsBox();
  RoofDoor();
  Collectible("get_collect_item_4_2");
  MorphItem("get_collect_morph_item_4_3");
}

// Two of them have stayed.
void SuperPrison::Prisoner(const std::string& number, const std::string& area, const std::string& sound) {
  // The names are built from the number: "1" gives anm_superprison_man_1_statics for the sitting
  // man and anm_superprison_man_1_cry for his cries. The text is derived from the area's name, so
  // renaming the area changes which text is asked for.
  const std::string man = "anm_superprison_man_" + number, sits = man + "_statics", cries = man + "_cry";
  Remark({.on = area, .text = "bbt_" + GetObjectName(area), .sound = sound, .show = Rattle({sits}, cries)});
}

// ---- the fuse box: a shield opens it, and a bent fork puts out the light

void SuperPrison::FuseBox() {
  // The last name is a prefix for the box as seen from the room: with "knife" it becomes
  // spr_superprison_electricalcontrolunit_knife, with "open" the open box. Fork() repeats the same
  // prefix.
  const std::string zz = "zz_electricalcontrolunit", shut = "anm_electricalcontrolunit_clk_xx",
                    open = "spr_electricalcontrolunit_door_open", afar = "spr_superprison_electricalcontrolunit_";
  // The paper knife is for the sofa in the surveillance room. Its near picture and both far ones
  // have to go together.
  PickUp({.event = "get_paperknife",
          .zz = zz,
          .gone = {"obj_electricalcontrolunit_paperknife", afar + "knife", afar + "knife_hi"}});
  PickUp({.event = "get_criminalsbag",
          .zz = zz,
          .gone = {"obj_electricalcontrolunit_criminalsbag", afar + "bag", afar + "bag_hi"}});
  Fragment("get_collect_2_4_3", zz);
  // The crackling lasts until clk_fork, declared in Fork(), where the spark and the broken wire
  // disappear too.
  Hum({.afar = "levelext/aud_electricity_superprison_env", .until = "clk_fork"});

  Remark({.on = "obj_superprison_broken_wire"});
  Remark({.on = "obj_electricalcontrolunit_use_shieldemblem",
          .sound = "levelext/aud_touch_electricalcontrolunit_superprison",
          .show = Play(shut)});
  // Opening the box enables the area for the fork, and use_twoprongedfork names this event under
  // its needs.
  Use({.event = "use_shieldemblem",
       .zz = zz,
       .sound = "levelext/aud_use_shieldemblem_superprison",
       .show = FadeIn({"spr_electricalcontrolunit_shieldemblem"}),
       .opens = {shut, open},
       .changes = {.enabled = {"obj_electricalcontrolunit_use_twoprongedfork"}},
       .afar = {.gone = {afar + "close"}, .shown = {afar + "open"}}});
}

void SuperPrison::Fork() {
  const std::string zz = "zz_electricalcontrolunit", fork = "anm_electricalcontrolunit_fork_use",
                    live = "obj_electricalcontrolunit_fork_on", burnt = "obj_electricalcontrolunit_fork_off",
                    bang = "anm_electricalcontrolunit_bang", afar = "spr_superprison_electricalcontrolunit_";
  // The fork is only put in here, and the power is still on. The animation is listed under
  // .played, so it counts as part of the lasting state until clk_fork removes it.
  Use({.event = "use_twoprongedfork",
       .zz = zz,
       .needs = {"use_shieldemblem"},
       .sound = "levelext/aud_use_twoprongedfork_superprison",
       .show = Play(fork),
       .changes = {.played = {fork}, .enabled = {"obj_electricalcontrolunit_clk_fork"}},
       .afar = {.shown = {afar + "plug_1"}}});
  // The bang starts at once, and .1 later the fork gives way to the burnt one. The pause of .6
  // begins when both have ended. In the room the lights and the button change sides, the wire and
  // its spark go, and the roof door becomes reachable, so this row is what lets the player pass.
  Click({.event = "clk_fork",
         .zz = zz,
         .needs = {"use_twoprongedfork"},
         .sound = "levelext/aud_touch_twoprongedfork_superprison",
         .show = InTurn({Together({PlayOnce(bang), InTurn({Wait(.1), Change({fork, live}, {burnt}, .1)})}), Wait(.6)}),
         .changes = {.gone = {fork, live}, .shown = {burnt}},
         .afar = {.gone = {afar + "green", afar + "plug_1", afar + "button_off", "anm_superprison_spark",
                           "obj_superprison_broken_wire"},
                  .shown = {afar + "red", afar + "plug_2", afar + "button_on"},
                  .enabled = {"gzz_superprison_roofdoor"}},
         .after = [] { ShowBbt("bbt_electricalcontrolunit_clk_fork"); }});
}

// ---- the guard's box

void SuperPrison::GuardsBox() {
  const std::string zz = "zz_security", chained = "anm_security_clk_gun", sawn = "anm_security_use_hacksaw";
  Glow({"spr_security_light"}, 1, .5, 2);
  // The emblem opens the kitchen cupboard in the surveillance room, through use_kitchenemblem.
  PickUp({.event = "get_kitchenemblem", .zz = zz, .gone = {"spr_superprison_security_amulet"}});
  Remark({.on = "obj_security_use_hacksaw_4",
          .sound = "levelext/aud_touch_pistol_electricalcontrolunit",
          .show = Play(chained)});
  // Only the saw makes the pistol available: until then the area has a remark, and
  // spr_security_gun_4 is enabled by this row for get_gun_4.
  Use({.event = "use_hacksaw_4",
       .zz = zz,
       .sound = "levelext/aud_use_hacksaw_4_superprison",
       .show = PlayOnce({chained}, sawn),
       .changes = {.shown = {"obj_security_gun_4", "spr_security_gun_4_over"}, .enabled = {"spr_security_gun_4"}}});
  PickUp({.event = "get_gun_4", .zz = zz});
}

// ---- the door to the roof, and away

void SuperPrison::RoofDoor() {
  const std::string zz = "zz_roofdoor", shut = "spr_roofdoor_close_door", open = "obj_roofdoor_open",
                    shot = "vid_roofdoor_revolver", flash = "vid_roofdoor_revolver_add";
  PickUp({.event = "get_artssymbol_4_1", .zz = zz});
  // Taking the emblem also brings the arts symbol, by naming the event declared just above. The
  // two names must stay the same.
  PickUp({.event = "get_criminalsemblem", .zz = zz, .brings = "get_artssymbol_4_1"});
  // The shot, its flash and the bullet mark start together. In the keys the first number is the
  // time and the last the value: the mark's alpha is 0 until 2 and reaches 1 at 2.3, so it appears
  // well after the shot has begun. Retiming the animation means moving these keys.
  Use({.event = "use_gun_4",
       .zz = zz,
       .sound = "levelext/aud_use_gun_4_superprison",
       .show = Together({PlayOnce(shot), PlayOnce(flash),
                         Move("spr_roofdoor_close_bullet", Prop::Alpha, {{0, 0, 0}, {2, 0, 0}, {2.3, 0, 1}})}),
       .opens = {shut, open},
       .afar = {.gone = {"spr_superprison_roofdoor_door"}, .shown = {"spr_superprison_roofdoor_add"}},
       .closes = true});
  // The flight needs the opened door. It enables the way to rm_base_4 and also leads there by
  // itself.
  Video({.event = "vid_superprison_flight",
         .needs = {"use_gun_4"},
         .sound = "levelext/aud_superprison_flight",
         .music = "aud_adventure2_mus",
         .changes = {.enabled = {"grm_superprison_base_4"}},
         .leadsTo = "rm_base_4"});
}

}  // namespace levelext
