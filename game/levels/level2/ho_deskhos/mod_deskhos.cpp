// The desk: a stencil with seven signs slides over it, moved by two sliders. Where a sign comes to lie over its like on
// the desk, it lights up and can be taken. When all are matched, the design below them is free.
#include <algorithm>
#include <string>

#include "game/levels/common/frames/search_scene.h"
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

}  // namespace

class Desk : public SearchScene {
 public:
  Desk()
      : SearchScene({.room = "rm_room", .reward = "inv_design_2", .cools = true, .ambience = "level2/aud_room_env"}) {}

  void PreOpen() override;
  void Close() override;

 private:
  void Story() override;
  void Arrange() override;
  void Slider(int number);
  void Slide(int number, double knob);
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
}

// A count stands in the panel in place of the words.
void Desk::PreOpen() {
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
  const std::string name = "_*_slider_" + std::to_string(number) + "_ball";
  const Object handle(Own("obj" + name)), knob(Own("spr" + name));
  interface::Hover(handle);
  handle.OnDragStart([] { PlayAudio(sfx, "level2/aud_mg_desk_move"); });
  handle.OnDrag([=, this] {
    const engine::Vec way = engine::Pointer() - knob.Parent().FieldPosition();
    Slide(number, std::clamp(number == 1 ? way.x : way.y, -KNOB_TRAVEL, KNOB_TRAVEL));
    LightMatches();
  });
  handle.OnDrop([=] {
    PlayAudio(sfx, "level2/aud_mg_desk_set");
    handle.SetPosition(knob.Position());
  });
}

void Desk::Slide(int number, double knob) {
  Object(Own("spr_*_slider_" + std::to_string(number) + "_ball")).SetX(knob);
  const Object stencil(Own("spr_*_traf"));
  const double place = STENCIL_TRAVEL * knob / KNOB_TRAVEL;
  number == 1 ? stencil.SetX(place) : stencil.SetY(place);
}

void Desk::LightMatches() {
  for (int number = 1; number <= SIGNS; ++number) {
    const std::string sign = "_*_sign_" + std::to_string(number);
    const Object lit(Own("spr" + sign + "_clk"));
    const bool fits = engine::Overlap(Own("spr" + sign), Own("obj" + sign));
    if (!lit || fits == lit.Input()) continue;
    lit.SetInput(fits).AnimateTo(Prop::Alpha, fits ? 1. : 0., FADE);
    if (fits) PlayAudio(sfx, "aud_guidance");
  }
}

}  // namespace level2
