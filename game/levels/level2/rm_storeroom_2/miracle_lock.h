// The safe in the cabinet: four reels of digits. A pencil brings the right number to light.
#pragma once

#include "game/levels/common/frames/puzzle_families.h"

namespace level2 {

class MiracleLock : public common_impl::TurnPuzzle {
 public:
  MiracleLock();

 private:
  void Bind() override;
  void TurnBack(int reel);
  std::string Area(int reel) const override;
  common_impl::Action Turn(int reel, int from, int to) const override;
  void Place(int reel, int digit) const override;
  common_impl::Action Opens() override;
};

}  // namespace level2
