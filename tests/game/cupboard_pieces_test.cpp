// The wheel and the rail on the sliding door of the harbour store.
#include "game/levels/level2/rm_storeroom_2/cupboard_pieces.h"

#include <gtest/gtest.h>

#include <set>
#include <string>

namespace level2 {
namespace {

// l and r slide the rail, t and b turn the wheel.
bool Press(CupboardPieces& pieces, char button) {
  // Sliding can be refused, turning can't, so only a slide decides the result.
  if (button == 'l' || button == 'r') return pieces.Slide(button == 'l' ? -1 : 1);
  pieces.Turn(button == 't' ? 1 : -1);
  return true;
}

// Plays the buttons from the starting position. A refused press fails the test, so a slide that
// should be refused has to be tried on the result.
CupboardPieces After(const std::string& buttons) {
  CupboardPieces pieces;
  for (const char button : buttons) EXPECT_TRUE(Press(pieces, button)) << buttons;
  return pieces;
}

std::vector<int> Rail(const CupboardPieces& pieces) {
  return {pieces.OnPlace(1), pieces.OnPlace(2), pieces.OnPlace(3), pieces.OnPlace(4)};
}

TEST(CupboardPieces, PassBetweenWheelAndRail) {
  const CupboardPieces slid = After("l");
  EXPECT_EQ(Rail(slid), (std::vector{11, 1, 2, 4}));
  EXPECT_EQ(slid.InSlot(1), 2);
  const CupboardPieces turned = After("t");
  EXPECT_EQ(Rail(turned), (std::vector{11, 5, 2, 4}));
  EXPECT_EQ(turned.Turned(), 2);
  // One turn forward gives 2 and one back gives 8: the count goes round instead of falling below
  // 1.
  EXPECT_EQ(After("b").Turned(), 8);
}

TEST(CupboardPieces, CloseUpOverTheFreePlaceOnly) {
  CupboardPieces leftmost = After("ll");
  // Two slides to the left use up the free places there. The third must be refused and leave the
  // state as it was.
  EXPECT_FALSE(leftmost.Slide(-1));
  EXPECT_EQ(leftmost.Saved(), After("ll").Saved());
  EXPECT_FALSE(CupboardPieces().Slide(1));
  EXPECT_EQ(Rail(After("llbrbrr")), (std::vector{CupboardPieces::FREE, 11, 1, 3}));
}

// Nobody needs more than eleven moves, and there is no way with fewer.
TEST(CupboardPieces, AreSolvedInElevenMoves) {
  const std::string way = "llbrbrrtlll";
  // The state one move before the end isn't solved, so the last move is needed.
  EXPECT_FALSE(After(way.substr(0, way.size() - 1)).IsSolved());
  EXPECT_TRUE(After(way).IsSolved());

  // Searches in breadth: reached holds the states first met after so many moves. None may be
  // solved after 0 to 10 moves, which together with the way above makes eleven the least.
  std::set<std::vector<int>> seen;
  std::vector<CupboardPieces> reached(1);
  for (size_t move = 0; move < way.size(); ++move) {
    std::vector<CupboardPieces> next;
    for (const CupboardPieces& pieces : reached) {
      ASSERT_FALSE(pieces.IsSolved()) << move;
      for (const char button : {'l', 'r', 't', 'b'}) {
        CupboardPieces other = pieces;
        // The copy keeps the state whole for the other three buttons. A state met before is
        // dropped, or the number of states would grow about fourfold with each move.
        if (Press(other, button) && seen.insert(other.Saved()).second) next.push_back(other);
      }
    }
    reached = std::move(next);
  }
}

TEST(CupboardPieces, RestoreOnlyWhatCanBe) {
  CupboardPieces pieces;
  pieces.Restore(After("llbr").Saved());
  const std::vector<int> good = After("llbr").Saved();
  EXPECT_EQ(pieces.Saved(), good);
  for (const size_t place : {size_t(0), good.size() - 2, good.size() - 1}) {
    // Each of the three places gets each wrong value in turn. One that stands there already does
    // no damage and is passed over.
    for (const int wrong : {0, 2, 99}) {
      std::vector<int> bad = good;
      if (bad[place] == wrong) continue;
      bad[place] = wrong;
      pieces.Restore(bad);
      // A refused state leaves the last good one in place; it doesn't set the pieces back to the
      // beginning.
      EXPECT_EQ(pieces.Saved(), good) << place << " " << wrong;
    }
  }
  pieces.Solve();
  EXPECT_TRUE(pieces.IsSolved());
}

}  // namespace
}  // namespace level2
