/*
 * Keeps the state of the board and carries out its moves. The lit tiles are stored in the order in
 * which they were reached, so the last one is also where the moon stands, and the list must never
 * be empty. The directions are stored beside them and are enough to rebuild the board: Restore
 * plays them again from the start, and Solve does the same with a ready list.
 */
#include "game/levels/level3/mg_casemg/lit_tiles.h"

#include <algorithm>

namespace level3 {

const std::array<Tile, 34> LitTiles::TILES = {{
    {1, 5}, {1, 9}, {1, 11},                                      //
    {2, 4}, {2, 6}, {2, 8},  {2, 10},                             //
    {3, 3}, {3, 5}, {3, 7},  {3, 9},  {3, 11}, {3, 13},           //
    {4, 2}, {4, 4}, {4, 6},  {4, 8},  {4, 10}, {4, 12}, {4, 14},  //
    {5, 3}, {5, 5}, {5, 7},  {5, 9},  {5, 11},                    //
    {6, 4}, {6, 6}, {6, 8},  {6, 10}, {6, 12},                    //
    {7, 5}, {7, 7}, {7, 9},  {7, 11},
}};

void LitTiles::Begin() {
  lit_ = {{4, 8}};
  slides_.clear();
}

bool LitTiles::IsLit(Tile tile) const { return std::ranges::find(lit_, tile) != lit_.end(); }

// Directions count from 1 to 6, and others would read outside the table. The result may lie off
// the board: from {4, 8}, direction 2 gives {4, 10}, but from {1, 5} direction 1 gives {0, 6},
// which is no tile.
Tile LitTiles::Next(Tile tile, int direction) {
  constexpr Tile steps[DIRECTIONS] = {{-1, 1}, {0, 2}, {1, 1}, {1, -1}, {0, -2}, {-1, -1}};
  const Tile step = steps[direction - 1];
  return {tile.row + step.row, tile.column + step.column};
}

bool LitTiles::CanSlide(int direction) const {
  const Tile next = Next(Moon(), direction);
  return std::ranges::find(TILES, next) != TILES.end() && !IsLit(next);
}

// Call it only when CanSlide agrees: a blocked slide lights nothing but is still recorded, and
// Restore would refuse that record. From {4, 8}, direction 6 lights {3, 7}, {2, 6} and {1, 5}, and
// returns four tiles.
std::vector<Tile> LitTiles::Slide(int direction) {
  std::vector<Tile> way{Moon()};
  while (CanSlide(direction)) {
    lit_.push_back(Next(Moon(), direction));
    way.push_back(Moon());
  }
  slides_.push_back(direction);
  return way;
}

void LitTiles::Restore(const std::vector<int>& slides) {
  // Played on a fresh board, so that a bad list leaves the present one as it was. The range is
  // checked first, because CanSlide looks the direction up in a table.
  LitTiles board;
  for (const int direction : slides) {
    if (direction < 1 || direction > DIRECTIONS || !board.CanSlide(direction)) return;
    board.Slide(direction);
  }
  *this = board;
}

bool LitTiles::IsStuck() const {
  for (int direction = 1; direction <= DIRECTIONS; ++direction) {
    if (CanSlide(direction)) return false;
  }
  return !IsSolved();
}

// Tries every order of slides on copies. It comes to an end because each slide lights at least one
// more of the 34 tiles.
bool LitTiles::CanBeSolved() const {
  if (IsSolved()) return true;
  for (int direction = 1; direction <= DIRECTIONS; ++direction) {
    if (!CanSlide(direction)) continue;
    LitTiles next = *this;
    next.Slide(direction);
    if (next.CanBeSolved()) return true;
  }
  return false;
}

void LitTiles::Solve() { Restore({6, 4, 3, 2, 1, 5, 6, 1, 3, 2, 6, 1, 2, 4, 3, 1, 3}); }

}  // namespace level3
