/*
 * Describes a board of 36 cells to TurnPuzzle and draws its states. GOAL gives the number of
 * states and the target of each cell, Cell() turns a cell's number into the row and column used in
 * object names, and Turn() and Place() show the line that belongs to a state, with and without a
 * fade.
 */
#include "game/levels/level1/rm_hall/corridordoor_lock.h"

#include "game/shared/interface/motion.h"

namespace level1 {

using namespace common_impl;

namespace {

constexpr int ROW = 6;

// The line that each cell must show, 0 for none. Only the cells that want their second line have one.
constexpr int GOAL[] = {
    0, 0, 0, 0, 0, 0,  //
    1, 0, 1, 0, 1, 0,  //
    0, 2, 0, 2, 0, 1,  //
    1, 0, 2, 0, 2, 0,  //
    0, 1, 0, 1, 0, 1,  //
    0, 0, 2, 0, 0, 0,
};

// A cell with goal 2 gets three states (0, 1, 2), the others two (0, 1). Cells with goal 0 can
// thus be given a wrong line too.
std::vector<TurnBoard::Piece> Cells() {
  std::vector<TurnBoard::Piece> cells;
  for (const int line : GOAL) cells.push_back({.states = line == 2 ? 3 : 2, .target = line});
  return cells;
}

// "2_5" is the fifth cell of the second row.
std::string Cell(int cell) { return std::to_string((cell - 1) / ROW + 1) + "_" + std::to_string((cell - 1) % ROW + 1); }
Names Line(int cell, int line) {
  if (line == 0) return {};
  return {"obj_corridordoor_lines_" + Cell(cell) + "_" + std::to_string(line)};
}

}  // namespace

CorridorDoorLock::CorridorDoorLock()
    : TurnPuzzle({.place = "zz_corridordoor", .name = "breaking", .needs = {"use_screwdriver"}, .closes = true},
                 Cells()) {}

std::string CorridorDoorLock::Area(int cell) const { return "obj_corridordoor_square_" + Cell(cell); }

void CorridorDoorLock::Bind() {
  TurnPuzzle::Bind();
  // Cells count from 1, hence the <=.
  for (int cell = 1; cell <= board.Count(); ++cell) {
    interface::Hover(Area(cell), "spr_corridordoor_lines_" + Cell(cell) + "_add");
  }
}

Action CorridorDoorLock::Turn(int cell, int from, int to) const {
  return Together({Sound("level1/aud_mg_corridordoor_click"), FadeOut(Line(cell, from)), FadeIn(Line(cell, to))});
}

void CorridorDoorLock::Place(int cell, int line) const {
  // Both lines go first, since either may be showing from before.
  for (const int other : {1, 2}) Hide(Line(cell, other));
  Show(Line(cell, line));
}

Action CorridorDoorLock::Opens() {
  return InTurn({Sound("level1/aud_mg_corridordoor_win"), FadeIn({"spr_corridordoor_go"}), Wait(.6),
                 FadeIn({"spr_corridordoor_open_add"}, .5)});
}

}  // namespace level1
