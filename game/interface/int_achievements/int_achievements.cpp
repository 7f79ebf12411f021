/*
 * A sign for awards: Show fills in picture and name and slides it in, and a press on it leads to
 * "rm_achievements". AchievementShow passes the award on to the widget without asking whether it
 * would be seen, so a caller who cares must ask AchievementWouldBeSeen first.
 */
#include "game/interface/int_achievements/int_achievements.h"

#include "game/interface/common/stage.h"
#include "game/interface/common/toast.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/mod_room/mod_room.h"

namespace interface {

using engine::Object;

namespace {

class IntAchievements : public Toast {
 public:
  static constexpr WidgetId ID = InterfaceWidget_achievements;
  IntAchievements() : Toast({.away = -150, .shown = 148, .room = "rm_achievements"}) {}

  void Show(const std::string& award, int badge) {
    Object("spr_int_achievements_icon")
        .SetPicture("assets/levels/menu/rm_achievements/layers/icon/award_" + std::to_string(badge));
    Object("txt_int_achievements_achiev_name").SetText("str_achievements_name_" + award);
    // Comes last, so that the sign slides in with the new picture and name already set.
    SlideIn();
  }
};
REGISTER_WIDGET(IntAchievements);

}  // namespace

bool AchievementWouldBeSeen() {
  return Object(IntAchievements::ID.Name()).TakesInput() && !IsLocked() && !IsStageTaken() && IsPlaceInView() &&
         !room::GetCurrent().starts_with("ho_");
}
void AchievementShow(const std::string& award, int badge) { Tell(&IntAchievements::Show, award, badge); }

}  // namespace interface
