// The desktop with its windows: whatever the player opens and drags where, hints lead from there to the next find.
#include <random>

#include "game/shared/mod_common/finds.h"
#include "game/shared/mod_common/save.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/game/game_test.h"
#include "tests/playtest/aim.h"
#include "tests/playtest/moves.h"

using namespace common;
using engine::Object;

namespace {

constexpr int SEEDS = 10, THINGS = 12, MOVES = 6, HINTS = 12;
constexpr const char* ICONS[] = {"1", "2", "3", "4", "photo_1", "photo_2", "photo_3", "photo_4"};
constexpr const char* WINDOWS[] = {"empty_1", "empty_2", "empty_3", "photo_1",
                                   "photo_2", "photo_3", "photo_4", "music"};

class DesktopTest : public GameTest {
 protected:
  // Another player with a desktop of his own.
  void Begin(int seed) {
    chance_.seed(static_cast<unsigned>(seed));
    AddPlayer("ANNA " + std::to_string(seed));
    for (Progress& story : Saved().progress) story.currentroom = "ho_computerhos";
    Enter("level3");
  }

  // Icons are pressed and windows dragged about, none is closed.
  void Disorder() {
    for (int i = 0; i < MOVES; ++i) {
      const std::string icon = std::string("obj_computerhos_clk_") + ICONS[chance_() % std::size(ICONS)];
      const std::string bar =
          std::string("obj_computerhos_window_") + WINDOWS[chance_() % std::size(WINDOWS)] + "_drag";
      if (playtest::Aim(icon)) Do({"press", icon});
      Run(.4);
      if (playtest::Aim(bar)) Do({"drag", bar, "by", Way(), Way()});
    }
  }
  std::string Way() { return std::to_string(static_cast<int>(chance_() % 1400) - 700); }

  static size_t Found() { return HoFound("computerhos").size(); }
  static void FollowHint() {
    room::Current()->HoHintShow();
    const std::vector<std::string> targets = playtest::Targets();
    ASSERT_EQ(targets.size(), 1);
    Do({"press", targets[0]});
    Run(3.1);  // the hint goes out
  }

  // Until all is found, with more disorder after every find.
  void Clear() {
    for (size_t found = 0; found < THINGS; found = Found()) {
      Disorder();
      for (int hints = 0; Found() == found; ++hints) {
        ASSERT_LT(hints, HINTS) << "after " << found << " finds";
        ASSERT_NO_FATAL_FAILURE(FollowHint());
      }
    }
  }

 private:
  std::mt19937 chance_;
};

}  // namespace

TEST_F(DesktopTest, CanAlwaysBeCleared) {
  for (int seed = 1; seed <= SEEDS; ++seed) {
    SCOPED_TRACE(seed);
    Begin(seed);
    ASSERT_EQ(Found(), 0);
    ASSERT_NO_FATAL_FAILURE(Clear());
    EXPECT_TRUE(IsEventDone("win_computerhos"));
  }
}
