// Chapter 3: the prison.
#include "game/levels/level3/story.h"
#include "game/shared/mod_common/level.h"

namespace level3 {

using namespace common;

class Level3 : public Level {
 public:
  void Start(Entry entry) override {
    LevelLoad({.level = "level3",
               .story = Story::Std,
               .start_room = "rm_prisonwing",
               .room_names = {"rm_prisonwing", "rm_cell_3", "ho_cabinethos_3", "mg_elevatormg", "rm_secondfloor_3",
                              "rm_storeroom_3", "ho_shelfhos", "rm_conferencehall", "ho_geographyhos", "mg_casemg",
                              "rm_centralhall", "ho_computerhos", "mg_switchoff"},
               .progress_names_room = ProgressEvents()},
              entry);
  }
};
REGISTER_MODULE(Level3, "assets/levels/level3/mod_level3", "level3");

}  // namespace level3
