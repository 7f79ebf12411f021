// The great machine is switched off by a picture of the sun, cut into 21 pieces.
#include "game/levels/common/frames/puzzle_families.h"
#include "game/levels/common/mod_common_impl/cold.h"
#include "game/levels/common/mod_common_impl/notes.h"

namespace level3 {

using namespace common_impl;
using engine::Object;

namespace {

class SwitchOff : public SwapPuzzle {
 public:
  SwitchOff()
      : SwapPuzzle({.room = "rm_centralhall"},
                   {{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21},
                    {10, 12, 17, 9, 11, 16, 20, 15, 6, 14, 18, 4, 19, 5, 13, 3, 7, 21, 8, 2, 1}},
                   {.choose = "level3/aud_mg_switch_click", .swap = "level3/aud_mg_switch_move"}) {}

 private:
  std::string Piece(int piece) const override { return "spr_*_part_" + std::to_string(piece); }
  std::string Area(int place) const override;
  void Mark(int piece, bool chosen) const override;
  void Bind() override;
  void Draw() override;
  Action Opens() override;
};
REGISTER_PUZZLE(SwitchOff, "level3", "switchoff");

// A board of five by five, without its corners.
std::string SwitchOff::Area(int place) const {
  const int corners = place <= 3 ? 1 : place <= 18 ? 2 : 3, cell = place + corners - 1;
  return "spr_*_clk_" + std::to_string(cell / 5 + 1) + "_" + std::to_string(cell % 5 + 1);
}

// The place shines, and the piece goes below the others.
void SwitchOff::Mark(int piece, bool chosen) const {
  const int place = board.PlaceOf(piece);
  Object(Own(Piece(piece))).SetZ(chosen ? -1 : 0);
  Object(Own(Area(place))).SetAlpha(place == board.Chosen() ? 1 : 0);
}

void SwitchOff::Bind() {
  SwapPuzzle::Bind();
  BindNote(Own("spr_*_goal"));
}

void SwitchOff::Draw() {
  SwapPuzzle::Draw();
  if (!board.IsSolved()) Hide({Own("obj_*_light")});
}

// The sun warms whoever has brought it back.
Action SwitchOff::Opens() {
  return InTurn(
      {Do(MaskWarm), Do(CloseNotes), Sound("level3/aud_mg_switch_win"), FadeIn({Own("obj_*_light")}), Wait(1)});
}

}  // namespace
}  // namespace level3
