/*
 * Grows the path cell by cell: Take accepts a cell only if Follows finds it open and with the next
 * sign, and otherwise puts the whole object back to its start. Look adds the cells beside the
 * path's end to those seen, and Restore replays a saved path through the same checks.
 */
#include "game/levels/level1/mg_superpuzzle_1/symbol_path.h"

#include <algorithm>
#include <cstdlib>

namespace level1 {

namespace {

constexpr int SYMBOLS[] = {
    3, 2, 6, 5, 3, 1, 6,  //
    2, 4, 1, 3, 2, 4, 5,  //
    5, 2, 6, 1, 2, 3, 2,  //
    2, 4, 5, 4, 1, 5, 6,  //
    3, 6, 4, 2, 3, 4, 1,  //
    1, 2, 3, 4, 6, 2, 3,
};
// LENGTH counts START too, so a path is whole after 11 steps.
constexpr int LENGTH = 12, KINDS = 6;

bool AreBeside(int cell, int other) {
  const int down = std::abs((cell - 1) / SymbolPath::COLUMNS - (other - 1) / SymbolPath::COLUMNS);
  const int across = std::abs((cell - 1) % SymbolPath::COLUMNS - (other - 1) % SymbolPath::COLUMNS);
  // One step down or across, never both: cells 7 and 8 follow each other in number but lie six
  // columns apart.
  return down + across == 1;
}

}  // namespace

int SymbolPath::SymbolOf(int cell) { return SYMBOLS[cell - 1]; }

bool SymbolPath::IsTaken(int cell) const { return std::ranges::count(path_, cell) > 0; }

bool SymbolPath::IsOpen(int cell) const { return !IsSolved() && AreBeside(path_.back(), cell) && !IsTaken(cell); }

// The signs run from 6 down to 1, and then again.
bool SymbolPath::Follows(int cell) const {
  const int last = SymbolOf(path_.back());
  return IsOpen(cell) && SymbolOf(cell) == (last == 1 ? KINDS : last - 1);
}

bool SymbolPath::GoesOn() const {
  for (int cell = 1; cell <= CELLS; ++cell) {
    if (Follows(cell)) return true;
  }
  return false;
}

bool SymbolPath::Take(int cell) {
  if (!Follows(cell)) {
    *this = {};
    return false;
  }
  path_.push_back(cell);
  Look();
  return true;
}

void SymbolPath::Look() {
  for (int cell = 1; cell <= CELLS; ++cell) {
    if (IsOpen(cell)) seen_.insert(cell);
  }
}

void SymbolPath::Forget() {
  seen_.clear();
  Look();
}

void SymbolPath::Restore(const std::vector<int>& path) {
  if (path.empty() || path.front() != START) return;
  SymbolPath restored;
  for (size_t step = 1; step < path.size(); ++step) {
    // The range comes first, since by its row and column cell 0 would pass as a neighbour of cell
    // 1 and be looked up before the table's start.
    if (path[step] < 1 || path[step] > CELLS || !restored.IsOpen(path[step]) || !restored.Take(path[step])) return;
  }
  restored.Forget();
  *this = restored;
}

bool SymbolPath::IsSolved() const { return path_.size() == LENGTH; }

}  // namespace level1
