/*
 * Tells the shared turning puzzle how this lock looks and what it does: seven wheels of six
 * notches, a clicking turn, and a grill that slides off when it is solved. The base keeps the
 * notches; the methods here turn wheel and notch numbers into sprite names and angles.
 */
#include "game/levels/level3/rm_cell_3/bars_lock.h"

#include <numbers>

#include "game/interface/int_task/int_task.h"

namespace level3 {

using namespace common_impl;
using engine::Object;
using engine::Prop;

namespace {

constexpr int NOTCHES = 6;

// One notch is a sixth of a turn, and the sign is negative: notch 2 gives -2π/3.
double Angle(int notch) { return -2 * std::numbers::pi * notch / NOTCHES; }

std::vector<TurnBoard::Piece> Wheels() {
  std::vector<TurnBoard::Piece> wheels;
  for (const int start : {0, 1, 5, 2, 0, 4, 2}) wheels.push_back({.states = NOTCHES, .start = start});
  return wheels;
}

}  // namespace

BarsLock::BarsLock()
    : TurnPuzzle({.place = "zz_bars", .name = "prison", .needs = {"clk_mmg"}, .closes = true}, Wheels()) {}

std::string BarsLock::Area(int wheel) const { return "spr_bars_grill_part_" + std::to_string(wheel); }

Action BarsLock::Turn(int wheel, int from, int /*to*/) const {
  // The end angle is from + 1 and not the new notch. From notch 5 the wheel runs on to -2π, which
  // looks like notch 0, where an end of 0 would spin it back through five notches.
  return Together({Sound("level3/aud_mg_cell_coor_click"),
                   Move(Area(wheel), Prop::Angle, {{0, 0, Angle(from)}, {.3, 0, Angle(from + 1)}})});
}

void BarsLock::Place(int wheel, int notch) const {
  // A turn still under way would go on changing the angle, so it is stopped first.
  Object(Area(wheel)).StopAnimation(Prop::Angle).SetAngle(Angle(notch));
}

Action BarsLock::Opens() {
  return InTurn({Sound("level3/aud_mg_cell_coor_win"), Wait(.7),
                 Together({FadeOut({"obj_bars_mmg", "spr_bars_shadow"}),
                           Move("spr_bars_grill_front_1", Prop::X, {{0, 0, -69}, {.3, 0, -69}, {1, 0, -400}})})});
}

void BarsLock::Won() { interface::KeyTaskDone("get_out", "get_outprison"); }

}  // namespace level3
