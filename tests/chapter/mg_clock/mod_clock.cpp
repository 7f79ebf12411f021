// Three hands that a press turns by a quarter: all must point up, and then the chest below the clock is
// seen.
#include "game/levels/common/frames/puzzle_families.h"

namespace {

using namespace common_impl;
using engine::Object;
using engine::Prop;

class Clock : public TurnPuzzle {
 public:
  Clock()
      : TurnPuzzle({.room = "rm_hall", .closeUp = "zz_chest"},
                   {{.states = 4, .start = 1}, {.states = 4, .start = 2}, {.states = 4, .start = 3}}) {}

 private:
  static double Angle(int quarters) { return -quarters * 1.5708; }

  std::string Area(int hand) const override { return "spr_*_hand_" + std::to_string(hand); }
  Action Turn(int hand, int from, int /*to*/) const override {
    return Move(Own(Area(hand)), Prop::Angle, {{0, 0, Angle(from)}, {.3, 0, Angle(from + 1)}});
  }
  void Place(int hand, int quarters) const override { Object(Own(Area(hand))).SetAngle(Angle(quarters)); }
};
REGISTER_PUZZLE(Clock, "testchapter", "clock");

}  // namespace
