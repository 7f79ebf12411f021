/*
 * Slides a moon over a board of tiles and checks where it stops, which tiles it passes, when the
 * board is solved and which saves are taken. A slide is named by its direction, from 1 to
 * DIRECTIONS, and a save is read as a row of such slides.
 */
#include "game/levels/level3/mg_casemg/lit_tiles.h"

#include <gtest/gtest.h>

namespace level3 {
namespace {

TEST(LitTiles, StopTheMoonLikeEdgesAndCaps) {
  LitTiles board;
  for (int direction = 1; direction <= LitTiles::DIRECTIONS; ++direction) EXPECT_TRUE(board.CanSlide(direction));
  // Slide returns the tiles in the order the moon passes them; here both numbers fall by one each
  // step.
  EXPECT_EQ(board.Slide(6), (std::vector<Tile>{{4, 8}, {3, 7}, {2, 6}, {1, 5}}));
  EXPECT_FALSE(board.CanSlide(2)) << "a cap lies there";
  EXPECT_FALSE(board.CanSlide(3)) << "it came from there";
  EXPECT_TRUE(board.CanSlide(4));
}

TEST(LitTiles, AreAllLitByBothSolutions) {
  for (const std::vector<int>& end : {std::vector{1, 3}, {2, 6}}) {
    LitTiles board;
    // The fifteen slides that both solutions share; the last two differ. The board must not count
    // as solved before the seventeenth.
    std::vector<int> slides{6, 4, 3, 2, 1, 5, 6, 1, 3, 2, 6, 1, 2, 4, 3};
    slides.insert(slides.end(), end.begin(), end.end());
    for (const int direction : slides) {
      EXPECT_FALSE(board.IsSolved());
      board.Slide(direction);
    }
    EXPECT_TRUE(board.IsSolved());
  }
}

TEST(LitTiles, RestoreOnlyWhatCanBe) {
  LitTiles moved;
  moved.Slide(6);
  moved.Slide(4);
  LitTiles board;
  board.Restore(moved.Saved());
  EXPECT_EQ(board.Moon(), moved.Moon());
  // After 6 a cap blocks 2, and 7 and 0 are no directions. A refused save leaves the board as it
  // was, not at its start.
  for (const std::vector<int>& bad : {std::vector{6, 2}, {7}, {0}}) {
    board.Restore(bad);
    EXPECT_EQ(board.Saved(), moved.Saved());
  }
}

}  // namespace
}  // namespace level3
