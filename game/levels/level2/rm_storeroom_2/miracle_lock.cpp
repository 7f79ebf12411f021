#include "game/levels/level2/rm_storeroom_2/miracle_lock.h"

namespace level2 {

using namespace common_impl;
using engine::Object;
using engine::Prop;

namespace {

constexpr int DIGITS = 10;
// A reel's digits in its window and, hidden, above it.
constexpr double ABOVE = -44, STEP = 22;

std::string Digit(int reel, int digit) {
  return "spr_slidingdoorcabinet_mmg_2_" + std::to_string(reel) + "_" + std::to_string((digit + DIGITS) % DIGITS);
}

}  // namespace

MiracleLock::MiracleLock()
    : TurnPuzzle({.place = "zz_slidingdoorcabinet",
                  .name = "miracle",
                  .group = "obj_slidingdoorcabinet_safe_close",
                  .needs = {"use_pencil"}},
                 {{.states = DIGITS, .start = 1, .target = 3},
                  {.states = DIGITS, .start = 3, .target = 0},
                  {.states = DIGITS, .start = 7, .target = 8},
                  {.states = DIGITS, .start = 4, .target = 1}}) {}

std::string MiracleLock::Area(int reel) const {
  return "obj_slidingdoorcabinet_mmg_2_" + std::to_string(reel) + "_reel";
}

// All that are seen move down by one, and the next comes in from above.
Action MiracleLock::Turn(int reel, int from, int /*to*/) const {
  std::vector<Action> seen = {Sound("level2/aud_mg_safe_wheel")};
  for (int row = 0; row < 4; ++row) {
    const double y = ABOVE + row * STEP;
    seen.push_back(Move(Digit(reel, from + 1 - row), Prop::Y, {{0, 0, y}, {.3, 0, y + STEP}}));
  }
  return Together(seen);
}

void MiracleLock::Place(int reel, int digit) const {
  for (int other = 0; other < DIGITS; ++other) Object(Digit(reel, other)).StopAnimation(Prop::Y).SetY(ABOVE);
  for (int row = 1; row < 4; ++row) Object(Digit(reel, digit + 1 - row)).SetY(ABOVE + row * STEP);
}

Action MiracleLock::Opens() {
  return InTurn({Wait(.5), Now({.hidden = {"obj_slidingdoorcabinet_safe_close"}}), Sound("level2/aud_mg_safe_open"),
                 Play("anm_slidingdoorcabinet_open_safe")});
}

}  // namespace level2
