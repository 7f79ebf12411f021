/*
 * Keeps the stones' cells and moves them over a fixed board written as text, where # is wall. A
 * push goes on cell by cell while IsFree() agrees, and the lock is solved when each stone lies on
 * a place that wants its sign. Saved states pass the same wall test before they replace the
 * stones.
 */
#include "game/levels/levelext/mg_lovelystash/sliding_stones.h"

#include <algorithm>
#include <string_view>

namespace levelext {

namespace {

using Cell = SlidingStones::Cell;

constexpr int COLUMNS = 7, ROWS = 7;
using Board = std::array<std::string_view, ROWS>;

// Where the stones begin, and which signs the places want.
constexpr Board START{
    "...3...",  //
    "#.5#1.#",  //
    "#.2#6.#",  //
    "##.4.##",  //
    "##...##",  //
    "###.###",  //
    "###.###",  //
};
constexpr Board WANTED{
    "......h",  //
    "#..#..#",  //
    "#..#..#",  //
    "##s.s##",  //
    "##f.f##",  //
    "###.###",  //
    "###h###",  //
};
constexpr std::string_view SIGNS = "hhffss";  // of the stones: heart, fish and sun

// Doesn't check its range, so IsCell() tests the bounds before it looks.
char On(const Board& board, Cell cell) { return board[cell.row][cell.column]; }

bool IsCell(Cell cell) {
  const bool inside = cell.column >= 0 && cell.column < COLUMNS && cell.row >= 0 && cell.row < ROWS;
  return inside && On(START, cell) != '#';
}

}  // namespace

SlidingStones::SlidingStones() {
  for (int row = 0; row < ROWS; ++row) {
    for (int column = 0; column < COLUMNS; ++column) {
      // Signs that are no stones fall outside 1 to 6: a dot gives -2 and a wall -13.
      const int stone = On(START, {column, row}) - '0';
      if (stone >= 1 && stone <= COUNT) stones_[stone - 1] = {column, row};
    }
  }
}

bool SlidingStones::IsFree(Cell cell) const { return IsCell(cell) && !std::ranges::count(stones_, cell); }

// A stone's own cell counts as taken, so an empty way stops at once and returns false.
bool SlidingStones::Push(int stone, Cell way) {
  Cell& cell = stones_[stone - 1];
  const Cell before = cell;
  while (IsFree(cell + way)) cell = cell + way;
  return cell != before;
}

bool SlidingStones::IsSolved() const {
  for (int stone = 1; stone <= COUNT; ++stone) {
    if (On(WANTED, Of(stone)) != SIGNS[stone - 1]) return false;
  }
  return true;
}

std::vector<int> SlidingStones::Saved() const {
  std::vector<int> saved;
  for (const Cell cell : stones_) saved.push_back(cell.row * COLUMNS + cell.column);
  return saved;
}

void SlidingStones::Restore(const std::vector<int>& saved) {
  if (saved.size() != COUNT) return;
  std::array<Cell, COUNT> stones;
  for (int stone = 0; stone < COUNT; ++stone) {
    // Undoes row * 7 + column: 24 is column 3, row 3. Negative numbers fail in IsCell().
    stones[stone] = {saved[stone] % COLUMNS, saved[stone] / COLUMNS};
    // Looks only at the stones before this one. The work is done on a copy, so a refused state
    // leaves the board as it was.
    const bool taken = std::count(stones.begin(), stones.begin() + stone, stones[stone]) > 0;
    if (!IsCell(stones[stone]) || taken) return;
  }
  stones_ = stones;
}

}  // namespace levelext
