/*
 * Shows the stroke on the panel and passes presses on to it. A press on the unit opens the panel,
 * Draw sets lines, chip and ways from the board, and Press takes the chip to a lamp that CanReach
 * allows. Each press that counts ends in Moved, with one animation for a new line and another for
 * a line drawn twice.
 */
#include "game/levels/level1/rm_embankment/controlunit_lock.h"

#include "game/shared/mod_common/cursors.h"

namespace level1 {

using namespace common;
using namespace common_impl;
using engine::Object;

namespace {

constexpr const char *CHIP = "obj_controlunit_mmg_chip", *PANEL = "obj_controlunit_mmg";

std::string Light(int lamp) { return "spr_controlunit_mmg_lamp_" + std::to_string(lamp); }
std::string Area(int lamp) { return "obj_controlunit_mmg_" + std::to_string(lamp) + "_clk"; }
// The pictures are named with the smaller lamp first, so a step from 7 to 2 also finds
// spr_controlunit_line_2_7.
std::string Name(ControlUnitLines::Line line) {
  const auto [from, to] = std::minmax(line.from, line.to);
  return "spr_controlunit_line_" + std::to_string(from) + "_" + std::to_string(to);
}

}  // namespace

ControlUnitLock::ControlUnitLock()
    : PuzzleOf({.place = "zz_controlunit",
                .name = "controlunit",
                .needs = {"get_boathook", "use_mugofhotwater"},
                .closes = true}) {}

void ControlUnitLock::Bind() {
  // Lamp 1 is left out, since CanReach never allows it.
  for (int lamp = 2; lamp <= ControlUnitLines::LAMPS; ++lamp) OnPress(Area(lamp), [=, this] { Press(lamp); });
  const Object unit("obj_controlunit_clk_mmg");
  unit.OnPress([this] {
    // IsOpen answers with this, so it is set before GetReady is called.
    open_ = true;
    GetReady();
  });
  HandCursor(unit);
  OnPress("obj_controlunit_clk_mmg_close", [this] { Leave(); });
}

void ControlUnitLock::Left() {
  open_ = false;
  Object(PANEL).SetInput(false);
  FadeOut({PANEL})({});
}

void ControlUnitLock::Draw() {
  for (const auto& line : ControlUnitLines::Lines()) Object(Name(line)).SetAlpha(board.IsDrawn(line) ? 1 : 0);
  Object(CHIP).SetPosition(Object(Light(board.Lamp())).Position());
  ShowWays();
}

void ControlUnitLock::ShowWays() const {
  for (int lamp = 1; lamp <= ControlUnitLines::LAMPS; ++lamp) {
    const bool near = board.CanReach(lamp);
    Object(Light(lamp)).SetAlpha(near ? 1 : 0);
    Object(Area(lamp)).SetInput(near);
  }
}

void ControlUnitLock::Press(int lamp) {
  // Draw doesn't check that a line joins the two lamps, so it has to be done here.
  if (!board.CanReach(lamp)) return;
  // Kept because Draw changes the last lamp, while the name of the new line needs the old one.
  const int before = board.Lamp();
  const engine::Vec from = Object(Light(before)).Position(), to = Object(Light(lamp)).Position();
  const Action slides = Together({Sound("level1/aud_mg_controlunit_move"),
                                  Move(CHIP, engine::Prop::Position, {{0, 0, from.x, from.y}, {.3, 0, to.x, to.y}})});
  // By now the board is back at lamp 1, though the chip still slides to the pressed lamp first.
  if (!board.Draw(lamp)) return Moved(InTurn({slides, Restarts()}));
  ShowWays();
  Moved(InTurn({slides, Sound("level1/aud_mg_controlunit_light"), FadeIn({Name({before, lamp})})}));
}

Action ControlUnitLock::Restarts() { return Sound("level1/aud_mg_controlunit_wrong"); }

Action ControlUnitLock::Opens() {
  // The needle swings a little too far, to 2.1, and settles at 1.8.
  const Action swings = Move("spr_controlunit_needle", engine::Prop::Angle, {{0, 0, 0}, {.5, 3, 2.1}, {.7, 3, 1.8}});
  return InTurn({Sound("level1/aud_mg_controlunit_win"), Wait(.5), Change({PANEL}, {"spr_controlunit_drawn"}),
                 Together({FadeIn({"spr_controlunit_go"}), swings})});
}

}  // namespace level1
