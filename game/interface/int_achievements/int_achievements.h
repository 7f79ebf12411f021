// Tells that an award is earned. The rules queue them: common_impl::GiveAchiev.
#pragma once

#include "game/interface/int_achievements/toast.h"

namespace interface {

class IntAchievements : public Toast {
 public:
  static constexpr WidgetId ID = InterfaceWidget_achievements;
  IntAchievements() : Toast({.away = -150, .shown = 148, .room = "rm_achievements"}) {}
  void Show(const std::string& award);
};

}  // namespace interface
