// The keyboard of the control unit: a word of five letters, which is judged when it is complete.
#pragma once

#include "game/levels/common/frames/puzzle_families.h"

namespace level3 {

class ControlUnitLock : public common_impl::CodePuzzle {
 public:
  ControlUnitLock();

 private:
  void Bind() override;
  std::string Button(int button) const override;
  std::string Light(int button) const override;
  common_impl::Action Shows(int place, int button) const override;
  common_impl::Action Restarts() override;
  common_impl::Action Opens() override;
  void Draw() override;
};

}  // namespace level3
