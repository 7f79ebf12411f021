// The secret level: the searches and puzzles of the whole game, played again without their story.
#include "game/levels/common/frames/replay.h"
#include "game/levels/levelscr/replays.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/rooms.h"

namespace levelscr {

using namespace common;

class LevelScr : public Level {
 public:
  void Start(const std::string& param) override {
    Chapter chapter{.level = "levelscr",
                    .story = Story::Scr,
                    .start_room = common_impl::REPLAY_HUB,
                    .progress_names_room = {{"opn_mysteryroom"}}};
    const auto add = [&](const char* scene) {
      const std::string replay = std::string(scene) + "_scr", name = GetObjectName(replay);
      chapter.room_names.push_back(replay);
      chapter.progress_names_room.push_back({"opn_" + name});
      chapter.progress_names_room.push_back({"win_" + name});
    };
    for (const char* puzzle : PUZZLES) add(puzzle);
    for (const char* search : SEARCHES) add(search);
    chapter.room_names.push_back(common_impl::REPLAY_HUB);  // the last, as it asks which of them are there
    LevelLoad(std::move(chapter), param);
  }
};
REGISTER_MODULE(LevelScr, "assets/levels/levelscr/mod_levelscr", "levelscr");

}  // namespace levelscr
