// Chapter 1: the town and the hospital.
#include "game/levels/level1/story.h"
#include "game/shared/mod_common/level.h"

namespace level1 {

// The list holds puzzles such as mg_entrance and mg_van beside the rooms proper. The chapter
// starts in rm_square, which is its first entry.
REGISTER_CHAPTER(level1,
                 {.start_room = "rm_square",
                  .room_names = {"rm_square", "ho_storehos", "rm_lane", "rm_policestation", "rm_embankment",
                                 "ho_shiphos", "rm_hospital", "mg_entrance", "rm_hall", "rm_corridor", "ho_picture",
                                 "rm_office", "ho_medicine", "mg_superpuzzle_1", "mg_van", "rm_demo"},
                  .progress_names_room = ProgressEvents()});

}  // namespace level1
