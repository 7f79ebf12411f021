// The lock of the wardrobe in the snow: the signs of five arts on six places. A sign that is pressed slides along its
// track to the free place. Two of them the player brings.
#pragma once

#include "game/levels/common/frames/puzzle_families.h"

namespace levelext {

class BoxLock : public common_impl::PlacePuzzle {
 public:
  BoxLock();

 private:
  std::string Piece(int sign) const override;
  std::string Area(int place) const override;
  void Bind() override;
  common_impl::Action Opens() override;
};

}  // namespace levelext
