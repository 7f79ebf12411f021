// Chapter 3: the prison.
#include "game/levels/level3/story.h"
#include "game/shared/mod_common/level.h"

namespace level3 {

// The first room is named twice, as start_room and again in room_names, so renaming the prison
// wing means changing both entries as well as the room's own registration.
REGISTER_CHAPTER(level3,
                 {.start_room = "rm_prisonwing",
                  .room_names = {"rm_prisonwing", "rm_cell_3", "ho_cabinethos_3", "mg_elevatormg", "rm_secondfloor_3",
                                 "rm_storeroom_3", "ho_shelfhos", "rm_conferencehall", "ho_geographyhos", "mg_casemg",
                                 "rm_centralhall", "ho_computerhos", "mg_switchoff"},
                  .progress_names_room = ProgressEvents()});

}  // namespace level3
