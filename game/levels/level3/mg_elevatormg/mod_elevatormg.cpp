// The lift's wiring: discs with a piece of wire on each, in a chain that the current runs along. A second chain lies
// behind the first.
#include "game/levels/common/frames/puzzle_families.h"

namespace level3 {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

namespace {

constexpr double QUARTER = 1.578;  // as the wires are drawn
// Discs are numbered from 1 through both chains, so the second chain begins with disc 12 and ends
// with 23.
constexpr int FIRST_CHAIN = 11;    // discs; the others are the second

// A wire without bends has only two positions.
const std::vector<TurnBoard::Piece> DISCS = {
    {4, 1, 0}, {4, 1, 1}, {4, 3, 3}, {4, 0, 2}, {4, 0, 0}, {4, 0, 2},
    {4, 0, 1}, {2, 0, 1}, {4, 0, 3}, {4, 0, 0}, {2, 0, 1},

    {4, 1, 0}, {4, 0, 1}, {4, 3, 3}, {4, 0, 2}, {4, 0, 0}, {2, 0, 1},
    {4, 0, 1}, {2, 0, 1}, {4, 3, 3}, {4, 1, 0}, {2, 1, 1}, {2, 0, 1},
};

class Elevator : public TurnPuzzle {
 public:
  Elevator()
      : TurnPuzzle({.room = "rm_prisonwing",
                    .closeUp = "zz_elevator_3",
                    .effects = {"anm_*_back"},
                    .ambience = "level3/aud_mg_elevator_electricity_env"},
                   DISCS) {}

 private:
  // Of a disc in its chain: "1_clk_elem_4".
  static std::string InChain(int disc, const std::string& part) {
    // The names start again from 1 in each chain: disc 11 is "1_clk_elem_11", and disc 12 is
    // "2_clk_elem_1".
    const bool first = disc <= FIRST_CHAIN;
    return (first ? "1_" : "2_") + part + std::to_string(first ? disc : disc - FIRST_CHAIN);
  }
  std::string Area(int disc) const override { return "obj_*_mg_" + InChain(disc, "clk_elem_"); }
  std::string Wire(int disc) const { return Own("spr_*_mg_" + InChain(disc, "elem_")); }
  std::string Chain(int number) const { return Own("obj_*_mg_" + std::to_string(number)); }
  std::string Arrow() const { return Own("spr_*_mg_1_light_2"); }

  Action Turn(int disc, int from, int to) const override;
  void Place(int disc, int state) const override;
  void Draw() override;
  // The current comes as far as every disc before it is right.
  bool IsLive(int disc) const;
  void LightUp() const;
  Action NextChain() const;
  Action Opens() override;
};
REGISTER_PUZZLE(Elevator, "level3", "elevatormg");

// Each state turns a wire a quarter further to the negative side, so state 3 stands at -4.734. A
// straight wire is counted the other way round: state 0 is at -1.578 and state 1 at 0.
double AngleOf(int disc, int state) {
  const bool isStraight = DISCS[disc - 1].states == 2;
  return -QUARTER * (isStraight ? 1 - state : state);
}

void Elevator::Place(int disc, int state) const {
  Object(Wire(disc)).StopAnimation(Prop::Angle).SetAngle(AngleOf(disc, state));
}

Action Elevator::Turn(int disc, int from, int to) const {
  // Coming round from state 3 to 0, the wire would spin back through three quarters, from -4.734
  // to 0. It starts at 1.578 instead, which looks nearly the same, and makes a single quarter
  // turn.
  const bool isRound = DISCS[disc - 1].states == 4 && to == 0;
  const double begin = isRound ? QUARTER : AngleOf(disc, from);
  const Action turn =
      Together({Sound("level3/aud_mg_elevator_click"),
                Move(Wire(disc), Prop::Angle, {{0, engine::SlowStart, begin}, {.3, 0, AngleOf(disc, to)}})});
  // IsLive reads the board and not the argument, so the board must already hold the new state when
  // this is called.
  if (!IsLive(disc)) return turn;
  const Action live = InTurn({turn, Do([this] { LightUp(); }), Sound("level3/aud_mg_elevator_true")});
  // The first test matters: once the first chain is right it stays live, and without that test
  // every right turn in the second chain would bring on the change of chains again.
  return disc <= FIRST_CHAIN && IsLive(FIRST_CHAIN) ? InTurn({live, NextChain()}) : live;
}

void Elevator::Draw() {
  TurnPuzzle::Draw();
  LightUp();
  // Which chain is in front isn't stored but follows from the discs, so a restored board shows the
  // right one. Fades may still be running from NextChain, hence the stops. Only the visible chain
  // takes input.
  const bool first = !IsLive(FIRST_CHAIN);
  Object(Chain(1)).StopAnimation(Prop::Alpha).SetAlpha(first ? 1 : 0).SetInput(first);
  Object(Chain(2)).StopAnimation(Prop::Alpha).SetAlpha(first ? 0 : 1).SetInput(!first);
  Hide({Arrow()});
}

bool Elevator::IsLive(int disc) const {
  // Counts from the first disc of the same chain up to and including this one: for disc 14 it
  // checks 12, 13 and 14. The second chain doesn't ask about the first.
  for (int before = disc <= FIRST_CHAIN ? 1 : FIRST_CHAIN + 1; before <= disc; ++before) {
    if (board.StateOf(before) != DISCS[before - 1].target) return false;
  }
  return true;
}

void Elevator::LightUp() const {
  // Goes through all discs, because one turn can bring several to life: if 4 and 5 are right
  // already, setting 3 right lights all three, provided that 1 and 2 are right.
  for (int disc = 1; disc <= board.Count(); ++disc) {
    for (const char* light : {"_light_1", "_light_2", "_light_3"}) Object(Wire(disc) + light).SetAlpha(IsLive(disc));
  }
}

Action Elevator::NextChain() const {
  // The arrow is shown at once and has .6 seconds to be seen before the first chain fades. Draw
  // hides it again.
  return InTurn({Sound("level3/aud_mg_elevator_win1"), Do([this] { Show({Arrow()}); }), Wait(.6), FadeOut({Chain(1)}),
                 FadeIn({Chain(2)})});
}

Action Elevator::Opens() {
  return InTurn({Do([this] { Show({Arrow()}); }), Sound("level3/aud_mg_elevator_win2"), Wait(.6)});
}

}  // namespace
}  // namespace level3
