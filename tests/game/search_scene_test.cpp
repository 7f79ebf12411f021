// The store played again in the secret level: the same scene under other names, with an ending of its own.
#include "game/levels/common/frames/search_scene.h"

#include "engine/bus.h"
#include "engine/settings.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/save.h"
#include "tests/game/game_test.h"

using namespace common;
using namespace engine;

namespace {

constexpr const char* THINGS[] = {"cat",   "hat",  "pen",      "pencil",    "matrioshka", "mittens",
                                  "knife", "ring", "cufflink", "butterfly", "candy",      "probe"};

struct Hub : room::Room {
  Hub() { Create(Kind::Group, "rm_testhub").SetHitArea({0, 0, 1024, 768}); }
};
REGISTER_MODULE(Hub, "assets/levels/levelscr/rm_testhub/mod_testhub", "rm_testhub");

struct Replays : Level {
  void Start(const std::string& param) override {
    LevelLoad({.level = "levelscr",
               .story = Story::Scr,
               .start_room = "ho_storehos_scr",
               .room_names = {"rm_testhub", "ho_storehos_scr"},
               .progress_names_room = {{"opn_storehos_scr"}, {"win_storehos_scr"}}},
              param);
  }
};
REGISTER_MODULE(Replays, "assets/levels/testreplays/mod_testreplays", "testreplays");

class ReplayTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    AddPlayer();
    Enter("testreplays");
  }

  static std::string Half(const std::string& thing, int number) {
    return "spr_storehos_scr_" + thing + "_" + std::to_string(number);
  }
  static void FindAll() {
    for (const char* thing : THINGS) {
      for (const int number : {1, 2}) {
        Do({"press", Half(thing, number)});
        Run(2.2);
      }
    }
    Do({"drag", "spr_storehos_scr_scissors", "to", "obj_storehos_scr_use_scissors"});
    Run(3);
    Do({"press", "spr_storehos_scr_button"});
    Run(1.2);
  }
};

}  // namespace

TEST_F(ReplayTest, EndsInItsHubAndBeginsAfreshAfterAReset) {
  std::string won;
  Subscribe<common_impl::ReplayWon>([&](const auto& replay) { won = replay.scene; });
  FindAll();
  EXPECT_EQ(won, "ho_storehos_scr");
  EXPECT_FALSE(interface::HasItem("inv_startbutton"));
  EXPECT_EQ(Saved().Current().currentroom, "rm_mysteryroom");

  GotoRoom("rm_testhub");
  Run(1.5);
  for (const char* event : {"opn_storehos_scr", "win_storehos_scr"}) Event(event) = {};
  auto* scene = Loaded<room::Room>("ho_storehos_scr");
  Call(scene, &room::Room::Reset, "");
  GotoRoom("ho_storehos_scr");
  Run(1.5);
  won.clear();
  FindAll();
  EXPECT_EQ(won, "ho_storehos_scr");
}

// What stands still with reduced effects must not hold up a find, and still goes with the thing that it belongs to.
TEST_F(ReplayTest, IsPlayableWithReducedEffects) {
  SetPerformance(Performance::Reduced);
  CallEventHandler("update_performance_mode_storehos_scr");
  FindAll();
  EXPECT_TRUE(IsEventDone("win_storehos_scr"));
  EXPECT_FALSE(Object("anm_storehos_scr_cat_1"));
}
