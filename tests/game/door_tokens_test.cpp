/*
 * Plays the token puzzle on the bare board, without starting the game. A known solution, a push of
 * a whole row and a long run of scrambled moves each drive Move(), and the results are read back
 * through Of(), Ahead() and Saved(). Passing Saved() through Restore() on a second board ties the
 * rules of moving to what a saved game accepts.
 */
#include "game/levels/level2/mg_doormg/door_tokens.h"

#include <gtest/gtest.h>

namespace level2 {
namespace {

using Cell = DoorTokens::Cell;

TEST(DoorTokens, NineMovesLeadToTheGoal) {
  struct Move {
    Cell way;
    int cells;
    Cell arrives;
  };
  const Move moves[] = {
      {DoorTokens::LEFT, 1, {4, 1}}, {DoorTokens::DOWN, 1, {4, 2}}, {DoorTokens::LEFT, 1, {3, 2}},
      {DoorTokens::UP, 1, {3, 1}},   {DoorTokens::LEFT, 1, {2, 1}}, {DoorTokens::DOWN, 2, {2, 3}},
      {DoorTokens::LEFT, 1, {1, 3}}, {DoorTokens::DOWN, 1, {1, 4}}, {DoorTokens::RIGHT, 1, {2, 4}},
  };
  DoorTokens board;
  for (const Move& move : moves) {
    // Asked before each move, so the board may not count as solved one step early.
    EXPECT_FALSE(board.IsSolved());
    board.Move(move.way, move.cells);
    // The next move starts from this cell, so a wrong arrival ends the test at once.
    ASSERT_EQ(board.Of(DoorTokens::MOVABLE), move.arrives);
    DoorTokens restored;
    restored.Restore(board.Saved());
    EXPECT_EQ(restored.Saved(), board.Saved());
  }
  EXPECT_TRUE(board.IsSolved());
}

TEST(DoorTokens, TheWholeRowGoesAsFarAsItsFirstOneCan) {
  DoorTokens board;
  EXPECT_EQ(board.Ahead(DoorTokens::LEFT).cells, 2);
  for (const Cell way : {DoorTokens::RIGHT, DoorTokens::UP, DoorTokens::DOWN}) EXPECT_EQ(board.Ahead(way).cells, 0);
  board.Move({}, 0);
  // Five cells are asked for, but Ahead() has just told of two, and the move must stop there.
  board.Move(DoorTokens::LEFT, 5);
  EXPECT_EQ(board.Of(2), (Cell{1, 1}));
  EXPECT_EQ(board.Of(7), (Cell{3, 1}));
  board.Move({}, 0);  // pressed, but not drawn
  EXPECT_EQ(board.Of(7), (Cell{3, 1}));
}

// Whatever is done, no two tokens come to one cell, nor any beside the board: such a board wouldn't be restored.
TEST(DoorTokens, StayOnTheBoard) {
  DoorTokens board;
  unsigned chance = 1;
  const Cell ways[] = {DoorTokens::LEFT, DoorTokens::RIGHT, DoorTokens::UP, DoorTokens::DOWN};
  for (int move = 0; move < 20000; ++move) {
    // Unsigned numbers wrap around, so the fixed start gives the same moves in each run. Bits 16
    // and 17 choose the way, bits 20 and 21 a length of 1 to 4: the first number, 1103527590,
    // gives UP by 1.
    chance = chance * 1103515245 + 12345;
    board.Move(ways[chance >> 16 & 3], 1 + (chance >> 20 & 3));
    DoorTokens restored;
    restored.Restore(board.Saved());
    ASSERT_EQ(restored.Saved(), board.Saved());
  }
}

}  // namespace
}  // namespace level2
