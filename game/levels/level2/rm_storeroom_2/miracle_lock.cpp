#include "game/levels/level2/rm_storeroom_2/miracle_lock.h"

namespace level2 {

using namespace common_impl;
using engine::Object;
using engine::Prop;

namespace {

constexpr int DIGITS = 10;
// A reel's digits in its window and, hidden, above it.
constexpr double ABOVE = -44, STEP = 22;

std::string Reel(int reel) { return "obj_slidingdoorcabinet_mmg_2_" + std::to_string(reel); }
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

std::string MiracleLock::Area(int reel) const { return Reel(reel) + "_reel"; }

// The digit that is pressed comes to the middle: the lower one by turning back.
void MiracleLock::Bind() {
  TurnPuzzle::Bind();
  for (int reel = 1; reel <= board.Count(); ++reel) {
    OnPress(Reel(reel) + "_back", [=, this] { TurnBack(reel); });
  }
}

void MiracleLock::TurnBack(int reel) {
  const int from = board.StateOf(reel);
  for (int turn = 1; turn < DIGITS; ++turn) board.Turn(reel);  // all the way round, unseen
  Moved(Turn(reel, from, board.StateOf(reel)));
}

// All that are seen move by one, and the next comes in from above, or from below.
Action MiracleLock::Turn(int reel, int from, int to) const {
  const bool on = to == (from + 1) % DIGITS;
  std::vector<Action> seen = {Sound("level2/aud_mg_safe_wheel")};
  for (int row = on ? 0 : 1; row < (on ? 4 : 5); ++row) {
    const double y = ABOVE + row * STEP;
    seen.push_back(Move(Digit(reel, from + 1 - row), Prop::Y, {{0, 0, y}, {.3, 0, on ? y + STEP : y - STEP}}));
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
