// The lock of the suitcase: a board of glass tiles, and a moon that lights them.
#include "game/interface/int_effects/int_effects.h"
#include "game/levels/common/frames/puzzle.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/level3/mg_casemg/lit_tiles.h"
#include "game/shared/mod_common/mode.h"

namespace level3 {

using namespace common_impl;
using engine::Object;
using engine::Prop;
using engine::Vec;

namespace {

constexpr double STEP = .2, LIGHTING = .15;  // seconds from tile to tile

class Suitcase : public PuzzleOf<LitTiles> {
 public:
  Suitcase() : PuzzleOf({.room = "rm_storeroom_3", .closeUp = "zz_case"}) {}

 private:
  std::string Glass(Tile tile) const {
    return Own("obj_*_comb_" + std::to_string(tile.row) + "_" + std::to_string(tile.column));
  }
  Object Arrow(int direction) const { return Own("spr_*_arrow_" + std::to_string(direction)); }
  std::string Moon() const { return Own("spr_*_chip"); }

  void Bind() override;
  void Draw() override;
  void SlideTo(Tile tile);
  void Entered(bool /*first*/) override { TellIfLost(); }
  bool IsLost() const;
  void TellIfLost() const;
  Action Slides(const std::vector<Tile>& way) const;
  Action Opens() override {
    return InTurn({Together({Sound("level3/aud_mg_suitcase_win"), FadeOut({Moon()})}),
                   Sound("level3/aud_mg_suitcase_snore"), Play(Own("anm_*_snore"))});
  }
};
REGISTER_PUZZLE(Suitcase, "level3", "casemg");

void Suitcase::Bind() {
  // Every tile gets its handler once, and Draw decides which of them take input. SlideTo relies on
  // this: it must be given a tile next to the moon.
  for (const Tile tile : LitTiles::TILES) OnPress(Glass(tile), [=, this] { SlideTo(tile); });
}

void Suitcase::Draw() {
  for (const Tile tile : LitTiles::TILES) {
    // The glass under the moon stays dark while the moon stands on it. On a solved board the moon
    // fades away, so that tile has to shine too.
    const bool isSeen = board.IsLit(tile) && (tile != board.Moon() || board.IsSolved());
    Object(Glass(tile)).SetAlpha(isSeen ? 1 : 0).SetInput(false);
  }
  // A slide may still be moving the moon, and would carry it off again if it weren't stopped.
  Object(Moon()).StopAnimation(Prop::Position).SetPosition(Object(Glass(board.Moon())).Position());
  if (!board.IsSolved()) Show({Moon()});

  // On the tiles that it can go to, as the arrow's picture wants it.
  constexpr struct {
    Vec offset;
    // In radians. From one direction to the next the picture turns by about 1.05, a sixth of a
    // circle, so the 3.14 of the fourth is the same half turn as -3.14 and follows on from -2.07.
    double angle;
  } arrows[LitTiles::DIRECTIONS] = {{{-8, 1}, 0},    {{-8, -8}, -1.04}, {{-1, -8}, -2.07},
                                    {{5, -6}, 3.14}, {{5, 2}, 2.12},    {{-2, 6}, 1.11}};
  for (int direction = 1; direction <= LitTiles::DIRECTIONS; ++direction) {
    Arrow(direction).SetAlpha(board.CanSlide(direction) ? 1 : 0);
    if (!board.CanSlide(direction)) continue;
    const Object next(Glass(LitTiles::Next(board.Moon(), direction)));
    // All tiles were shut to input above, so only those that the moon can go to are open now.
    next.SetInput(true);
    const auto& [offset, angle] = arrows[direction - 1];
    Arrow(direction).SetPosition(next.Position() + offset).SetAngle(angle);
  }
}

void Suitcase::SlideTo(Tile tile) {
  // Must be asked before the slide, which changes the board at once.
  const bool known = IsLost();
  int way = 0;
  for (int direction = 1; direction <= LitTiles::DIRECTIONS; ++direction) {
    Arrow(direction).SetAlpha(0);
    // The tile pressed is only the first on the way, so it gives the direction: with the moon on
    // {4, 8}, {4, 10} means 2. The slide then runs on as far as it can.
    if (LitTiles::Next(board.Moon(), direction) == tile) way = direction;
  }
  Moved(InTurn({Slides(board.Slide(way)), Do([=, this] {
                  // Runs when the moon has arrived. The player is told once, when the game becomes
                  // lost, and once more when no slide is left.
                  if (!known || board.IsStuck()) TellIfLost();
                })}));
}

// A single order of slides lights all tiles, and only the reset button leads back to it: nobody should play on in vain.
// Who wants no hints learns it when the moon is stuck.
bool Suitcase::IsLost() const {
  // A solved board is never lost, since both questions allow for it.
  return common::HelpOn(&common::GamemodeCustom::hint) ? !board.CanBeSolved() : board.IsStuck();
}

void Suitcase::TellIfLost() const {
  if (!IsLost()) return;
  Answer("bbt_casemg_lost");
  interface::ShowHoHint({"obj_int_button_reset_impl"});
}

Action Suitcase::Slides(const std::vector<Tile>& way) const {
  // The first tile is the one the moon leaves, so four tiles make three steps, and the moon
  // travels for .6 seconds.
  const double steps = double(way.size()) - 1;
  const Vec from = Object(Glass(way.front())).Position(), to = Object(Glass(way.back())).Position();
  std::vector<Action> seen{Sound("level3/aud_mg_suitcase_click"),
                           Move(Moon(), Prop::Position, {{0, 0, from.x, from.y}, {steps * STEP, 0, to.x, to.y}})};
  // Lights the tiles that the moon leaves behind, from the first on: with three steps the waits
  // are .15, .3 and .45 seconds. The last tile is left out, because the moon comes to rest on it.
  for (int left = 1; left <= steps; ++left) {
    seen.push_back(
        InTurn({Wait(left * LIGHTING), Sound("level3/aud_mg_suitcase_move"), Now({.shown = {Glass(way[left - 1])}})}));
  }
  return Together(seen);
}

}  // namespace
}  // namespace level3
