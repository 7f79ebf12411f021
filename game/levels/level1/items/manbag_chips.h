// The rules of the man bag's lock. Three chips stand on five slots and slide along the tracks between them, one step at
// a time; the lock opens when chips 1, 2 and 3 stand in slots 1, 2 and 3.
#pragma once

#include <array>
#include <vector>

namespace level1 {

class ManBagChips {
 public:
  static constexpr int SLOTS = 5, CHIPS = 3;

  ManBagChips() = default;
  // As it was saved: what is in each slot, and the chosen chip. What can't be is the start.
  ManBagChips(const std::vector<int>& position, int chosen);

  const std::array<int, SLOTS>& Position() const { return position_; }  // chips, 0 for an empty slot
  int SlotOf(int chip) const;
  int Chosen() const { return chosen_; }  // 0 for none

  void Choose(int chip) { chosen_ = chip; }
  // The slots that the chosen chip can go to.
  std::vector<int> Ways() const;
  // It goes there and isn't chosen any more.
  void Move(int slot);
  bool IsSolved() const;

 private:
  std::array<int, SLOTS> position_{0, 3, 1, 0, 2};
  int chosen_ = 0;
};

}  // namespace level1
