// Solves the puzzle for the player. It is seen while a puzzle is (puzzle_buttons.h), and each puzzle keeps its charge.
#pragma once

#include "game/interface/common/recharge_button.h"

namespace interface {

class IntButtonSkip : public RechargeButton {
 public:
  static constexpr WidgetId ID = InterfaceWidget_BtnSkip;
  IntButtonSkip();

 private:
  void Press(bool ready) override;
};

}  // namespace interface
