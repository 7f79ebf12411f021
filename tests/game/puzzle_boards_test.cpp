// The rules that puzzles share, without anything to see.
#include "game/levels/common/frames/puzzle_boards.h"

#include <gtest/gtest.h>

#include <algorithm>

using namespace common_impl;
using Judged = CodeBoard::Judged;

namespace {

// Piece 1 has two states and starts one turn from its target, which is 0 by default. Piece 2 has
// three states and is right at 2.
TurnBoard Turning() { return TurnBoard({{.states = 2, .start = 1}, {.states = 3, .start = 0, .target = 2}}); }

// The man bag's lock: three pieces, and tracks between five places.
PlaceBoard Tracks() { return {{0, 3, 1, 0, 2}, {1, 2, 3, 0, 0}, {{1, 2}, {2, 3}, {1, 4}, {3, 4}, {4, 5}}}; }

// Gives what a board would save after taking a save. The board is a copy, so one board can be
// tried with many saves.
template <class Board>
Numbers After(Board board, const Numbers& saved) {
  board.Restore(saved);
  return board.Saved();
}

}  // namespace

TEST(TurnBoard, IsSolvedWhenEachPieceIsRight) {
  TurnBoard board = Turning();
  // Piece 1 goes from 1 to 0 and is right, but piece 2 is not. Three turns of piece 2 lead through
  // 1 and 2 back to 0, so the board is solved for a moment on the way; the check therefore looks
  // only at the turn of piece 1.
  for (const int piece : {1, 2, 2, 2}) {
    board.Turn(piece);
    EXPECT_FALSE(board.IsSolved() && piece == 1);
  }
  EXPECT_EQ(board.Saved(), (Numbers{0, 0}));
  board.Turn(2);
  EXPECT_FALSE(board.IsSolved());
  board.Turn(2);
  EXPECT_TRUE(board.IsSolved());
}

TEST(PlaceBoard, PiecesGoAlongLinksToFreePlaces) {
  PlaceBoard board = Tracks();
  // Place 2 is linked to 1 and 3, but piece 1 lies in 3, so only 1 is left.
  EXPECT_EQ(board.Ways(2), Numbers{1});
  EXPECT_EQ(board.Ways(3), Numbers{4});
  EXPECT_EQ(board.Ways(5), Numbers{4});
  EXPECT_EQ(board.Ways(1), Numbers{});  // nothing lies there
  EXPECT_EQ(board.Ways(0), Numbers{});
  // The moves go from place to place, not by piece. The first takes piece 2 from place 5 to 4, the
  // second on to 1; the last brings piece 1 from 4 to 1 and gives 1, 2, 3, 0, 0.
  for (const auto& [from, to] : {std::pair(5, 4), {4, 1}, {3, 4}, {2, 3}, {1, 2}, {4, 1}}) {
    EXPECT_FALSE(board.IsSolved());
    ASSERT_TRUE(std::ranges::count(board.Ways(from), to)) << from << " to " << to;
    board.Exchange(from, to);
  }
  EXPECT_TRUE(board.IsSolved());
}

TEST(PlaceBoard, AGridLinksNeighboursOnly) {
  // Places count from 1, row by row, four in a row. Place 5 begins the second row: 1 is above, 6
  // beside and 9 below it, while 4 ends the row before and is no neighbour.
  const PlaceBoard board({0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 2}, {1, 2}, PlaceBoard::Grid(4, 3));
  EXPECT_EQ(board.Ways(5), (Numbers{1, 6, 9}));
  EXPECT_EQ(board.Ways(12), (Numbers{8, 11}));
}

TEST(CodeBoard, JudgesEachPressOrTheWholeCode) {
  struct Case {
    Judged judged;
    Numbers presses;
    bool wrong, solved;
  };
  // The code is 5, 6, 6. Judged at once, a first press of 6 is wrong; judged when complete, 6, 5
  // is not yet wrong and becomes so only with the third press.
  for (const auto& [judged, presses, wrong, solved] :
       {Case{Judged::AtOnce, {5}, false, false}, Case{Judged::AtOnce, {6}, true, false},
        Case{Judged::AtOnce, {5, 6, 6}, false, true}, Case{Judged::WhenComplete, {6, 5}, false, false},
        Case{Judged::WhenComplete, {6, 5, 6}, true, false}, Case{Judged::WhenComplete, {5, 6, 6}, false, true}}) {
    CodeBoard board({5, 6, 6}, 9, judged);
    for (const int button : presses) board.Press(button);
    EXPECT_EQ(board.IsWrong(), wrong);
    EXPECT_EQ(board.IsSolved(), solved);
  }
}

// A damaged save gives the start, and so does one that no play leads to.
TEST(PuzzleBoards, TakeOnlyWhatCanBe) {
  EXPECT_EQ(After(Turning(), {0, 1}), (Numbers{0, 1}));
  // Too few numbers, a state 3 where the states are 0 to 2, a negative state, and one piece too
  // many.
  for (const Numbers& saved : {Numbers{}, {0}, {0, 3}, {-1, 0}, {0, 0, 0}})
    EXPECT_EQ(After(Turning(), saved), (Numbers{1, 0}));

  EXPECT_EQ(After(Tracks(), {3, 0, 1, 0, 2, 5}), (Numbers{3, 0, 1, 0, 2, 5}));
  // A save has the five places and one number more, which may be 5 but not 6, as there is no sixth
  // place. A missing number, a piece that lies twice and an unknown piece are refused as well.
  for (const Numbers& saved :
       {Numbers{}, {3, 0, 1, 0, 2}, {3, 0, 1, 0, 2, 6}, {3, 3, 1, 0, 2, 0}, {3, 0, 1, 0, 9, 0}}) {
    EXPECT_EQ(After(Tracks(), saved), Tracks().Saved());
  }

  const CodeBoard atOnce({5, 6}, 9, Judged::AtOnce), complete({5, 6}, 9, Judged::WhenComplete);
  // The same 9 is a fair beginning when the code is judged at its end, but cannot stand in a board
  // that judges at once.
  EXPECT_EQ(After(complete, {9}), Numbers{9});
  EXPECT_EQ(After(atOnce, {5, 6}), (Numbers{5, 6}));
  EXPECT_EQ(After(atOnce, {9}), Numbers{});
  // Buttons run from 1 to 9, so 10 and 0 are out. 9, 9 is complete and wrong, and 5, 6, 6 is
  // longer than the code of two.
  for (const Numbers& saved : {Numbers{10}, {0}, {9, 9}, {5, 6, 6}}) EXPECT_EQ(After(complete, saved), Numbers{});
}
