// The lock of the laser door: eight signs, any two of which change places, until they stand as on the design. The rays
// in the room go out when it is solved.
#pragma once

#include "game/levels/common/frames/puzzle_families.h"

namespace level2 {

class LaserDoorLock : public common_impl::SwapPuzzle {
 public:
  LaserDoorLock();

 private:
  std::string Piece(int sign) const override;
  std::string Area(int place) const override;
  void Mark(int sign, bool chosen) const override;
  common_impl::Action Opens() override;
};

}  // namespace level2
