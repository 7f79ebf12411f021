// The door of the reception stand, below the design: nine buttons along a snake, pressed from its tail to its head.
#pragma once

#include "game/levels/common/frames/puzzle_families.h"

namespace level1 {

class ReceptionStandLock : public common_impl::CodePuzzle {
 public:
  ReceptionStandLock();

 private:
  std::string Button(int button) const override;
  std::string Light(int button) const override;
  common_impl::Action Opens() override;
};

}  // namespace level1
