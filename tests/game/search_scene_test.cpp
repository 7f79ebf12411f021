// What must be done before a thing can be taken, and the store played again in the secret level: the same scene under
// other names, with an ending of its own.
#include "game/levels/common/frames/search_scene.h"

#include "engine/bus.h"
#include "engine/settings.h"
#include "game/interface/int_button_hint/int_button_hint.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/finds.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/save.h"
#include "tests/game/game_test.h"

using namespace common;
using namespace engine;

namespace {

// Each thing lies there in two halves, so FindAll makes 24 presses for these twelve.
constexpr const char* THINGS[] = {"cat",   "hat",  "pen",      "pencil",    "matrioshka", "mittens",
                                  "knife", "ring", "cufflink", "butterfly", "candy",      "probe"};

struct Hub : room::Room {
  Hub() { Create(Kind::Group, "rm_testhub").SetHitArea(FIELD); }
};
REGISTER_MODULE(Hub, "assets/levels/levelscr/rm_testhub/mod_testhub", "rm_testhub");

REGISTER_CHAPTER(testreplays, {.level = "levelscr",
                               .story = Story::Scr,
                               .start_room = "ho_storehos_scr",
                               .room_names = {"rm_testhub", "ho_storehos_scr"},
                               .progress_names_room = {{"opn_storehos_scr"}, {"win_storehos_scr"}}});

// A box that opens when two things are done.
struct Box : common_impl::SearchScene {
  // Both deeds belong to the task "toy", which is ready when both are done. The two counters tell
  // their actions apart: "also" runs again when a finished deed is restored, "then" doesn't.
  Box() : SearchScene({.room = "rm_hall"}) {
    Create(Kind::Group, "ho_box");
    Create(Kind::Picture, "spr_box_toy", "ho_box").SetHitArea({400, 300, 100, 100});
  }
  void Story() override {
    Task({.name = "toy"});
    for (const char* lock : {"left", "right"}) {
      Deed({.name = lock, .task = "toy", .end = {.also = [this] { ++ends; }}, .then = [this] { ++thens; }});
    }
  }
  using SearchScene::Deed, SearchScene::IsReady, SearchScene::SetDone;
  int ends = 0, thens = 0;
};
REGISTER_MODULE(Box, "assets/levels/testchapter/ho_box/mod_box", "ho_box");

// The strip has room for the first thing. The other one lies under a lid.
struct Cupboard : common_impl::SearchScene {
  Cupboard() : SearchScene({.room = "rm_hall"}) {
    Create(Kind::Group, "ho_cupboard");
    Create(Kind::Group, "obj_cupboard_taskpanel", "ho_cupboard");
    double place = 0;
    for (const std::string thing : {"cup", "jar"}) {
      Create(Kind::Picture, "spr_cupboard_" + thing, "ho_cupboard").SetHitArea({place, 300, 100, 100});
      // The places on the strip match those in the scene: the cup at 0, the jar at 400, which is
      // beyond the end of the strip until the cup has gone.
      Create(Kind::Group, "obj_cupboard_taskpanel_" + thing, "obj_cupboard_taskpanel").SetPosition({place, 0});
      place += 400;
    }
    // Has the same hit area as the jar and is created after it, so it covers the jar completely.
    Create(Kind::Picture, "obj_cupboard_lid", "ho_cupboard").SetHitArea({400, 300, 100, 100});
  }
  void Story() override {
    Task({.name = "cup"});
    Task({.name = "jar"});
    // The star takes the scene's name, so this row means obj_cupboard_lid.
    Press({.on = "obj_*_lid", .task = "jar"});
  }
};
REGISTER_MODULE(Cupboard, "assets/levels/testchapter/ho_cupboard/mod_cupboard", "ho_cupboard");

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
        // Gives a find time to finish before the next press.
        Run(2.2);
      }
    }
    // The scissors and then the button end the search, after all the halves have been found.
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
  // The events are cleared by the test before Reset is called, so the scene is reset with nothing
  // of the first game left in the story.
  for (const char* event : {"opn_storehos_scr", "win_storehos_scr"}) Event(event) = {};
  // The same scene object is used for the second game; it isn't built again, so Reset has to undo
  // what the first one left in it.
  auto* scene = Loaded<room::Room>("ho_storehos_scr");
  Call(scene, &room::Room::Reset, "");
  GotoRoom("ho_storehos_scr");
  Run(1.5);
  // Without this the last check would pass on the name from the first win.
  won.clear();
  FindAll();
  EXPECT_EQ(won, "ho_storehos_scr");
}

// What stands still with reduced effects must not hold up a find, and still goes with the thing that it belongs to.
TEST_F(ReplayTest, IsPlayableWithReducedEffects) {
  SetPerformance(Performance::Reduced);
  // The scene is already loaded, so it has to be told that the setting has changed.
  CallEventHandler("update_performance_mode_storehos_scr");
  FindAll();
  EXPECT_TRUE(IsEventDone("win_storehos_scr"));
  // An Object is false when nothing of that name exists: the cat's animation went with the cat.
  EXPECT_FALSE(Object("anm_storehos_scr_cat_1"));
}

class SearchSceneTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    AddPlayer();
    Enter("testchapter");
  }
  // Made afresh, as after a load.
  template <class Scene = common_impl::SearchScene>
  static Scene* Visit(const std::string& search) {
    // Builds the scene anew, so what it knows must come from the saved progress. After another
    // visit use the new pointer, not the one from before.
    InitLevelModules("testchapter", {search});
    GotoRoom(search);
    Run(1.5);
    return Loaded<Scene>(search);
  }
};

TEST_F(SearchSceneTest, AThingWaitsForAllThatMustBeDone) {
  Box* box = Visit<Box>("ho_box");
  box->SetDone("left");
  // Doing the same deed twice must not stand in for the other: the toy stays locked and "ends"
  // grows by one per deed, to 2.
  box->SetDone("left");
  EXPECT_FALSE(box->IsReady("toy"));
  Do({"press", "spr_box_toy"});
  EXPECT_TRUE(HoFound("box").empty());
  box->SetDone("right");
  EXPECT_TRUE(box->IsReady("toy"));
  EXPECT_EQ(box->ends, 2);

  GotoRoom("rm_yard");
  Run(1.5);
  box = Visit<Box>("ho_box");
  EXPECT_TRUE(box->IsReady("toy"));
  // A new Box counts from 0, so these two come from restoring the finished deeds. "thens" stays 0
  // because nothing was done in this visit.
  EXPECT_EQ(box->ends, 2);
  EXPECT_EQ(box->thens, 0);
  Do({"press", "spr_box_toy"});
  EXPECT_EQ(HoFound("box").size(), 1u);
}

TEST_F(SearchSceneTest, HintsAndPressesFollowTheStrip) {
  Visit("ho_cupboard");
  // Asked twenty times, so that a hint which changes from call to call would show itself. The jar
  // must not come up while its row is off the strip.
  for (int i = 0; i < 20; ++i) EXPECT_EQ(interface::TaskListHint(), std::vector<Object>{"spr_cupboard_cup"});
  EXPECT_FALSE(Object("spr_cupboard_jar").Input());
  Do({"press", "spr_cupboard_cup"});
  Run(1.5);
  // The row started at 400 and hasn't arrived yet, but the jar can already be taken. The hint
  // points to the lid, as that has to go first.
  EXPECT_GT(Object("obj_cupboard_taskpanel_jar").Position().x, 240);  // still on its way
  EXPECT_TRUE(Object("spr_cupboard_jar").Input());
  EXPECT_EQ(interface::TaskListHint(), std::vector<Object>{"obj_cupboard_lid"});
}

TEST_F(SearchSceneTest, ADamagedSaveKeepsNothingAway) {
  SetEventDone("opn_cupboard");
  // One find names no task and another is listed twice. The jar counts once and is gone, the cup
  // is still there, and taking it wins the search.
  for (const HoFind& find : {HoFind{"", "spr_cupboard_cup"}, {"jar", "spr_cupboard_jar"}, {"jar", "spr_cupboard_jar"}})
    AddFind("cupboard", find);
  Visit("ho_cupboard");
  EXPECT_FALSE(Object("spr_cupboard_jar"));
  Do({"press", "spr_cupboard_cup"});
  EXPECT_TRUE(IsEventDone("win_cupboard"));
}

TEST_F(SearchSceneTest, NothingFliesOnWhenThePlayerLeaves) {
  Visit("ho_cupboard");
  Do({"press", "spr_cupboard_cup"});
  // Held from before the player leaves. Both must be there first, or the last check would prove
  // nothing.
  const Object spark("anm_int_effects_flight_spr_cupboard_cup"), cup("spr_cupboard_cup");
  EXPECT_TRUE(spark && cup);
  GotoRoom("rm_yard");
  // No time passes after GotoRoom: the flying spark and the cup are gone within the call.
  EXPECT_FALSE(spark || cup);
}

TEST_F(SearchSceneTest, AHintThatHasNothingToShowCostsNothing) {
  Visit("ho_box");
  auto* hint = interface::Loaded<interface::IntButtonHint>();
  // Makes the hint ready for use, so a refusal below is due to the scene and not to the waiting
  // time.
  hint->Reload(0);
  // The empty case goes first, because a hint that is given starts the clock and leaves "hint_clk"
  // in the save.
  for (const bool shown : {false, true}) {
    Object("spr_box_toy").SetInput(shown);
    Do({"press", "obj_int_button_hint_button"});
    EXPECT_EQ(hint->GetTime() > 0, shown);
    EXPECT_EQ(Event("win_box").own.Has("hint_clk"), shown);
  }
}

TEST_F(SearchSceneTest, TellsWhatItsRowsNameAndNobodyHas) {
  Box* box = Visit<Box>("ho_box");
  EXPECT_TRUE(box->Faults().empty());
  // The misspelt task and the missing object are accepted here without complaint; Faults reports
  // them afterwards, with the star already filled in: obj_box_lid.
  box->Deed({.name = "lid", .task = "tyo", .hint = {"obj_*_lid"}});
  EXPECT_EQ(box->Faults(), (common_impl::Names{"no task tyo", "no object obj_box_lid"}));
}
