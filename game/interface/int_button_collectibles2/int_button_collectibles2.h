// Tells which fragment of the four torn photos was found: "3_8" is the last one of the third photo.
#pragma once

#include "game/interface/int_achievements/toast.h"

namespace interface {

class IntButtonCollectibles2 : public Toast {
 public:
  static constexpr WidgetId ID = InterfaceWidget_collectibles2;
  IntButtonCollectibles2()
      : Toast({.away = 1180, .shown = 905, .room = "rm_collectibles2", .page = "tutorial_page_13"}) {}
  void Init() override;
  void Show(const std::string& fragment);
};

}  // namespace interface
