// Tells which of the twelve wooden toys was found: "1_2" is the second one of chapter 1.
#pragma once

#include "game/interface/int_achievements/toast.h"

namespace interface {

class IntButtonCollectibles : public Toast {
 public:
  static constexpr WidgetId ID = InterfaceWidget_collectibles;
  IntButtonCollectibles()
      : Toast({.away = -160, .shown = 100, .room = "rm_collectibles", .page = "tutorial_page_10"}) {}
  void Show(const std::string& toy);
};

}  // namespace interface
