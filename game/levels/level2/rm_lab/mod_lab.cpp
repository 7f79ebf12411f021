// The laboratory: a glass cabinet, a box for keys and an air shaft, and in a glass ball our town.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"

namespace level2 {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

// The methods called from Story() declare rows that find each other by event name, and the class
// has no fields of its own. The work crosses into the gate chamber: the picture pieces 2_1 to 2_3
// found here complete the picture there, that gives the emblem which KeyBox() takes, and the
// prison symbol from the box opens the hatch back in the chamber.
class Lab : public StoryRoom {
 public:
  Lab()
      : StoryRoom({.ambience = "level2/aud_lab_env", .effects = {"anm_lab_lamp"}, .music = "aud_danger_moment3_mus"}) {}

  void Open() override;

 private:
  void Story() override;
  void GlassCabinet();
  void KeyBox();
  void AirShaft();
  void LookCloser() const;
};
REGISTER_MODULE(Lab, "assets/levels/level2/rm_lab/mod_lab", "rm_lab");

void Lab::Story() {
  GlassCabinet();
  KeyBox();
  AirShaft();
  Remark({.on = "obj_lab_clk_ball", .sound = "level2/aud_touch_ball_lab", .show = PlayAndHide("anm_lab_ball")});
  Collectible("get_collect_item_2_3");
}

void Lab::Open() {
  // Read before the base opens the room, so the answer tells of the state before this visit,
  // whatever the base call does to the event.
  const bool first = !IsEventDone("opn_lab");
  StoryRoom::Open();
  if (first) LookCloser();
}

// The player's eye goes to where the work lies, as far as the picture reaches on a wide screen, and back.
void Lab::LookCloser() const {
  PlayAudio(sfx, "level2/aud_zoom_in");
  PlayAudio(sfx, "level2/aud_zoom_out");
  ShowBbt("bbt_lab_zoom");
  // Both moves use these times: in from 0 to .4, still until .8 because two keys hold the same
  // values, and back by 1.2, so each leg takes .4. The last key equals the first, which leaves the
  // room unshifted and at scale 1.
  constexpr double there = .4, leaves = .8, back = 1.2;
  Run(Together(
      {Move(Name(), Prop::Position, {{0, 0, 0, 0}, {there, 0, -350, -100}, {leaves, 0, -350, -100}, {back, 0, 0, 0}}),
       Move(Name(), Prop::Scale, {{0, 0, 1}, {there, 0, 1.3}, {leaves, 0, 1.3}, {back, 0, 1}})}));
}

// ---- the glass cabinet: a round hole does no harm to the house's sleep

void Lab::GlassCabinet() {
  const std::string zz = "zz_uppercabinet", cut = "anm_uppercabinet_use_glasscutter",
                    rattle = "anm_uppercabinet_clk_door", pane = "spr_uppercabinet_glass_full",
                    ring = "obj_uppercabinet_glasscutter", cutPane = "spr_uppercabinet_glass_1";
  // Runs beside the cutting animation, not after it: 2.6 into it the full pane and the ring give
  // way to the pane with the hole.
  const Action discFalls = InTurn({Wait(2.6), Now({.hidden = {pane, ring}, .shown = {cutPane}})});
  PickUp({.event = "get_picturepiece_2_1", .zz = zz, .gone = {"spr_lab_uppercabinet_fragment_1"}});
  Remark({.on = "obj_uppercabinet_use_glasscutter",
          .sound = "level2/aud_touch_cabinet_lab",
          .show = Rattle({cut}, rattle)});
  // The cutter's depth is set first in the sequence, so it already holds when the animation
  // starts. The changes name pane, ring and cut pane again although discFalls swaps them, since
  // that swap is only part of the show and these lists are the lasting result.
  Use({.event = "use_glasscutter",
       .zz = zz,
       .sound = "level2/aud_use_glasscutter_lab",
       .show = InTurn({Do([=] { Object(cut).SetZ(5); }), Together({PlayOnce(cut), discFalls})}),
       .changes = {.gone = {pane, ring, rattle},
                   .shown = {cutPane, "spr_uppercabinet_door_after"},
                   .enabled = {"spr_uppercabinet_picturepiece_2_3"}},
       .afar = {.gone = {"spr_lab_uppercabinet_glass"}, .shown = {"spr_lab_uppercabinet_hole"}}});
  PickUp({.event = "get_picturepiece_2_3", .zz = zz, .gone = {"spr_lab_uppercabinet_fragment_2"}});
}

// ---- the box for keys, whose keyhole is only painted on

void Lab::KeyBox() {
  const std::string zz = "zz_keybox", lid = "obj_keybox_close", open = "obj_keybox_open";
  Glow({"spr_keybox_light_add"}, 1, .6, .8);
  PickUp({.event = "get_toolemblem", .zz = zz, .gone = {"spr_lab_keybox_amulet"}});
  // Lid and emblem get the same nudge at the same time, so the emblem seems fixed to the lid.
  Remark({.on = "obj_keybox_use_keykeeperemblem",
          .sound = "level2/aud_touch_keybox_lab",
          .show = Together({Nudge(lid, -1, .6, Prop::X), Nudge("spr_keybox_toolemblem", -1, .6, Prop::X)})});
  // The tool emblem sits on the lid, so it has to be taken before the lid may open; otherwise it
  // would be left hanging where the lid was.
  Use({.event = "use_keykeeperemblem",
       .zz = zz,
       .needs = {"get_toolemblem"},
       .sound = "level2/aud_use_keykeeperemblem_lab",
       .show = FadeIn({"spr_keybox_close_amulet"}),
       .opens = {lid, open},
       .changes = {.enabled = {"spr_keybox_prisonsymbol"}},
       .afar = {.shown = {"spr_lab_keybox_open"}}});
  PickUp({.event = "get_prisonsymbol", .zz = zz, .gone = {"spr_lab_keybox_emblem"}});
}

// ---- the air shaft: its flap is rusted shut, and behind it only the elf fits

void Lab::AirShaft() {
  // Each step enables the object of the next: the spray enables the lever, the lever the elf's
  // spot, the elf the picture piece. Renaming an object in one row means renaming it in the row
  // before.
  const std::string zz = "zz_ventilation", flap = "anm_ventilation_open", piece = "spr_ventilation_picturepiece_2_2";
  Use({.event = "use_antirust_2",
       .zz = zz,
       .sound = "level2/aud_use_antirust_2_lab",
       .show = PlayOnce("anm_ventilation_spray"),
       .changes = {.shown = {flap}, .enabled = {"obj_ventilation_clk_lever_2", "obj_ventilation_look_flap"}},
       .afar = {.gone = {"spr_lab_ventilation_rust"}}});
  Click({.event = "clk_lever_2",
         .zz = zz,
         .sound = "level2/aud_touch_antirust_2_lab",
         .show = PlayOnce(flap),
         .changes = {.gone = {"obj_ventilation_look_flap"},
                     .shown = {"spr_ventilation_door_open"},
                     .enabled = {"obj_ventilation_use_elf_2_3"}},
         .afar = {.gone = {"spr_lab_ventilation_close"},
                  .shown = {"spr_lab_ventilation_open", "spr_lab_ventilation_door_shadow"}}});
  // The item is spelled out because the event ends in 2_3 while the item is inv_elf_2.
  Use({.event = "use_elf_2_3",
       .zz = zz,
       .item = "inv_elf_2",
       .needs = {"clk_lever_2"},
       .sound = "level2/aud_use_elf_2_lab",
       .changes = {.shown = {piece + "_shadow"}, .enabled = {piece}},
       .errand = "vid_ventilation_elf"});
  PickUp({.event = "get_picturepiece_2_2", .zz = zz});
  Fragment("get_collect_2_2_8", zz);
}

}  // namespace level2
