// The soldier on the guards' desk: head, coat and legs turn by themselves. When all of him faces the player, the last
// drawer opens.
#pragma once

#include "game/levels/common/frames/puzzle_families.h"

namespace level3 {

class FigureLock : public common_impl::TurnPuzzle {
 public:
  FigureLock();

 private:
  std::string Area(int part) const override;
  common_impl::Action Turn(int part, int from, int to) const override;
  void Place(int part, int state) const override;
  common_impl::Action Opens() override;
};

}  // namespace level3
