// Counts the warm cloths that the player has ever found, on two wheels of digits.
#pragma once

#include "game/interface/int_achievements/toast.h"

namespace interface {

class IntButtonMorph : public Toast {
 public:
  static constexpr WidgetId ID = InterfaceWidget_morph;
  IntButtonMorph() : Toast({.away = -340, .shown = 85}) {}
  void Init() override;
  // It rolls from the number before.
  void Show(int count);

 private:
  void Arrived() override;
  int count_ = 0;
};

}  // namespace interface
