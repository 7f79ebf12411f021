// The lock of the control unit, on a panel that the player opens once the ice is gone, and may shut again.
#pragma once

#include "game/levels/common/frames/puzzle.h"
#include "game/levels/level1/rm_embankment/controlunit_lines.h"

namespace level1 {

class ControlUnitLock : public common_impl::PuzzleOf<ControlUnitLines> {
 public:
  ControlUnitLock();

 private:
  void Bind() override;
  void Draw() override;
  void ShowWays() const;
  void Press(int lamp);
  common_impl::Action Restarts() override;
  common_impl::Action Opens() override;

  bool IsOpen() const override { return open_; }
  void Left() override;

  bool open_ = false;
};

}  // namespace level1
