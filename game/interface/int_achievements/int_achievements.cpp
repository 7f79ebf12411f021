#include "game/interface/int_achievements/int_achievements.h"

#include "game/levels/common/mod_common_impl/awards.h"

namespace interface {

REGISTER_WIDGET(IntAchievements);

void IntAchievements::Show(const std::string& award) {
  const std::string badge = std::to_string(common_impl::GetPosAchiev(award));
  engine::Object("spr_int_achievements_icon")
      .SetPicture("assets/levels/menu/rm_achievements/layers/icon/award_" + badge);
  engine::Object("txt_int_achievements_achiev_name").SetText("str_achievements_name_" + award);
  SlideIn();
}

}  // namespace interface
