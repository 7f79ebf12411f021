// From one chapter to the next.
#include "tests/game/game_test.h"

namespace {

class NextChapterTest : public GameTest {};

TEST_F(NextChapterTest, TheStoryGoesOnWhereChapter1Ends) {
  AddPlayer();
  common::SetEventDone("see_intro");
  common::SetEventDone("vid_office_autro");
  common::Saved().Current().currentroom = "rm_office";  // the game was closed between the chapters
  Enter("level1");
  Run(3);
  EXPECT_EQ(common::Saved().Current().chapter, "level2");
  EXPECT_NE(common::Saved().Current().currentroom, "rm_office");
}

}  // namespace
