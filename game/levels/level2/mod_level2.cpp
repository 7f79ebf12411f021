// Chapter 2: the harbour and the base.
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/level2/story.h"
#include "game/shared/mod_common/level.h"

namespace level2 {

using namespace common;

class Level2 : public Level {
 public:
  void Start(Entry entry) override {
    LevelLoad({.level = "level2",
               .story = Story::Std,
               .start_room = "rm_storeroom_2",
               .room_names = {"rm_storeroom_2", "ho_anatomyhos", "rm_quay", "ho_boxhos", "mg_enginemg", "rm_shore",
                              "ho_shedhos", "rm_base", "mg_doormg", "rm_room", "ho_deskhos", "rm_lab", "mg_hatchmg"},
               .progress_names_room = ProgressEvents()},
              entry);
    common_impl::BindLooks(engine::Object("obj_map_1_screen_2"));
  }
};
REGISTER_MODULE(Level2, "assets/levels/level2/mod_level2", "level2");

}  // namespace level2
