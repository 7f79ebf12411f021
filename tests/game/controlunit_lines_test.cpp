/*
 * Checks the rules of the lamp puzzle without any scene: a path starts at lamp 1, goes on to lamps
 * in reach, begins again when a line is drawn twice, and is solved by twenty lines.
 */
#include "game/levels/level1/rm_embankment/controlunit_lines.h"

#include <gtest/gtest.h>

namespace level1 {
namespace {

using Path = std::vector<int>;

// 21 lamps make 20 lines. Lamps may come again, as 7 does, but no pair does in either direction.
const Path SOLUTION{1, 2, 3, 7, 2, 4, 5, 6, 4, 7, 6, 11, 10, 7, 8, 3, 9, 8, 10, 9, 12};

TEST(ControlUnitLines, AreSolvedByTheLastOfTwenty) {
  ControlUnitLines lines;
  for (size_t i = 1; i < SOLUTION.size(); ++i) {
    EXPECT_FALSE(lines.IsSolved());
    ASSERT_TRUE(lines.CanReach(SOLUTION[i]));
    EXPECT_TRUE(lines.Draw(SOLUTION[i]));
  }
  EXPECT_TRUE(lines.IsSolved());

  ControlUnitLines skipped;
  skipped.Solve();
  EXPECT_TRUE(skipped.IsSolved());
}

TEST(ControlUnitLines, BeginAgainWhenOneIsDrawnTwice) {
  ControlUnitLines lines;
  for (const int lamp : {2, 4, 5}) lines.Draw(lamp);
  EXPECT_TRUE(lines.IsDrawn({4, 5}));
  EXPECT_FALSE(lines.Draw(4));
  EXPECT_FALSE(lines.IsDrawn({1, 2}));
  EXPECT_EQ(lines.Lamp(), 1);
}

TEST(ControlUnitLines, KeepOnlyWhatCanBeDrawn) {
  for (const Path& bad : {Path{}, Path{2, 3}, Path{1, 3}, Path{1, 2, 1}, Path{1, 2, 99}, Path{1, 2, 3, 2}}) {
    ControlUnitLines lines;
    lines.Restore(bad);
    EXPECT_EQ(lines.Saved(), Path{1});
  }
  ControlUnitLines lines;
  lines.Restore({1, 2, 3, 9, 12});
  EXPECT_EQ(lines.Lamp(), 12);
  // The line between 9 and 12 is drawn already, yet 9 is in reach: CanReach doesn't ask whether a
  // line is still free.
  EXPECT_TRUE(lines.CanReach(9));
  EXPECT_FALSE(lines.CanReach(3));
}

}  // namespace
}  // namespace level1
