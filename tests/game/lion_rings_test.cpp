/*
 * Turns the three rings of a puzzle by given angles, lets them go and asks whether the path
 * through them is open, then feeds saves back to a new board. The rings have to be let go before
 * the path is judged, and starting again keeps an open path but turns closed rings back.
 */
#include "game/levels/levelext/mg_officemg_4/lion_rings.h"

#include <gtest/gtest.h>

#include <cmath>
#include <numbers>

namespace levelext {
namespace {

// A full turn in radians.
constexpr double ROUND = 2 * std::numbers::pi;

TEST(LionRings, OpenThePathWhenAllAreLetGoUpright) {
  struct Case {
    double first, second, third;  // turned from the start
    bool opens;
  };
  // The rings are upright after .5, -1 and -.5. Being .04 off still counts, .0501 does not; whole
  // turns make no difference, half a turn does. Ring 2 starts at 1, and once the path is open it
  // stands at exactly 0, even when it was let go at -.04.
  for (const auto& [first, second, third, opens] : {
           Case{0, 0, 0, false},
           Case{.5, -1, -.5, true},
           Case{.54, -1.04, -.46, true},
           Case{.5, -1, -.4499, false},
           Case{.5 + ROUND, -1 - ROUND, -.5, true},
           Case{.5, -1 + ROUND / 2, -.5, false},
       }) {
    LionRings rings;
    rings.Turn(1, first);
    rings.Turn(2, second);
    rings.Turn(3, third);
    rings.LetGo();
    EXPECT_EQ(rings.IsPathOpen(), opens) << first << " " << second << " " << third;
    rings.StartAgain();
    EXPECT_EQ(rings.IsPathOpen(), opens);
    EXPECT_EQ(rings.AngleOf(2), opens ? 0 : 1);
  }
}

TEST(LionRings, TakeNoDamagedSave) {
  const std::vector<double> start = LionRings().Saved();
  // A save has four finite numbers; too few, too many or a NAN leave the start.
  for (const std::vector<double>& saved : {std::vector<double>{}, {0, 0, 0}, {0, 0, 0, 0, 0}, {0, NAN, 0, 1}}) {
    LionRings rings;
    rings.Restore(saved);
    EXPECT_EQ(rings.Saved(), start);
  }
  LionRings rings;
  rings.Restore({0, .2, 0, 1});
  EXPECT_FALSE(rings.IsSolved());  // no mouse gets through a path that is shut
}

}  // namespace
}  // namespace levelext
