// Chapter 2: the harbour and the base.
#include "game/levels/level2/story.h"
#include "game/shared/mod_common/level.h"

namespace level2 {

REGISTER_CHAPTER(level2,
                 {.start_room = "rm_storeroom_2",
                  .room_names = {"rm_storeroom_2", "ho_anatomyhos", "rm_quay", "ho_boxhos", "mg_enginemg", "rm_shore",
                                 "ho_shedhos", "rm_base", "mg_doormg", "rm_room", "ho_deskhos", "rm_lab", "mg_hatchmg"},
                  .progress_names_room = ProgressEvents()});

}  // namespace level2
