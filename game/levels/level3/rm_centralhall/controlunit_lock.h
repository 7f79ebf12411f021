// The keyboard of the control unit: a word of five letters, which is judged when it is complete. Until then letters can
// be taken back.
#pragma once

#include "game/levels/common/frames/puzzle.h"
#include "game/levels/common/frames/puzzle_boards.h"

namespace level3 {

class ControlUnitLock : public common_impl::PuzzleOf<common_impl::CodeBoard> {
 public:
  ControlUnitLock();

 private:
  void Bind() override;
  void Draw() override;
  void Entered(bool first) override;
  common_impl::Action Restarts() override;
  common_impl::Action Opens() override;

  void Type(std::string_view letter);
  void Press(int key);
  void TakeBackFrom(int place);
  void Refuse();

  bool tooLate_ = false;  // for the word that was just refused
};

}  // namespace level3
