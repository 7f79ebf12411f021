// Scenes of the story, which the player watches or skips.
#include "engine/object.h"
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/buttons.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/rooms.h"
#include "tests/game/game_test.h"

using namespace common;
using engine::Object;

namespace {

// The smallest room that can play a scene. It has no story of its own, and the using line lets the
// fixture call PlayVideo from outside the class.
struct Theatre : common_impl::StoryRoom {
  Theatre() : StoryRoom({}) {}
  void Story() override {}
  using StoryRoom::PlayVideo;
};

class StorySceneTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    EnterSquare();
    // The scene starts here, so each test counts its seconds from the start of the scene. The
    // callback writes to the fixture, which also owns the room.
    theatre_.PlayVideo({.event = "vid_lane_agent", .inRoom = "anm_square_plow", .after = [this] { ++ends_; }});
  }

  Theatre theatre_;
  int ends_ = 0;
};

}  // namespace

TEST_F(StorySceneTest, PlaysInTheRoomToItsEnd) {
  // After 4 seconds the scene still plays, after 10 it is over. The other tests lean on these two
  // times.
  Run(4);
  EXPECT_EQ(Object("anm_square_plow").Parent(), Object("rm_square"));
  EXPECT_EQ(ends_, 0);
  Run(6);
  EXPECT_EQ(ends_, 1);
  EXPECT_TRUE(IsEventDone("vid_lane_agent"));
}

TEST_F(StorySceneTest, EndsOnceWhenItIsSkipped) {
  Run(4);
  Do({"press", "obj_int_dialog_video_skip"});
  EXPECT_EQ(ends_, 1);
  // Goes past the time at which the scene would have ended by itself, to show that the end is not
  // told a second time.
  Run(6);
  EXPECT_EQ(ends_, 1);
}

TEST_F(StorySceneTest, APressBeforeTheSkipButtonComesCountsWhenItIsThere) {
  Run(1);
  Press(Object("obj_int_dialog_video_skip").FieldMiddle());
  EXPECT_EQ(ends_, 0);
  // Now 4 seconds have gone by, when an unskipped scene would still be playing. The end can
  // therefore only come from the early press, which was kept.
  Run(3);
  EXPECT_EQ(ends_, 1);
}

TEST_F(StorySceneTest, TheNextSceneWaitsUntilThisOneHasFadedOut) {
  Run(4);
  Do({"press", "obj_int_dialog_video_skip"});
  // Asked for in the same moment as the skip, while the first scene is still on its way out. Both
  // ends have to be told, and the inventory has to take input again afterwards.
  theatre_.PlayVideo({.event = "vid_square_crash", .after = [this] { ++ends_; }});
  Run(30);
  EXPECT_EQ(ends_, 2);
  EXPECT_TRUE(Object("int_inventory").TakesInput());
}

TEST_F(StorySceneTest, StandsStillUnderTheOptions) {
  Run(1);
  common_impl::ButtonMenu_Click();
  // Twice as long as the scene needs, so its clock must have stood still. Once the options are
  // closed, 10 seconds are enough for the rest.
  Run(20);
  EXPECT_EQ(ends_, 0);
  EXPECT_FALSE(Object("dialog_options_button_credits").Visible());
  Do({"press", "dialog_options_button_right"});
  Run(10);
  EXPECT_EQ(ends_, 1);
}

// Uses the plain fixture, as the scene that StorySceneTest starts would get in the way.
TEST_F(GameTest, WhoComesInDoesNotSeeHowTheSceneEnds) {
  EnterSquare();
  GotoRoom("rm_hall");
  Run(1.1);
  // The room is black while the scene plays, since it would otherwise show a state that the scene
  // has yet to explain. It gets its colour back when the event is done.
  EXPECT_EQ(Object("rm_hall").GetColor().r, 0);
  Do({"until", "60", "done", "vid_hall_attack"});
  EXPECT_EQ(Object("rm_hall").GetColor().r, 1);

  GotoRoom("rm_embankment");  // people run through the room itself
  Run(1.1);
  EXPECT_EQ(Object("rm_embankment").GetColor().r, 1);
}
