// The lock in the open man bag. Three chips lie on five slots and slide along the tracks between them: the chip is
// pressed first, then one of the slots that light up. Chips 1, 2 and 3 open it in slots 1, 2 and 3.
#pragma once

#include "game/levels/common/frames/puzzle_families.h"

namespace level1 {

class ManBagLock : public common_impl::PlacePuzzle {
 public:
  ManBagLock();

 private:
  static constexpr int CHIPS = 3;

  std::string Piece(int chip) const override;
  std::string Area(int slot) const override;
  void Bind() override;
  void Draw() override;
  common_impl::Action Opens() override;
  void Entered(bool first) override;
};

}  // namespace level1
