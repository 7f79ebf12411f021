/*
 * Plays the lock of the man bag by its rules alone: a chip is chosen, Ways lists the free slots it
 * can slide to, and Move puts it there. A position lists the chip in each slot, with 0 for an
 * empty one. Saves that cannot be true give the starting position with no chip chosen.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "game/levels/level1/items/manbag_chips.h"

using level1::ManBagChips;

namespace {

using Slots = std::vector<int>;

// Takes the chips by value, so choosing one here leaves the caller's board alone.
Slots WaysOf(ManBagChips chips, int chip) {
  chips.Choose(chip);
  return chips.Ways();
}

TEST(ManBagChips, SlideAlongTheTracksToFreeSlots) {
  const ManBagChips start;
  EXPECT_EQ(WaysOf(start, 1), Slots{4});
  EXPECT_EQ(WaysOf(start, 2), Slots{4});  // not up to slot 2, which has no track to it
  EXPECT_EQ(WaysOf(start, 3), Slots{1});
  EXPECT_EQ(WaysOf(start, 0), Slots{});
  // Chip 2 lies in slot 4 and can reach the empty slots 1 and 3. Chip 3 in slot 5 has a track only
  // to slot 4, which is taken.
  EXPECT_EQ(WaysOf(ManBagChips({0, 1, 0, 2, 3}, 0), 2), (Slots{1, 3}));
  EXPECT_EQ(WaysOf(ManBagChips({0, 1, 0, 2, 3}, 0), 3), Slots{});
}

TEST(ManBagChips, AreSolvedByTheLastOfSixMoves) {
  ManBagChips chips;
  for (const auto& [chip, slot] : {std::pair(2, 4), {2, 1}, {1, 4}, {3, 3}, {2, 2}, {1, 1}}) {
    EXPECT_FALSE(chips.IsSolved());
    chips.Choose(chip);
    ASSERT_TRUE(std::ranges::count(chips.Ways(), slot)) << chip << " to " << slot;
    chips.Move(slot);
  }
  EXPECT_TRUE(chips.IsSolved());
}

TEST(ManBagChips, BeginAgainWithADamagedSave) {
  const auto start = ManBagChips().Position();
  // No slots, too few, a chip that lies twice, an unknown chip, and one slot too many.
  for (const Slots& position : {Slots{}, {1, 2, 3}, {1, 1, 2, 3, 0}, {0, 3, 1, 0, 9}, {0, 0, 1, 2, 3, 0}}) {
    const ManBagChips chips(position, 2);
    EXPECT_EQ(chips.Position(), start);
    EXPECT_EQ(chips.Chosen(), 0);
  }
  // The position is sound, but there is no chip 7 to be chosen, so the whole save is dropped,
  // position and all.
  EXPECT_EQ(ManBagChips({3, 0, 1, 0, 2}, 7).Position(), start);
  EXPECT_EQ(ManBagChips({3, 0, 1, 0, 2}, 3).SlotOf(3), 1);
}

}  // namespace
