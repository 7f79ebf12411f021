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

constexpr int THINGS = 12, MOVES = 8, HINTS = 12;

class DesktopTest : public GameTest, public testing::WithParamInterface<int> {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    AddPlayer();
    for (Progress& story : Saved().progress) story.currentroom = "ho_computerhos";
    Enter("level3");
  }

  // Icons are pressed and windows dragged about, none is closed.
  void Disorder() {
    for (int i = 0; i < MOVES; ++i) {
      std::vector<Object> things = playtest::Pressable();
      std::erase_if(things, [](Object thing) {
        return !thing.Name().starts_with("obj_computerhos_clk_") && !thing.Name().ends_with("_drag");
      });
      const Object thing = things[chance_() % things.size()];
      thing.GetDrag() == engine::Drag::None ? Do({"press", thing.Name()})
                                            : Do({"drag", thing.Name(), "by", Way(), Way()});
      Run(.4);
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

 private:
  std::mt19937 chance_{static_cast<unsigned>(GetParam())};
};

}  // namespace

TEST_P(DesktopTest, CanAlwaysBeCleared) {
  for (size_t found = 0; found < THINGS; found = Found()) {
    Disorder();
    for (int hints = 0; Found() == found; ++hints) {
      ASSERT_LT(hints, HINTS) << "after " << found << " finds";
      ASSERT_NO_FATAL_FAILURE(FollowHint());
    }
  }
  EXPECT_TRUE(IsEventDone("win_computerhos"));
}

INSTANTIATE_TEST_SUITE_P(Seeds, DesktopTest, testing::Range(1, 11));
