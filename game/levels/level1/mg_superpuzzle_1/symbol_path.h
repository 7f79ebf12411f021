// The rules of the winter machine's puzzle: signs lie under ice, and a path leads from the snowflake at the upper right
// to the drop at the lower left. Beside its end the ice thaws, and only the next sign of the row may follow. A wrong
// one freezes the whole path.
#pragma once

#include <set>
#include <vector>

namespace level1 {

class SymbolPath {
 public:
  // Cells are counted from 1, row by row.
  static constexpr int ROWS = 6, COLUMNS = 7, CELLS = ROWS * COLUMNS;
  static constexpr int START = COLUMNS, GOAL = CELLS - COLUMNS + 1;

  static int SymbolOf(int cell);
  bool IsTaken(int cell) const;
  // It can be taken next, rightly or wrongly.
  bool IsOpen(int cell) const;
  // Some ways end, with nothing but wrong signs around.
  bool GoesOn() const;
  // Its sign was beside the path at some time.
  bool IsSeen(int cell) const { return seen_.contains(cell); }

  // False when the sign is wrong.
  bool Take(int cell);
  // Only what lies beside the path's end is seen.
  void Forget();

  void Solve() { Restore({7, 14, 13, 20, 19, 18, 17, 24, 31, 38, 37, 36}); }

  const std::vector<int>& Saved() const { return path_; }
  void Restore(const std::vector<int>& path);
  bool IsSolved() const;

 private:
  bool Follows(int cell) const;
  void Look();

  std::vector<int> path_{START};
  std::set<int> seen_{START - 1, START + COLUMNS};
};

}  // namespace level1
