// The lock of the cell's door: seven wheels make an ice crystal, and a press turns one by a notch. How it should look
// is painted on the wall.
#pragma once

#include "game/levels/common/frames/puzzle_families.h"

namespace level3 {

class BarsLock : public common_impl::TurnPuzzle {
 public:
  BarsLock();

 private:
  std::string Area(int wheel) const override;
  common_impl::Action Turn(int wheel, int from, int to) const override;
  void Place(int wheel, int notch) const override;
  common_impl::Action Opens() override;
  void Won() override;
};

}  // namespace level3
