// The secret level: the searches and puzzles of the whole game, played again without their story.
#include "game/levels/common/frames/replay.h"
#include "game/levels/levelscr/replays.h"
#include "game/shared/mod_common/level.h"

namespace levelscr {

using namespace common;

static Chapter Replays() {
  Chapter chapter{
      .story = Story::Scr, .start_room = common_impl::REPLAY_HUB, .progress_names_room = {{"opn_mysteryroom"}}};
  const auto add = [&](const std::string& kind, const std::string& scene) {
    const std::string name = scene + "_scr";
    chapter.room_names.push_back(kind + name);
    chapter.progress_names_room.push_back({"opn_" + name});
    chapter.progress_names_room.push_back({"win_" + name});
  };
  for (const char* puzzle : PUZZLES) add("mg_", puzzle);
  for (const char* search : SEARCHES) add("ho_", search);
  chapter.room_names.push_back(common_impl::REPLAY_HUB);  // the last, as it asks which of them are there
  return chapter;
}
REGISTER_CHAPTER(levelscr, Replays());

}  // namespace levelscr
