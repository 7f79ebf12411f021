// The lock of the corridor's door, below a cap that is screwed on: 36 cells, and a press draws the next line in a cell.
// The lines must make the picture that is scratched into the door.
#pragma once

#include "game/levels/common/frames/puzzle_families.h"

namespace level1 {

class CorridorDoorLock : public common_impl::TurnPuzzle {
 public:
  CorridorDoorLock();

 private:
  std::string Area(int cell) const override;
  common_impl::Action Turn(int cell, int from, int to) const override;
  void Place(int cell, int line) const override;
  void Bind() override;
  common_impl::Action Opens() override;
};

}  // namespace level1
