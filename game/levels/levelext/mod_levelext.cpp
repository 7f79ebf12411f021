// The bonus chapter: a day later.
#include "game/levels/levelext/story.h"
#include "game/shared/mod_common/level.h"

namespace levelext {

// Registers the chapter under the Ext story, with its first room and the sixteen names that belong
// to it. Rooms register themselves and lead to one another by these same strings, as with
// rm_base_4 and mg_fight_4.
REGISTER_CHAPTER(levelext,
                 {.story = common::Story::Ext,
                  .start_room = "rm_interrogationroom",
                  .room_names = {"rm_interrogationroom", "mg_officemg_4", "rm_surveillanceroom", "ho_emblemhos",
                                 "rm_superprison", "rm_base_4", "ho_forensichos", "rm_firstfloor", "mg_lovelystash",
                                 "rm_secondfloor_4", "ho_morphinghos", "rm_centralhall_4", "ho_boxhos_4",
                                 "rm_conferenceroom_4", "mg_fight_4", "mg_safe_4"},
                  .progress_names_room = ProgressEvents()});

}  // namespace levelext
