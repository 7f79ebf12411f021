// The list of things to find: it ends once, goes on where it was, and knows what can be found next.

#include "game/levels/common/mod_common_impl/search.h"

#include <algorithm>

#include "game/interface/common/task_list.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/mod_common/save.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/game/interface_test.h"

using namespace common;
using namespace interface;
using engine::Object;

namespace {

// A global counter, as the search room is made by the module and not by the tests. SetUp sets it
// back to 0, so that no test sees the wins of the one before.
int ends;

// A search that only counts how often it was won.
struct Attic : room::Room {
  Attic() { engine::Create(engine::Kind::Group, "ho_attic"); }
  void HoComplete() override { ++ends; }
  bool PlayHoVideo() override { return true; }
};
// The path has to be the same as the one given to LoadModule in SetUp, for the module is found by
// it.
REGISTER_MODULE(Attic, "assets/levels/testsearch/ho_attic/mod_attic", "ho_attic");

}  // namespace

class SearchTest : public InterfaceTest {
 protected:
  void SetUp() override {
    InterfaceTest::SetUp();
    for (const WidgetId& id : {InterfaceWidget_Effects, InterfaceWidget_TaskPanel, InterfaceWidget_Lock}) {
      WidgetAdd(id);
    }
    for (const char* thing : {"ball", "cup_1", "cup_2", "tool", "place"}) {
      engine::Create(engine::Kind::Picture, thing, level_).SetHitArea({0, 0, 50, 50});
    }
    engine::LoadModule("assets/levels/testsearch/ho_attic/mod_attic");
    room::Switch("ho_attic");
    ends = 0;
  }
  static void Open() {
    // Three finds end this list: one ball and two cups. The cup is one entry that counts to 2, and
    // each of its hint chains names one of the two pictures.
    TaskListOpen({"int_taskpanel", 3, 600, 20}, "attic",
                 {{.name = "ball"}, {.name = "cup", .count = 2, .hint = {{"cup_1"}, {"cup_2"}}}});
  }

  // Puts finds into the save as pairs of list entry and object. It has to be called before Open,
  // because the list takes up its earlier finds when it opens.
  static void SetFound(const std::vector<std::vector<std::string>>& finds) {
    Saved().Current().events["win_attic"].own.Set("found", finds);
  }
};

TEST_F(SearchTest, EndsOnceWhenTheLastThingIsGone) {
  Open();
  // The result tells whether this find was the last one: false for the ball and the first cup,
  // true for the second cup.
  EXPECT_FALSE(TaskListFind("ball", "ball"));
  Run(2);
  EXPECT_EQ(ends, 0);
  EXPECT_FALSE(TaskListFind("cup", "cup_1"));
  Run(0.5);
  EXPECT_TRUE(TaskListFind("cup", "cup_2"));
  // The reward does not come with the last find but after a pause: 0.9 seconds later it is still
  // missing, 2 seconds after that it has come once.
  Run(0.9);
  EXPECT_EQ(ends, 0);
  Run(2);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(Object("cup_2"));
}

TEST_F(SearchTest, GoesOnWhereItWas) {
  // An entry with one part instead of two does not count as a find and does not spoil the others,
  // so cup_2 is still the last thing missing.
  SetFound({{"cup", "cup_1"}, {"ball", "ball"}, {"damaged"}});
  Open();
  EXPECT_TRUE(TaskListFind("cup", "cup_2"));
}

// The lock of the last find must not stay, nor the reward be lost.
TEST_F(SearchTest, CanBeLeftInTheMomentOfTheLastFind) {
  SetFound({{"cup", "cup_1"}, {"ball", "ball"}});
  Open();
  EXPECT_TRUE(TaskListFind("cup", "cup_2"));
  EXPECT_TRUE(IsLocked());
  // Closing falls into the pause between the last find and the reward. The lock has to go with the
  // list, and the win that was waiting must not come into a closed search.
  TaskListClose();
  Run(2);
  EXPECT_FALSE(IsLocked());
  EXPECT_EQ(ends, 0);

  // This is the save as the last find left it. Nothing can be found any more, so opening the list
  // has to bring the reward by itself.
  SetFound({{"cup", "cup_1"}, {"ball", "ball"}, {"cup", "cup_2"}});
  Open();
  Run(2);
  EXPECT_EQ(ends, 1);
}

// For who closes the game before the reward is shown.
TEST_F(SearchTest, CountsForTheAwardsFromTheLastFindOn) {
  // A reference, so that the later checks read the counter as it is then and not as it was here.
  const int& wins = Saved().achievements.count["win_ho"];
  SetFound({{"cup", "cup_1"}});
  Open();
  // The object comes first here and the entry second, the other way round than in TaskListFind.
  common_impl::HoTaskFind("ball", "ball");
  EXPECT_EQ(wins, 0);
  // The win is counted within this call, before any time has run, and the reward that follows must
  // not count it again.
  common_impl::HoTaskFind("cup_2", "cup");
  EXPECT_EQ(wins, 1);
  Run(3);
  EXPECT_EQ(wins, 1);
}

TEST_F(SearchTest, HintsShowWhatCanBeDoneNow) {
  struct Case {
    std::vector<std::vector<std::string>> chains;
    std::vector<std::string> asleep, shown;
  };
  // A chain is shown up to its first thing that is asleep, and the first chain with anything to
  // show is taken. With "place" asleep the first chain gives "tool". With "tool" asleep it gives
  // nothing, though "place" is awake, and the ball of the second chain is shown. A thing that does
  // not exist, like "gone", counts as asleep.
  const Case cases[] = {
      {{{"tool", "place"}, {"ball"}}, {}, {"tool", "place"}},
      {{{"tool", "place"}, {"ball"}}, {"place"}, {"tool"}},
      {{{"tool", "place"}, {"ball"}}, {"tool"}, {"ball"}},
      {{{"tool", "place"}, {"ball"}}, {"tool", "ball"}, {}},
      {{{"gone"}, {"cup_1"}}, {}, {"cup_1"}},
  };
  for (const auto& [chains, asleep, shown] : cases) {
    for (const char* thing : {"ball", "cup_1", "tool", "place"}) {
      // Set for each thing in each case, so that what slept in the last case is awake again.
      Object(thing).SetInput(std::ranges::count(asleep, thing) == 0);
    }
    TaskListOpen({"int_taskpanel", 3, 600, 20}, "attic", {{.name = "x", .hint = chains}});
    std::vector<std::string> names;
    for (const Object& object : TaskListHint()) names.push_back(object.Name());
    EXPECT_EQ(names, shown);
  }
}
