// The mechanism on the sliding door: a wheel with eight slots and a rail with four places that slides over six
// positions. Where they meet, slot and place hold one and the same piece, so turning the wheel and sliding the rail
// pass pieces between them. One place is free: at either end of its way the rail closes up over it.
#pragma once

#include <array>
#include <vector>

namespace level2 {

class CupboardPieces {
 public:
  static constexpr int SLOTS = 8, PLACES = 4, MEETING = 4;  // the position where the rail touches the wheel
  static constexpr int FREE = 10;                           // the piece that isn't one

  // All are counted from 1, as in the names of the scene.
  int InSlot(int slot) const { return wheel_[slot - 1]; }
  int OnPlace(int place) const { return rail_[place - 1]; }
  int Turned() const { return slot_; }  // the slot that is at the rail
  int PositionOf(int piece) const;      // on the rail

  void Turn(int way);   // 1 brings the next slot to the rail, -1 the one before
  bool Slide(int way);  // 1 to the right, -1 to the left; false when it can't

  std::vector<int> Saved() const;
  void Restore(const std::vector<int>& saved);
  bool IsSolved() const;
  void Solve();

 private:
  int& Met() { return rail_[MEETING - first_]; }  // the piece of the rail's place at the wheel
  bool CloseUp(int way);

  std::array<int, SLOTS> wheel_{1, 5, 6, 7, 8, 9, 3, FREE};
  std::array<int, PLACES> rail_{11, 1, 2, 4};
  int slot_ = 1;
  int first_ = 3;  // the position of the rail's first place, 1 to 3
};

}  // namespace level2
