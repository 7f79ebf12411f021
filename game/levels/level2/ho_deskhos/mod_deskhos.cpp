// The desk: a stencil with seven signs slides over it, drawn by hand or by two sliders. Where a sign comes to lie over
// its like on the desk, it lights up and can be taken. When all are matched, the design below them is free.
#include <algorithm>
#include <string>

#include "game/levels/common/frames/search_scene.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/port.h"

namespace level2 {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

namespace {

constexpr int SIGNS = 7;
constexpr double KNOB_TRAVEL = 278, STENCIL_TRAVEL = 800;  // either way
constexpr double FADE = 0.3;
constexpr const char* SLIDES = "level2/aud_mg_desk_move";

}  // namespace

// The knob is what is seen, the handle what is dragged. Both sliders and the stencil lead to
// Slide(), which keeps knob and stencil in step; LetGo() then brings the handles back onto the
// knobs.
class Desk : public SearchScene {
 public:
  Desk()
      : SearchScene({.room = "rm_room", .reward = "inv_design_2", .cools = true, .ambience = "level2/aud_room_env"}) {}

  void PreOpen() override;
  void Close() override;

 private:
  void Story() override;
  void Arrange() override;
  Object Handle(int number) const { return Own("obj_*_slider_" + std::to_string(number) + "_ball"); }
  Object Knob(int number) const { return Own("spr_*_slider_" + std::to_string(number) + "_ball"); }
  void Slider(int number);
  void Stencil();
  void Slide(int number, double knob);
  void LetGo();
  void LightMatches();
};
REGISTER_SEARCH(Desk, "level2", "deskhos");

void Desk::Story() {
  for (int number = 1; number <= SIGNS; ++number) {
    const std::string sign = "sign_" + std::to_string(number), lit = "spr_*_" + sign + "_clk";
    Task({.name = sign, .objects = {lit}, .hint = {{lit}, {"obj_*_" + sign + "_hint", "obj_*_" + sign + "_traf"}}});
  }
  Task({.name = "design_2"});
  Remark("spr_*_traf", "bbt_deskhos_traf");
  Slider(1);
  Slider(2);
  Stencil();
}

// A count stands in the panel in place of the words.
void Desk::PreOpen() {
  // The task panel isn't the scene's own, so whatever is changed here has to be put back in
  // Close().
  SearchScene::PreOpen();
  port::DragMode(false);
  Object("obj_int_taskpanel").SetAlpha(0);
  Object(Own("txt_*_taskpanel")).Attach("spr_int_taskpanel");
}

void Desk::Close() {
  SearchScene::Close();
  port::DragMode(true);
  Object("obj_int_taskpanel").SetAlpha(1);
  Object(Own("txt_*_taskpanel")).Attach(Root());
}

void Desk::Arrange() {
  for (int number = 1; number <= SIGNS; ++number) {
    const std::string sign = "sign_" + std::to_string(number);
    if (!IsFound(Own("spr_*_" + sign + "_clk"))) continue;
    Show({Own("spr_*_" + sign), Own("spr_*_" + sign + "_clk_add")});
    Delete({Own("obj_*_" + sign)});
  }
  const Object count(Own("txt_*_taskpanel"));
  // The design counts in Left() too. With three signs to go Left() is 4 and signs is 3; with the
  // design alone signs is 0, and after that -1. The last two both go on below, where Left() > 0
  // tells them apart.
  const int signs = Left() - 1;
  if (signs > 0) {
    count.SetText("str_deskhos_task", {std::to_string(signs)});
    return;
  }
  count.SetText("tsk_deskhos_task_get");
  const Object stencil(Own("obj_*_traf"));
  stencil.SetInput(false);
  interface::FadeVisible(stencil, false, FADE);
  Object(Own("spr_*_design_2")).SetInput(Left() > 0);
}

// ---- the first slider moves the stencil to the side, the second up and down

void Desk::Slider(int number) {
  const Object handle = Handle(number), knob = Knob(number);
  interface::Hover(handle);
  handle.OnPress([] { Answer("bbt_deskhos_knob"); });
  handle.OnDragStart([] { PlayAudio(sfx, SLIDES); });
  handle.OnDrag([=, this] {
    // Measured from the knob's parent, as the X set in Slide() is. For the second slider the
    // vertical distance becomes the knob's X.
    const engine::Vec way = engine::Pointer() - knob.Parent().FieldPosition();
    Slide(number, number == 1 ? way.x : way.y);
    LightMatches();
  });
  handle.OnDrop([this] { LetGo(); });
}

void Desk::Stencil() {
  const Object stencil(Own("spr_*_traf"));
  stencil.OnDragStart([] { PlayAudio(sfx, SLIDES); });
  stencil.OnDrag([=, this] {
    const engine::Vec place = stencil.Position();
    // The reverse of the sum in Slide(): a stencil at 400 gives a knob at 139, which puts the
    // stencil at 400 again. Beyond 800, Slide() clamps the knob and so draws the stencil back to
    // the edge.
    Slide(1, place.x * KNOB_TRAVEL / STENCIL_TRAVEL);
    Slide(2, place.y * KNOB_TRAVEL / STENCIL_TRAVEL);
    LightMatches();
  });
  stencil.OnDrop([this] { LetGo(); });
}

void Desk::Slide(int number, double knob) {
  knob = std::clamp(knob, -KNOB_TRAVEL, KNOB_TRAVEL);
  Knob(number).SetX(knob);
  const Object stencil(Own("spr_*_traf"));
  const double place = STENCIL_TRAVEL * knob / KNOB_TRAVEL;
  number == 1 ? stencil.SetX(place) : stencil.SetY(place);
}

void Desk::LetGo() {
  PlayAudio(sfx, "level2/aud_mg_desk_set");
  // A handle may have been drawn past the end of its slider, or left behind while the stencil
  // itself was dragged.
  for (const int number : {1, 2}) Handle(number).SetPosition(Knob(number).Position());
}

void Desk::LightMatches() {
  for (int number = 1; number <= SIGNS; ++number) {
    const std::string sign = "_*_sign_" + std::to_string(number);
    const Object lit(Own("spr" + sign + "_clk"));
    const bool fits = engine::Overlap(Own("spr" + sign), Own("obj" + sign));
    // Input() serves as the memory of the last answer: only a change gets through, so the sound
    // comes once for a match and not at every step of the drag. A lit sprite that no longer exists
    // is passed over.
    if (!lit || fits == lit.Input()) continue;
    lit.SetInput(fits).AnimateTo(Prop::Alpha, fits ? 1. : 0., FADE);
    if (fits) PlayAudio(sfx, "aud_guidance");
  }
}

}  // namespace level2
