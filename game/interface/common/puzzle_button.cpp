/*
 * Gives a button its press handler and its highlight under the pointer, and slides the two buttons
 * between x = -110 and 0 in 0.6 seconds.
 */
#include "game/interface/common/puzzle_button.h"

#include "game/interface/int_dialog/int_dialog.h"
#include "game/shared/interface/motion.h"

namespace interface {

namespace {

constexpr double OUTSIDE = -110, MOVE_ANIM_TIME = 0.6;

}  // namespace

void PuzzleButton::Init() {
  const engine::Object body("obj_" + Name() + "_impl");
  body.OnPress(press_);
  Hover(body, "spr_" + Name() + "_focus");
}

void PuzzleButtonsShow(bool on) {
  for (const std::string name : {"int_button_info", "int_button_reset"}) {
    const Panel panel{.body = "obj_" + name + "_impl",
                      .moved = name + "_impl",
                      .property = engine::Prop::X,
                      .closed = OUTSIDE,
                      .open = 0,
                      .seconds = MOVE_ANIM_TIME};
    on ? panel.Show() : panel.Hide();
  }
  // Only on the way out; bringing the buttons in leaves an open dialog alone.
  if (!on) DialogHide();
}

}  // namespace interface
