// Behind the winter machine's door: a path has to be thawed through a field of ice.
#include "game/levels/common/frames/puzzle.h"
#include "game/levels/common/mod_common_impl/buttons.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/level1/mg_superpuzzle_1/symbol_path.h"

namespace level1 {

using namespace common_impl;
using engine::Create;
using engine::Kind;
using engine::Object;

namespace {

class SuperPuzzle1 : public PuzzleOf<SymbolPath> {
 public:
  SuperPuzzle1() : PuzzleOf({.room = "rm_office"}) {}

 private:
  void Bind() override;
  void Draw() override;
  void MakeCell(int cell);
  void Take(int cell);
  Action Opens() override;
  void Left() override;
};
REGISTER_PUZZLE(SuperPuzzle1, "level1", "superpuzzle_1");

// "2_5" is the fifth cell of the second row.
std::string Cell(int cell) {
  return std::to_string((cell - 1) / SymbolPath::COLUMNS + 1) + "_" +
         std::to_string((cell - 1) % SymbolPath::COLUMNS + 1);
}

void SuperPuzzle1::Bind() {
  for (int cell = 1; cell <= SymbolPath::CELLS; ++cell) {
    MakeCell(cell);
    OnPress("obj_*_element_" + Cell(cell), [=, this] { Take(cell); });
  }
  Glow({Own("spr_*_light_add_1"), Own("spr_*_light_add_2"), Own("spr_*_light_back")}, 1, .5, 1.2);
}

void SuperPuzzle1::MakeCell(int cell) {
  constexpr double left = 308, top = 270, size = 60;
  const std::string pictures = "assets/levels/level1/mg_superpuzzle_1/layers/";
  const std::string symbol = std::to_string(SymbolPath::SymbolOf(cell)), name = "spr_*_element_" + Cell(cell);
  const Object area = Create(Kind::Group, Own("obj_*_element_" + Cell(cell)), Own("obj_*_main"));
  area.SetHitArea({-25, -25, 50, 50});
  area.SetPosition({left + size * ((cell - 1) % SymbolPath::COLUMNS), top + size * ((cell - 1) / SymbolPath::COLUMNS)});
  const Object sign = Create(Kind::Picture, Own(name), area).SetPicture(pictures + "part" + symbol).SetInput(false);
  Create(Kind::Picture, Own(name + "_add"), sign).SetPicture(pictures + "add_part" + symbol).SetAdditive(true);
  Create(Kind::Picture, Own("spr_*_element_frame_" + Cell(cell) + "_add"), sign)
      .SetPicture(pictures + "add_frame")
      .SetAdditive(true);
}

void SuperPuzzle1::Draw() {
  Object(Own("anm_*_thaw")).SetFrame(0);
  Hide({Own("anm_*_stops")});
  for (int cell = 1; cell <= SymbolPath::CELLS; ++cell) {
    const bool open = board.IsOpen(cell), lit = board.IsTaken(cell) || cell == SymbolPath::GOAL;
    const std::string name = "spr_*_element_" + Cell(cell);
    Object(Own("obj_*_element_" + Cell(cell))).SetInput(open || board.IsTaken(cell));
    Object(Own(name)).SetAlpha(lit || board.IsSeen(cell) ? 1 : 0);
    Object(Own(name + "_add")).SetAlpha(lit ? 1 : 0);
    Object(Own("spr_*_element_frame_" + Cell(cell) + "_add")).SetAlpha(open ? 1 : 0);
  }
}

// The two sounds have each other's names: "win" buzzes at a wrong sign, and "wrong" is the door that opens.
void SuperPuzzle1::Take(int cell) {
  if (!board.IsOpen(cell)) return Answer("bbt_superpuzzle_1_path");
  const std::string reason = board.GoesOn() ? "bbt_superpuzzle_1_wrong" : "bbt_superpuzzle_1_end";
  if (!board.Take(cell)) {
    Say(reason);
    return Moved(Sound("level1/aud_mg_device_win"));
  }
  Moved(Sound(board.IsSolved() ? "level1/aud_mg_device_wrong" : "level1/aud_mg_device_click"));
}

// A scene follows at once, so in the story the whole interface makes way here already.
Action SuperPuzzle1::Opens() {
  const std::string stops = Own("anm_*_stops");
  const Action clear = Do([this] {
    if (!IsReplay()) InterfaceSetVisible(false);
  });
  return InTurn(
      {clear, Play(Own("anm_*_thaw")), Together({Sound("level1/aud_mg_device_stops"), FadeIn({stops}), Play(stops)})});
}

// Who comes back finds ice again on what isn't beside the path.
void SuperPuzzle1::Left() {
  if (board.IsSolved()) return;
  board.Forget();
  Draw();
}

}  // namespace
}  // namespace level1
