// The bonus chapter: a day later.
#include "game/levels/levelext/story.h"
#include "game/shared/mod_common/level.h"

namespace levelext {

using namespace common;

// Items that open, and things that morph:
// Still to come: use_lionemblem, get_cabinetpart_4_3, use_triangularbutton, get_longbaton, use_pliers_4
// Still to come: get_twoprongedfork, use_criminalsemblem, win_mini_ho_criminalsbag, get_hacksaw_4, use_canopener
// Still to come: get_canopening, clk_workingsaw_4_open, use_battery_4, clk_workingsaw_4_close, get_workingsaw_4
// Still to come: get_collect_morph_item_4_1, get_collect_morph_item_4_2, get_collect_morph_item_4_3
// Still to come: get_collect_morph_item_4_4, get_collect_morph_item_4_5, get_collect_morph_item_4_6
// Still to come: get_collect_morph_item_4_7, get_collect_morph_item_4_8, get_collect_morph_item_4_9
class LevelExt : public Level {
 public:
  void Start(const std::string& param) override {
    LevelLoad({.level = "levelext",
               .story = Story::Ext,
               .start_room = "rm_interrogationroom",
               .room_names = {"rm_interrogationroom", "mg_officemg_4", "rm_surveillanceroom", "ho_emblemhos",
                              "rm_superprison", "rm_base_4", "ho_forensichos", "rm_firstfloor", "mg_lovelystash",
                              "rm_secondfloor_4", "ho_morphinghos", "rm_centralhall_4", "ho_boxhos_4",
                              "rm_conferenceroom_4", "mg_fight_4", "mg_safe_4"},
               .progress_names_room = ProgressEvents()},
              param);
  }
};
REGISTER_MODULE(LevelExt, "assets/levels/levelext/mod_levelext", "levelext");

}  // namespace levelext
