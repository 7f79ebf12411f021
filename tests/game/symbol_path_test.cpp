// The path through the winter machine's ice.
#include "game/levels/level1/mg_superpuzzle_1/symbol_path.h"

#include <gtest/gtest.h>

namespace level1 {
namespace {

// Rows, columns and cells count from 1, so At(1, 7) is cell 7 and the next row goes on after
// COLUMNS.
constexpr int At(int row, int column) { return (row - 1) * SymbolPath::COLUMNS + column; }

// The only way from the start to the goal.
const std::vector<int> WAY{At(1, 7), At(2, 7), At(2, 6), At(3, 6), At(3, 5), At(3, 4),
                           At(3, 3), At(4, 3), At(5, 3), At(6, 3), At(6, 2), At(6, 1)};

// The path with the first steps cells of WAY taken, the start among them: After(1) is a path that
// has not moved yet. More steps than WAY has cells are not allowed.
SymbolPath After(size_t steps) {
  SymbolPath path;
  path.Restore({WAY.begin(), WAY.begin() + steps});
  return path;
}

std::vector<int> Open(const SymbolPath& path) {
  std::vector<int> open;
  for (int cell = 1; cell <= SymbolPath::CELLS; ++cell) {
    if (path.IsOpen(cell)) open.push_back(cell);
  }
  return open;
}

TEST(SymbolPath, LeadsToTheGoal) {
  SymbolPath path;
  // Begins at 1, because a new path already stands on WAY[0].
  for (size_t step = 1; step < WAY.size(); ++step) {
    EXPECT_FALSE(path.IsSolved());
    ASSERT_TRUE(path.IsOpen(WAY[step]));
    ASSERT_TRUE(path.Take(WAY[step]));
  }
  EXPECT_TRUE(path.IsSolved());

  SymbolPath skipped;
  skipped.Solve();
  EXPECT_TRUE(skipped.IsSolved());
}

TEST(SymbolPath, IsOpenOnlyBesideItsEnd) {
  EXPECT_EQ(Open(After(1)), (std::vector{At(1, 6), At(2, 7)}));
  // The end is now (2, 7). Its neighbour (1, 7) is already part of the path and so is not open
  // again.
  EXPECT_EQ(Open(After(2)), (std::vector{At(2, 6), At(3, 7)}));
  EXPECT_EQ(Open(After(6)), (std::vector{At(2, 4), At(3, 3), At(4, 4)}));
}

TEST(SymbolPath, FreezesAtAWrongSign) {
  SymbolPath path = After(5);
  EXPECT_TRUE(path.GoesOn());
  ASSERT_TRUE(path.Take(At(4, 5)));  // right, but it leads nowhere
  EXPECT_FALSE(path.GoesOn());
  for (const int cell : Open(path)) {
    // A copy for each cell, as one wrong step throws the path back to its start and the next cell
    // has to be tried from the frozen path.
    SymbolPath lost = path;
    EXPECT_FALSE(lost.Take(cell));
    EXPECT_EQ(lost.Saved(), SymbolPath().Saved());
    EXPECT_FALSE(lost.IsSeen(cell));
  }
}

TEST(SymbolPath, RestoresOnlyWhatCanBe) {
  // Refused are an empty path, one that does not begin at the start, one that turns to (1, 6), one
  // that jumps to a cell not beside its end, and one with a number off the way. The cell (1, 6) is
  // open to a player at the start, but a save may not hold it.
  const std::vector<int> bad[] = {{}, {At(2, 7)}, {At(1, 7), At(1, 6)}, {At(1, 7), At(2, 6)}, {At(1, 7), 99}};
  for (const auto& saved : bad) {
    // Three steps long, so that a refused save can be told from one that set the path back to its
    // start.
    SymbolPath path = After(3);
    path.Restore(saved);
    EXPECT_EQ(path.Saved(), After(3).Saved());
  }
}

}  // namespace
}  // namespace level1
