/*
 * Plays the sliding puzzle through its board class alone, without a scene. A push sends a stone on
 * until something stops it, and Push tells whether the stone moved at all. The tests follow one
 * full solution, try pushes that are blocked, and feed broken saves to Restore. Saved and Restore
 * are checked as a pair, since the board has to come back the same from any step of the solution.
 */
#include "game/levels/levelext/mg_lovelystash/sliding_stones.h"

#include <gtest/gtest.h>

namespace levelext {
namespace {

using Cell = SlidingStones::Cell;
constexpr Cell LEFT = SlidingStones::LEFT, RIGHT = SlidingStones::RIGHT, UP = SlidingStones::UP,
               DOWN = SlidingStones::DOWN;

TEST(SlidingStones, FourteenPushesBringEachToItsSign) {
  struct Push {
    int stone;
    Cell way, arrives;
  };
  // Cells are column and row, with row 0 at the top. The order matters, as stones stop one
  // another: stone 3 slides right to {4, 0} because stone 1 already lies at {5, 0}, and then stone
  // 1 goes on to {6, 0}.
  const Push pushes[] = {
      {1, RIGHT, {5, 1}}, {1, UP, {5, 0}},    {2, DOWN, {2, 4}}, {3, RIGHT, {4, 0}}, {1, RIGHT, {6, 0}},
      {4, LEFT, {2, 3}},  {6, RIGHT, {5, 2}}, {3, DOWN, {4, 4}}, {2, RIGHT, {3, 4}}, {2, DOWN, {3, 6}},
      {4, DOWN, {2, 4}},  {5, DOWN, {2, 3}},  {6, LEFT, {4, 2}}, {6, DOWN, {4, 3}},
  };
  SlidingStones board;
  for (const Push& push : pushes) {
    // Checked before each push, so that the fourteenth and no earlier one solves the board.
    EXPECT_FALSE(board.IsSolved());
    EXPECT_TRUE(board.Push(push.stone, push.way));
    ASSERT_EQ(board.Of(push.stone), push.arrives);
    SlidingStones restored;
    restored.Restore(board.Saved());
    EXPECT_EQ(restored.Saved(), board.Saved());
  }
  EXPECT_TRUE(board.IsSolved());

  // Either stone with a sign will do, but not one with another.
  std::vector<int> stones = board.Saved();
  // The first two stones share a sign and may change places. The first and the third do not, so
  // the next exchange undoes the solution.
  std::swap(stones[0], stones[1]);
  board.Restore(stones);
  EXPECT_TRUE(board.IsSolved());
  std::swap(stones[0], stones[2]);
  board.Restore(stones);
  EXPECT_FALSE(board.IsSolved());
}

TEST(SlidingStones, StopAtWallsBlocksAndOtherStones) {
  SlidingStones board;
  EXPECT_FALSE(board.Push(1, LEFT));
  EXPECT_FALSE(board.Push(4, UP));
  // Has to come before the last push: stone 3 lies in the top row, and stone 5 now stands in its
  // way at {2, 0}.
  EXPECT_TRUE(board.Push(5, UP));
  EXPECT_EQ(board.Of(5), (Cell{2, 0}));
  EXPECT_FALSE(board.Push(3, LEFT));
}

TEST(SlidingStones, KeepTheirPlacesWhenTheSaveIsDamaged) {
  SlidingStones board;
  const std::vector<int> start = board.Saved();
  // Restore takes a save as a whole or not at all. Refused are lists that are too short, one that
  // has 5 twice, and three whose last number alone is wrong.
  const std::vector<int> damaged[] = {
      {}, {1, 2, 3}, {0, 1, 2, 4, 5, 5}, {0, 1, 2, 4, 5, 7}, {0, 1, 2, 4, 5, 49}, {0, 1, 2, 4, 5, -1}};
  for (const std::vector<int>& saved : damaged) {
    board.Restore(saved);
    EXPECT_EQ(board.Saved(), start);
  }
}

}  // namespace
}  // namespace levelext
