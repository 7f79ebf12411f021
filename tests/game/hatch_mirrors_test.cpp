/*
 * Checks the mirror puzzle without the game: one solution, the path of the light in many
 * positions, and what a save may hold. Mirrors are numbered from 1 in Turn(), but from 0 in the
 * lists of presses and in Restore().
 */
#include "game/levels/level2/mg_hatchmg/hatch_mirrors.h"

#include <gtest/gtest.h>

namespace level2 {
namespace {

// Needs one number of presses for each mirror.
HatchMirrors Turned(const std::vector<int>& presses) {
  HatchMirrors mirrors;
  for (int mirror = 1; mirror <= HatchMirrors::MIRRORS; ++mirror) {
    for (int left = presses[mirror - 1]; left > 0; --left) mirrors.Turn(mirror);
  }
  return mirrors;
}

TEST(HatchMirrors, LeadTheLightThroughTheGrille) {
  const std::vector<int> solution{0, 1, 3, 1, 3, 0, 0, 0, 1, 1, 0, 0, 1, 3, 1, 3};
  EXPECT_TRUE(Turned(solution).IsSolved());
  EXPECT_FALSE(HatchMirrors().IsSolved());
  std::vector<int> below = solution;  // past the grille
  // Mirror 13 stays unturned, and the light's last stretch starts from it without solving the
  // puzzle.
  below[12] = 0;
  EXPECT_EQ(Turned(below).Light().back().from, 13);
  EXPECT_FALSE(Turned(below).IsSolved());
}

// Whatever the mirrors do, the light leaves the board again.
TEST(HatchMirrors, NeverCatchTheLight) {
  std::vector<int> turned(HatchMirrors::MIRRORS);
  for (int all = 0; all < 1 << HatchMirrors::MIRRORS; ++all) {
    // Each bit of the counter sets one mirror to 1 or 3, so 16 mirrors give 65536 boards.
    for (int mirror = 0; mirror < HatchMirrors::MIRRORS; ++mirror) turned[mirror] = all >> mirror & 1 ? 3 : 1;
    HatchMirrors mirrors;
    mirrors.Restore(turned);
    // Two stretches for each mirror, 32 in all, are the most allowed.
    ASSERT_LE(mirrors.Light().size(), 2 * HatchMirrors::MIRRORS);
  }
}

TEST(HatchMirrors, RestoreOnlyWhatCanBe) {
  const HatchMirrors fresh;
  std::vector<int> few(15), turnedTooFar(16);
  // A mirror's position runs from 0 to 3, so 4 is the first that can't be.
  turnedTooFar[3] = 4;
  for (const auto& bad : {few, turnedTooFar, {}}) {
    HatchMirrors mirrors;
    mirrors.Restore(bad);
    EXPECT_EQ(mirrors.Saved(), fresh.Saved());
  }
}

}  // namespace
}  // namespace level2
