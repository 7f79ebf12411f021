// The hospital's entrance: its rules, and the whole puzzle played by presses.
#include "game/levels/level1/mg_entrance/entrance_discs.h"
#include "game/shared/mod_common/rooms.h"
#include "tests/game/game_test.h"

namespace level1 {
namespace {

// D3 turns disc 3, A2 swaps by arrow 2.
const char* const SOLUTION =
    "A2 D3 D3 D4 A3 D4 D3 D3 D3 A4 D3 D3 D5 A4 D5 A1 D1 A1 D3 D3 A4 D5 D3 A3 D4 A2 D3 D3 D3 A4 D1 A1 D3 D3 D3 A3 A2 D2 "
    "A2 D2 A2 D3 D3 A2 D3 D1 A1 D1 D1 A1 D1 A1 A4 D5 D5 D5 A4 D5 D5 A4 D5 A4 D3 A2 D2 A2 D2 D2 A2 D2 A2 A3 D4 A3 D4 D4 "
    "D4 A3 ";

struct Move {
  bool turns;
  int number;
};
// Each move takes three characters, a letter, one digit and a space: "D3 " becomes {true, 3}. The
// space after the last move is needed too, or the step of three would jump over the end of the
// string.
std::vector<Move> Moves() {
  std::vector<Move> moves;
  for (const char* move = SOLUTION; *move; move += 3) moves.push_back({move[0] == 'D', move[1] - '0'});
  return moves;
}

TEST(EntranceDiscs, AreSolvedByTheLastMove) {
  EntranceDiscs discs;
  for (const auto& [turns, number] : Moves()) {
    EXPECT_FALSE(discs.IsSolved());
    // A swap is played only at an arrow that is lit; one that isn't would make the rest of the
    // solution meaningless.
    if (!turns) {
      ASSERT_TRUE(discs.IsLit(number));
    }
    turns ? discs.Turn(number) : discs.Swap(number);
  }
  EXPECT_TRUE(discs.IsSolved());
  EXPECT_EQ(discs.Turns(1), 2);
  EXPECT_EQ(discs.Turns(4), 3);
}

TEST(EntranceDiscs, RestoreOnlyWhatCanBe) {
  EntranceDiscs moved;
  moved.Swap(2);
  moved.Turn(3);
  const auto saved = moved.Saved();
  EntranceDiscs discs;
  discs.Restore(saved);
  EXPECT_EQ(discs.Saved(), saved);
  EXPECT_TRUE(discs.IsLit(1));
  EXPECT_FALSE(discs.IsLit(2));

  // Three spoiled copies: one value stands in two places, a 7 stands in the third row, or the last
  // row is gone. With the empty one, each must leave the board as a new one has it, not half
  // restored.
  auto twice = saved, turned = saved, few = saved;
  twice[0][0] = twice[0][1];
  turned[2][4] = 7;
  few.pop_back();
  for (const auto& bad : {twice, turned, few, {}}) {
    EntranceDiscs untouched;
    untouched.Restore(bad);
    EXPECT_EQ(untouched.Saved(), EntranceDiscs().Saved());
  }
}

class EntranceTest : public GameTest {};

TEST_F(EntranceTest, OpensByPressesAcrossARestart) {
  AddPlayer();
  common::SetEventDone("see_intro");
  common::Saved().Current().see_tutorial.no = -1;
  // Set before Enter(), so that the level opens in the puzzle itself.
  common::Saved().Current().currentroom = "mg_entrance";
  Enter("level1");
  Run(1);
  int left = static_cast<int>(Moves().size());
  for (const auto& [turns, number] : Moves()) {
    EXPECT_FALSE(common::IsEventDone("win_entrance"));
    Do({"press", (turns ? "obj_entrance_romb_" : "obj_entrance_round_") + std::to_string(number)});
    Run(turns ? .1 : 2);  // the next press comes while the disc still turns
    // Of the 78 moves 38 are played by then, and the other 40 lead to the goal only if the level
    // brings the discs back as they were.
    if (--left != 40) continue;
    // The 38th move is a turn, after which only .1 seconds have passed. The disc comes to rest
    // before the level is entered again.
    Run(2);
    Enter("level1");
    Run(1);
  }
  Run(2);  // the victory is seen
  EXPECT_TRUE(common::IsEventDone("win_entrance"));
  Run(2);
  EXPECT_EQ(common::GetCurrentRoom(), "rm_hospital");
}

}  // namespace
}  // namespace level1
