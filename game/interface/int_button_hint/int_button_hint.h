// Points the way when the player asks for it. Rules that have given a hint call Spend.
#pragma once

#include "game/interface/common/recharge_button.h"

namespace interface {

class IntButtonHint : public RechargeButton {
 public:
  static constexpr WidgetId ID = InterfaceWidget_BtnHint;
  IntButtonHint();
  void Load() override;
  void Save() override;

 private:
  void Press(bool ready) override;
};

}  // namespace interface
