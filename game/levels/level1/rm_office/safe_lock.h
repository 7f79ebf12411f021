// The code of the office's safe, which is read in ultraviolet light. The keypad is small: it is seen enlarged.
#pragma once

#include "game/levels/common/frames/puzzle_families.h"

namespace level1 {

class SafeLock : public common_impl::CodePuzzle {
 public:
  SafeLock();

 private:
  std::string Button(int button) const override;
  std::string Light(int button) const override;
  common_impl::Action Opens() override;
  void Entered(bool first) override;
  void Left() override;
};

}  // namespace level1
