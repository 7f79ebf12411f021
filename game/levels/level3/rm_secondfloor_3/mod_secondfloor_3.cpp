// The second floor: the elf in a golden cage, a bear of white stone with something in every hole, an oak door with two
// locks, and swing doors behind which they all sit.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/map.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_subroom/mod_subroom.h"

namespace level3 {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

// Sets up what can be done in one room as rows handed to the helpers of StoryRoom, with one method
// for each spot and Story() calling them in turn. Event and object names tie the rows together: a
// row enables the object that a later row works on, or a later row lists an earlier event in
// .needs, so a name has to be changed everywhere at once. Three of the methods share zz_statue_3.
// The last row of OakDoor() enables the conference hall, and the last row of SwingDoors() enables
// the central hall.
constexpr const char* AMBIENCE = "level3/aud_secondfloor_3_env";
// Heard in place of AMBIENCE as long as the swing doors are open; SwingDoors() switches between
// the two.
constexpr const char* VOICES = "level3/aud_murmur_secondfloor_env";

class SecondFloor : public StoryRoom {
 public:
  SecondFloor() : StoryRoom({.ambience = AMBIENCE, .effects = {"spr_statue_3_light_add", "anm_hingeddoors_back"}}) {}

 private:
  void Story() override;
  void Cage();
  void Bear();
  void BearsBelly();
  void BearsPedestal();
  void OakDoor();
  void SwingDoors();
};
REGISTER_MODULE(SecondFloor, "assets/levels/level3/rm_secondfloor_3/mod_secondfloor_3", "rm_secondfloor_3");

void SecondFloor::Story() {
  // The hum of the cage names this event in .since, so it stays silent until the video has been
  // seen.
  Video({.event = "vid_secondfloor_3_intentions",
         .sound = "level3/aud_secondfloor_3_evilintentions",
         .voice = "level3/aud_secondfloor_3_evilintentions_voc",
         .music = "aud_danger1_mus"});
  Cage();
  Bear();
  BearsBelly();
  BearsPedestal();
  OakDoor();
  SwingDoors();
  Collectible("get_collect_item_3_2");
}

// ---- the cage: a golden paw unlocks it

void SecondFloor::Cage() {
  const std::string zz = "zz_cage", elf = "vid_cage_elf_3", excited = "vid_cage_elf_3_clk", hug = "anm_cage_hug",
                    shut = "obj_cage_close", open = "obj_cage_open";
  // The hum is bounded by two events: it begins after the opening video and ends when the elf is
  // taken. Both names must match their rows, or the hum would never start or never stop.
  Hum({.zz = zz,
       .near = "level3/aud_elf_cell_zz_secondfloor_env",
       .afar = "level3/aud_elf_cell_loc_secondfloor_env",
       .since = {"vid_secondfloor_3_intentions"},
       .until = "get_elf_3"});
  BindNote("spr_cage_note");
  PickUp({.event = "get_statuepart_3_2", .zz = zz, .gone = {"spr_cage_statuepart_shadow"}});
  // Answers a press on the place where the emblem belongs: the elf rattles while the shut door
  // gets a nudge.
  Remark({.on = "obj_cage_use_dogemblem",
          .sound = "level3/aud_touch_elf_secondfloor",
          .show = Hushed(Together({Rattle({elf}, excited), Nudge(shut, 1)}))});
  // Putting the emblem in doesn't open the cage yet. It stays in the door and enables the area
  // that the next row waits for, so opening takes one more press.
  Use({.event = "use_dogemblem",
       .zz = zz,
       .sound = "level3/aud_use_dogemblem_secondfloor_3",
       .stays = {"spr_cage_door_amulet"},
       .changes = {.enabled = {"obj_cage_clk_cagedoor"}}});
  // The elf is enabled here, together with the opening of the door, so he can't be taken through
  // the closed cage.
  Click({.event = "clk_cagedoor",
         .zz = zz,
         .sound = "level3/aud_touch_dogemblem_secondfloor_3",
         .opens = {shut, open},
         .changes = {.enabled = {elf}},
         .afar = {.gone = {"spr_secondfloor_3_cage_shut"}, .shown = {"spr_secondfloor_3_cage_open"}}});
  // This row has to stand before the press handler set below. There, take copies the handler that
  // the pick-up has given the elf, and the greeting then replaces it. The other way round, there
  // would be no pick-up to call at the end of the greeting.
  PickUp({.event = "get_elf_3",
          .zz = zz,
          .picture = elf,
          .gone = {"anm_secondfloor_3_elf", "anm_secondfloor_3_light"},
          .cools = true});
  GoneFromMap("get_elf_3", "spr_map_1_screen_4_secondfloor_3_elf");
  // He is greeted before he comes along.
  Object(elf).OnPress([=, this, take = Object(elf).GetHandlers().press] {
    ShowBbt("bbt_cage_elf_3");
    // The hug plays in place of the elf. Afterwards he is shown again before take() runs, because
    // the pick-up uses his own picture.
    Run(Hushed(PlayInstead({elf}, hug)), [=] {
      Hide({hug});
      Show({elf});
      take();
    });
  });
}

// ---- the bear: gold between its teeth, a door in its belly, and a drawer in its pedestal

void SecondFloor::Bear() {
  const std::string zz = "zz_statue_3";
  Glow({"spr_statue_3_light_add"}, 1, .6, .8);
  // Item and place are written out since neither has the trailing _2 of the event: use_tongs_3_2
  // goes with inv_tongs_3. The tongs stay with the player, and .brings leads on to the pick-up of
  // the emblem they have loosened.
  Use({.event = "use_tongs_3_2",
       .zz = zz,
       .item = "inv_tongs_3",
       .place = "obj_statue_3_use_tongs_3",
       .sound = "level3/aud_use_tongs_3_secondfloor_3",
       .show = PlayOnce("anm_statue_3_nippers"),
       .changes = {.enabled = {"spr_statue_3_spadesemblem"}},
       .keepsItem = true,
       .brings = "get_spadesemblem"});
  PickUp({.event = "get_spadesemblem", .zz = zz, .afar = {.gone = {"spr_secondfloor_3_statue_3_spade"}}});
}

void SecondFloor::BearsBelly() {
  const std::string zz = "zz_statue_3", belly = "spr_statue_3_close_door", inside = "obj_statue_3_open_2";
  Remark({.on = "obj_statue_3_use_statuepart", .show = Nudge(belly, -2)});
  // Builds the row of one part from its number. With "2" it gives the event use_statuepart_3_2,
  // the near picture spr_statue_3_close_door_part_2 and the far picture
  // spr_secondfloor_3_statue_3_part_2.
  const auto third = [](const std::string& number) {
    return UseRow{.event = "use_statuepart_3_" + number,
                  .sound = "level3/aud_use_statuepart_3_secondfloor_3",
                  .stays = {"spr_statue_3_close_door_part_" + number},
                  .afar = {.shown = {"spr_secondfloor_3_statue_3_part_" + number}}};
  };
  // The three parts share one place. Each row shows just its own part, while the opening of the
  // belly and the enabling of the emblem belong to the set as a whole.
  PartSet({.zz = zz,
           .place = "obj_statue_3_use_statuepart",
           .parts = {third("1"), third("2"), third("3")},
           .sound = "level3/aud_touch_statuepart_3_secondfloor_3",
           .opens = {belly, inside},
           .changes = {.enabled = {"spr_statue_3_sleepemblem_3_2"}},
           .afar = {.gone = {"spr_secondfloor_3_statue_3_cap_1_close"},
                    .shown = {"spr_secondfloor_3_statue_3_cap_1_open"}}});
  // One of the two events that the trunk in the storeroom lists in .needs before it takes the
  // sleep emblems.
  PickUp({.event = "get_sleepemblem_3_2", .zz = zz, .item = "inv_sleepemblem_3"});
}

void SecondFloor::BearsPedestal() {
  const std::string zz = "zz_statue_3", drawer = "spr_statue_3_close_cap", pulled = "obj_statue_3_open_1";
  Remark({.on = "obj_statue_3_use_statuedecoration",
          .sound = "level3/aud_touch_casket_statue",
          .show = Nudge(drawer, -2)});
  // The missing piece, spr_statue_3_close_cap_part, fades in on the closed drawer first. Then the
  // drawer gives way to its open picture and what lies in it can be taken.
  Use({.event = "use_statuedecoration",
       .zz = zz,
       .sound = "level3/aud_use_statuedecoration_secondfloor_3",
       .show = FadeIn({drawer + "_part"}),
       .opens = {drawer, pulled},
       .changes = {.enabled = {"spr_statue_3_modelelement_3_3"}},
       .afar = {.gone = {"spr_secondfloor_3_statue_3_cap_2_close"},
                .shown = {"spr_secondfloor_3_statue_3_cap_2_open"}}});
  PickUp({.event = "get_modelelement_3_3", .zz = zz});
  Fragment("get_collect_2_3_4", zz);
}

// ---- the oak door: all four suits bring down the plate over its keyhole

void SecondFloor::OakDoor() {
  const std::string zz = "zz_officedoor_3", plate = "spr_officedoor_3_plastine", door = "anm_officedoor_3_door";
  // Three moves of .6 seconds run side by side. The plate turns and travels from 80, 45 to 100,
  // 200, but stays opaque until .4 and fades in the last .2 seconds, so most of the fall is seen.
  const Action falls = Together({Move(plate, Prop::Angle, {{0, 0, 0}, {.6, 0, 1}}),
                                 Move(plate, Prop::Alpha, {{0, 0, 1}, {.4, 0, 1}, {.6, 0, 0}}),
                                 Move(plate, Prop::Position, {{0, 0, 80, 45}, {.6, 0, 100, 200}})});
  // The amulet appears, rests for .3 seconds, and then the plate falls. The fall leaves the plate
  // merely transparent, so .changes removes it as well, shows the door animation and enables the
  // place for the lockpick.
  Use({.event = "use_allsuitsamulet",
       .zz = zz,
       .sound = "level3/aud_use_allsuitsamulet_secondfloor_3",
       .show = InTurn({FadeIn({"obj_officedoor_3_allsuitsamulet"}), Wait(.3), falls}),
       .changes = {.gone = {"spr_officedoor_3_frame", plate},
                   .shown = {door},
                   .enabled = {"obj_officedoor_3_use_superlockpick"}},
       .afar = {.gone = {"spr_secondfloor_3_officedoor_3_look"}}});
  // Plays the door animation that the amulet's row has shown, which is why that event is needed
  // first.
  Use({.event = "use_superlockpick",
       .zz = zz,
       .needs = {"use_allsuitsamulet"},
       .sound = "level3/aud_use_superlockpick_secondfloor_3",
       .show = Play(door),
       .afar = {.shown = {"obj_secondfloor_3_officedoor_3_open"}, .enabled = {"grm_secondfloor_3_conferencehall"}}});
}

// ---- the swing doors: once everybody behind them sleeps, the way through is free

void SecondFloor::SwingDoors() {
  const std::string zz = "zz_hingeddoors";
  // Opening changes the ambience to the voices. Closing has to name the room's own ambience again,
  // or the murmur would go on outside the doors.
  subroom::Define(zz, {.open = [] { EnvPlay({VOICES}, .5); },
                       .close =
                           [this] {
                             EnvPlay({AMBIENCE}, .5);
                             Hear();
                           }});
  PickUp({.event = "get_keycard_3", .zz = zz});
  // The keycard must be taken before the gas can be used. This row shows nothing itself: the video
  // below waits for its event, swaps the doors, enables the central hall and moves the goal on.
  Use({.event = "use_projectilewithsleepinggas", .zz = zz, .needs = {"get_keycard_3"}});
  Video({.event = "vid_secondfloor_3_sleep",
         .needs = {"use_projectilewithsleepinggas"},
         .sound = "level3/aud_secondfloor_3_massivesleep",
         .voice = "level3/aud_secondfloor_3_massivesleep_voc",
         .music = "aud_danger_moment1_mus",
         .changes = {.gone = {"spr_secondfloor_3_hingeddoors_door_1"},
                     .shown = {"spr_secondfloor_3_hingeddoors_door_2"},
                     .enabled = {"grm_secondfloor_3_centralhall"}},
         .goal = {.done = "neutralize_villains", .next = "save_felicia"}});
}

}  // namespace level3
