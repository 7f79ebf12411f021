// The keyboard of the control unit: a word of five letters, which is judged when it is complete. Until then letters can
// be taken back.
#pragma once

#include <string>
#include <string_view>

#include "game/levels/common/frames/puzzle_families.h"

namespace level3 {

class ControlUnitLock : public common_impl::CodePuzzle {
 public:
  ControlUnitLock();

 private:
  std::string Button(int key) const override;
  std::string Light(int key) const override;
  common_impl::Action Shows(int place, int key) const override;
  void Bind() override;
  void Draw() override;
  common_impl::Action Restarts() override;
  common_impl::Action Opens() override;

  void Type(std::string_view letter);
  void TakeBackFrom(int place);
};

}  // namespace level3
