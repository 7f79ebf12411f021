/*
 * Keeps the chips' positions and the chosen chip, and works out where that chip may slide. Slots
 * and chips count from 1, so slot n is position_[n - 1].
 */
#include "game/levels/level1/items/manbag_chips.h"

#include <algorithm>

namespace level1 {

namespace {

constexpr std::array<int, ManBagChips::SLOTS> SOLVED{1, 2, 3, 0, 0};
constexpr std::pair<int, int> TRACKS[] = {{1, 2}, {2, 3}, {1, 4}, {3, 4}, {4, 5}};

bool AreJoined(int a, int b) {
  return std::ranges::any_of(TRACKS, [=](auto track) { return track == std::pair(a, b) || track == std::pair(b, a); });
}

}  // namespace

ManBagChips::ManBagChips(const std::vector<int>& position, int chosen) {
  // A saved position must hold chips 1, 2 and 3 and two zeros in some order. Otherwise the members
  // keep their starting values.
  if (!std::ranges::is_permutation(position, SOLVED) || chosen < 0 || chosen > CHIPS) return;
  std::ranges::copy(position, position_.begin());
  chosen_ = chosen;
}

int ManBagChips::SlotOf(int chip) const {
  return static_cast<int>(std::ranges::find(position_, chip) - position_.begin()) + 1;
}

std::vector<int> ManBagChips::Ways() const {
  std::vector<int> ways;
  for (int slot = 1; chosen_ != 0 && slot <= SLOTS; ++slot) {
    // At the start chip 1 stands in slot 3, joined to 2 and 4. Slot 2 holds chip 3, so the only
    // way is 4.
    if (position_[slot - 1] == 0 && AreJoined(SlotOf(chosen_), slot)) ways.push_back(slot);
  }
  return ways;
}

void ManBagChips::Move(int slot) {
  // Doesn't check the track: the caller must have chosen a chip and passed a slot from Ways.
  std::swap(position_[SlotOf(chosen_) - 1], position_[slot - 1]);
  chosen_ = 0;
}

bool ManBagChips::IsSolved() const { return position_ == SOLVED; }

}  // namespace level1
