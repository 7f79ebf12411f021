// The police station: nobody is in, but the three parts of the van's lock are, and a dispenser that still gives hot
// water to whoever brings some.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/level1/rm_policestation/firstaidkit_lock.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_subroom/mod_subroom.h"

namespace level1 {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

constexpr const char* BUBBLE = "level1/aud_bubble_policestation";
constexpr const char* DRIP = "level1/aud_drip_policestation";
// DROP is built from BUBBLES, so BUBBLES has to stay first in this declaration.
const std::string BUBBLES = "anm_policestation_waterdispenser_water", DROP = BUBBLES + "_drop";

// The storeroom, the first-aid kit and the window each give one part of the lock. The storeroom
// also yields the tap for the dispenser and the scarf for the window, so the subrooms depend on
// each other through events and items, not calls. Beside these steps, Water() keeps a cycle of
// sound and animation going.
class PoliceStation : public StoryRoom {
 public:
  PoliceStation()
      : StoryRoom({.ambience = "level1/aud_policestation_env",
                   .effects = {"spr_waterdispenser_light_add", "spr_waterdispenser_lamp_add", "spr_firstaidkit_light",
                               "anm_policestation_storeroom_open", "anm_policestation_waterdispenser_water",
                               "anm_firstaidkit_dust", "anm_window_back", "spr_storeroom_light",
                               "spr_storeroom_light_2", "spr_window_shine"},
                   .music = "aud_adventure1_mus"}) {}

  void PreOpen() override;
  void Close() override;

 private:
  void Story() override;
  void Storeroom();
  void FirstAidKit();
  void Window();
  void WaterDispenser();

  void LockPart(const std::string& number, const std::string& zz, Names gone);
  void Water() const;

  FirstAidKitLock firstAidKitLock_;
};
REGISTER_MODULE(PoliceStation, "assets/levels/level1/rm_policestation/mod_policestation", "rm_policestation");

// The glow of spr_storeroom_light_2 is not started with the others: that light comes on when the
// storeroom door opens, and Storeroom() starts it there.
void PoliceStation::Story() {
  Storeroom();
  FirstAidKit();
  Window();
  WaterDispenser();
  WarmCloth("get_mask_2");
  Glow({"spr_waterdispenser_light_add", "spr_firstaidkit_light", "spr_window_shine"}, 1, .5, 1.6);
  Glow({"spr_waterdispenser_lamp_add"}, 1, 0, 1.6);
  Glow({"spr_storeroom_light"}, .8, .5, 1.6);
}

void PoliceStation::PreOpen() {
  StoryRoom::PreOpen();
  // Both animations and their timers go back to zero before Water() is called. A timer still
  // running or a drop still playing from the last visit would make Water() return at once, and the
  // dispenser would stay silent.
  for (const Object water : {BUBBLES, DROP}) water.Stop().SetFrame(0).StartTimer(0);
  Water();
}

void PoliceStation::Close() {
  StoryRoom::Close();
  StopAudio(BUBBLE, .2);
  StopAudio(DRIP, .2);
}

// The three parts are one item, which counts them.
void PoliceStation::LockPart(const std::string& number, const std::string& zz, Names gone) {
  // For example, "2" with zz_firstaidkit gives the event get_lockpart_2 and a flying picture
  // inv_lockpart_2 from that subroom's inv folder, while the item remains inv_lockpart_1.
  PickUp({.event = "get_lockpart_" + number,
          .zz = zz,
          .item = "inv_lockpart_1",
          .flies = "assets/levels/level1/rm_policestation/" + zz + "/inv/inv_lockpart_" + number,
          .gone = std::move(gone)});
}

// ---- the storeroom: something lies before its door, and more behind it

void PoliceStation::Storeroom() {
  const std::string zz = "zz_storeroom";
  LockPart("1", zz, {"spr_storeroom_lockpart_1_add", "spr_policestation_storeroom_amulet"});
  PickUp({.event = "get_tap", .zz = zz, .gone = {"spr_policestation_storeroom_tap"}});
  Remark({.on = "obj_storeroom_use_storeroomkey",
          .sound = "level1/aud_touch_door_policestation",
          .show = Nudge("spr_storeroom_door", -1, .4, Prop::X)});
  Use({.event = "use_storeroomkey",
       .zz = zz,
       .sound = "level1/aud_use_storeroomkey_policestation",
       .stays = {"spr_storeroom_door_key_1"},
       .changes = {.enabled = {"obj_storeroom_clk_storeroomkey"}},
       .afar = {.shown = {"spr_policestation_storeroom_key"}}});

  // Two separate steps, so that the click below can run them in turn: the key and the light change
  // before the door is swapped, and the rat comes last.
  const Action turn = Change({"spr_storeroom_door_key_1", "spr_storeroom_light"},
                             {"spr_storeroom_door_key_2", "spr_storeroom_light_2"});
  const Action open = Change({"spr_storeroom_door"}, {"spr_storeroom_door_open"});
  // The door swap appears in .show and again in .changes, which describes the state that lasts.
  // The click also frees the package and the scarf behind the door.
  Click({.event = "clk_storagedoor",
         .zz = zz,
         .area = "obj_storeroom_clk_storeroomkey",
         .sound = "level1/aud_touch_storeroomkey_policestation",
         .show = InTurn({turn, open, PlayOnce("anm_storeroom_rat")}),
         .changes = {.gone = {"spr_storeroom_door", "spr_storeroom_light"},
                     .shown = {"spr_storeroom_door_open"},
                     .enabled = {"spr_storeroom_package", "spr_storeroom_scarf"},
                     .also =
                         [] {
                           // The second light has to be made visible and set glowing here, because
                           // Story() starts a glow for the first one alone.
                           Object("spr_storeroom_light_2").SetVisible(true);
                           Glow({"spr_storeroom_light_2"}, .8, .5, 1.6);
                         }},
         .afar = {.shown = {"anm_policestation_storeroom_open"}}});
  PickUp({.event = "get_package", .zz = zz, .gone = {"spr_policestation_storeroom_rope"}});
  PickUp({.event = "get_scarf", .zz = zz, .gone = {"spr_policestation_storeroom_raq"}});
}

// ---- the first-aid kit: two emblems complete its lock, and something has slipped behind it

void PoliceStation::FirstAidKit() {
  const std::string zz = "zz_firstaidkit";
  Use({.event = "use_ruler",
       .zz = zz,
       .sound = "level1/aud_use_ruler_policestation",
       .show = InTurn({Do([] {
                         // The part is moved and hidden in the same step, so the ruler's animation
                         // plays without it. Afterwards the sprite is shown at its new position,
                         // and .brings leads on to get_lockpart_2.
                         Object("spr_firstaidkit_lockpart_2").SetPosition({108, 260});
                         Hide({"spr_firstaidkit_lockpart_2", "spr_firstaidkit_lockpart_2_shadow",
                               "spr_firstaidkit_lockpart_2_over", "gfx_firstaidkit_lockpart_2"});
                       }),
                       PlayOnce("anm_firstaidkit_use_ruller"), Now({.shown = {"spr_firstaidkit_lockpart_2"}})}),
       .brings = "get_lockpart_2"});
  LockPart("2", zz, {"spr_firstaidkit_lockpart_2_over", "spr_policestation_firstaidkit_amulet"});

  for (const std::string number : {"1", "2"}) {
    // Both emblems go to one place, so it is named outright, while levers and cells are numbered:
    // emblem 2 leaves spr_firstaidkit_lever_2 and removes spr_firstaidkit_cell_2. The lock needs
    // both events.
    Use({.event = "use_pharmacyemblem_" + number,
         .zz = zz,
         .place = "obj_firstaidkit_use_pharmacyemblem",
         .sound = "level1/aud_use_pharmacyemblem_policestation",
         .stays = {"spr_firstaidkit_lever_" + number},
         .changes = {.gone = {"spr_firstaidkit_cell_" + number}},
         .afar = {.shown = {"spr_policestation_firstaidkit_lever_" + number}}});
  }
  firstAidKitLock_.Init(Name());
  // Makes the same door swap as FirstAidKitLock::Opens() and lets the ammonium be taken.
  Other("win_firstaidkit", zz,
        {.gone = {"obj_firstaidkit_mmg", "spr_firstaidkit_door"},
         .shown = {"spr_firstaidkit_open"},
         .enabled = {"spr_firstaidkit_ammonium"}},
        {.shown = {"spr_policestation_firstaidkit_open"}});
  PickUp({.event = "get_ammonium", .zz = zz, .gone = {"spr_policestation_firstaidkit_amoniac"}});
}

// ---- the window: frozen shut, but for a pane that only the elf fits through

void PoliceStation::Window() {
  const std::string zz = "zz_window";
  // The elf has to go before the ram, because this step enables the place where the ram is used.
  // The item is inv_elf_1, as in the office, though the event ends in _3.
  Use({.event = "use_elf_1_3",
       .zz = zz,
       .item = "inv_elf_1",
       .place = "obj_window_use_elf_1",
       .sound = "level1/aud_use_elf_1_policestation",
       .show = Now({.hidden = {"gfx_window_lockpart_3"}}),  // he carries it off
       .changes = {.shown = {"obj_window_glass"}, .enabled = {"obj_window_use_batteringram", "spr_window_lockpart_3"}},
       .errand = "vid_window_elf",
       .brings = "get_lockpart_3",
       .cools = true});
  LockPart("3", zz, {"spr_policestation_window_amulet"});
  Use({.event = "use_batteringram",
       .zz = zz,
       .sound = "level1/aud_use_batteringram_policestation",
       .show = PlayInstead({"spr_window_glass_full"}, "anm_window_use_ram"),
       .changes = {.gone = {"obj_window_ram"},
                   .shown = {"obj_window_broken"},
                   .enabled = {"spr_window_pepperspray", "obj_window_use_scarf"}},
       .afar = {.gone = {"spr_policestation_window_glass"}, .shown = {"spr_policestation_window_glass_broken"}}});
  PickUp({.event = "get_pepperspray", .zz = zz, .gone = {"spr_policestation_window_spray"}, .cools = true});
  // The scarf comes from the storeroom, and the glass has to be broken first. The name in .brings
  // is that of the pickup declared just below, so the two must agree.
  Use({.event = "use_scarf",
       .zz = zz,
       .needs = {"use_batteringram"},
       .sound = "level1/aud_use_scarf_policestation",
       .show = PlayOnce({"spr_window_fragment_3"}, "anm_window_use_scarf"),
       .changes = {.enabled = {"spr_window_scarfwithshard"}},
       .afar = {.gone = {"spr_policestation_window_glass_part"}},
       .brings = "get_scarfwithshard"});
  PickUp({.event = "get_scarfwithshard", .zz = zz});
  Fragment("get_collect_2_1_3", zz);
}

// ---- the water dispenser: it heats, but it has neither water nor tap

void PoliceStation::WaterDispenser() {
  const std::string zz = "zz_waterdispenser";
  // The room's bubbles and drop are shown from now on, but their cycle is not started here: that
  // happens when the subroom closes, through Define() at the end.
  Use({.event = "use_bucketwithwater",
       .zz = zz,
       .sound = "level1/aud_use_bucketwithwater_policestation",
       .show = Play("anm_waterdispenser_use_bucket"),
       .changes = {.played = {"anm_waterdispenser_use_bucket"}, .enabled = {"obj_waterdispenser_use_tap"}},
       .afar = {.shown = {BUBBLES, DROP}}});
  // Each step enables the place of the next, which fixes the order: bucket, tap, mug, and then a
  // click on the tap.
  Use({.event = "use_tap",
       .zz = zz,
       .inside = {"use_bucketwithwater"},
       .sound = "level1/aud_use_tap_policestation",
       .stays = {"spr_waterdispenser_tap"},
       .changes = {.enabled = {"obj_waterdispenser_use_mug"}},
       .afar = {.shown = {"spr_policestation_tap"}}});
  Use({.event = "use_mug",
       .zz = zz,
       .needs = {"use_tap"},
       .sound = "level1/aud_use_mug_policestation",
       .stays = {"spr_waterdispenser_mugofhotwater"},
       .changes = {.enabled = {"obj_waterdispenser_clk_tap"}}});
  // The mug and the tap give way to the animation and come back after it. One list makes sure that
  // what was hidden is shown again.
  const Names hidden = {"spr_waterdispenser_mugofhotwater", "spr_waterdispenser_tap"};
  Click({.event = "clk_tap",
         .zz = zz,
         .sound = "level1/aud_touch_mug_policestation",
         .show = InTurn({PlayInstead(hidden, "anm_waterdispenser_clk_tap"), Now({.shown = hidden})}),
         .changes = {.gone = {"anm_waterdispenser_clk_tap"},
                     .shown = {"spr_waterdispenser_mug_water"},
                     .enabled = {"spr_waterdispenser_mugofhotwater"}}});
  PickUp({.event = "get_mugofhotwater", .zz = zz});
  // Closing the subroom starts the cycle once the bucket has been used. Before that, or with a
  // cycle already running, Water() returns at once.
  subroom::Define(zz, {.close = [this] { Water(); }});
}

// Bubbles rise in the tank, then a drop falls into the tray, and so on as long as the room is open. The drop counts the
// time itself: with reduced effects the bubbles stand still, but are heard.
void PoliceStation::Water() const {
  const Object bubbles(BUBBLES), drop(DROP);
  // A running timer or a falling drop means that a cycle is already under way; a second one beside
  // it would double the sounds.
  if (!IsEventDone("use_bucketwithwater") || drop.TimerSeconds() > 0 || drop.Playing()) return;
  PlayAudio(sfx, BUBBLE);
  bubbles.Play();
  drop.StartTimer(bubbles.Length(), [=, this] {
    PlayAudio(sfx, DRIP);
    // The cycle renews itself when the drop's animation ends. The timer has run out by then, and
    // the drop must no longer count as playing, or the guard above would end the cycle.
    drop.Play("DoAnim", [this] { Water(); });
  });
}

}  // namespace level1
