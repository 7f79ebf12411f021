/*
 * Checks the scroll that tells the player of finished and new tasks. A finished task is told first
 * and the next one after it, while the save holds the next one from the beginning. The callback
 * given to KeyTaskDone lets the story go on, and it has to come once, even if the scroll is
 * interrupted. The tests run in a game that has been entered with a player, and they read the text
 * from the scroll's own objects.
 */
#include "engine/object.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/interface/int_task/int_task.h"
#include "game/levels/common/mod_common_impl/back.h"
#include "game/levels/common/mod_common_impl/buttons.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/rooms.h"
#include "tests/game/game_test.h"

using namespace common;
using engine::Object;

class TaskTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    AddPlayer();
    Enter("testchapter");
  }
  // Header and description in one string. It reads the texts and not whether they can be seen, so
  // tests that care for that ask for the scroll's alpha.
  static std::string Told() {
    return Object("txt_int_dialog_task_header").Text() + " " + Object("txt_int_dialog_task_description").Text();
  }
};

TEST_F(TaskTest, TheNextTaskHoldsBeforeItIsTold) {
  bool over = false;
  interface::KeyTaskDone("reach_police", "banish_monster", [&] { over = true; });
  // Two scrolls follow each other, each closed by its own press of the back key. In both rounds
  // the save already names the new task, so leaving between them loses nothing.
  for (const char* told : {"str_dialog_task_header_done_task str_dialog_task_reach_police",
                           "str_dialog_task_header_new_task str_dialog_task_banish_monster"}) {
    Run(4);
    EXPECT_EQ(Told(), told);
    EXPECT_EQ(Saved().Current().task_current, "banish_monster");
    EXPECT_FALSE(over);
    common_impl::AndroidBackPressed();  // closes the scroll, and not what lies below
  }
  Run(1);
  EXPECT_TRUE(over);
  // A back key that fell through the scroll would have opened the options.
  EXPECT_FALSE(DialogWindowShown("options"));
}

TEST_F(TaskTest, PraiseGoesByItself) {
  bool over = false;
  // With "none" no other task follows. Nothing is pressed in this test, so the scroll has to leave
  // by itself.
  interface::KeyTaskDone("off_machine", "none", [&] { over = true; });
  Run(2);
  EXPECT_EQ(Object("obj_int_dialog_task").Alpha(), 0);  // what has changed is seen first
  Run(8);
  EXPECT_TRUE(over);
}

TEST_F(TaskTest, GivesWayToAnItemAndComesAgain) {
  int told = 0;
  interface::KeyTaskDone("reach_police", "banish_monster", [&] { ++told; });
  Run(4);
  common_impl::AndroidBackPressed();  // "Done!" is read, and the next task begins to be told
  // The item comes while the second scroll is on its way. The scroll makes room, and the story is
  // told to go on at once instead of waiting for its return.
  interface::InventoryItemAdd("inv_key", "spr_yard_key");
  Run(1);
  EXPECT_EQ(Object("obj_int_dialog_task").Alpha(), 0);
  EXPECT_EQ(told, 1);  // the story goes on
  Run(4);
  EXPECT_EQ(Object("obj_int_dialog_task").Alpha(), 1);
  EXPECT_EQ(Told(), "str_dialog_task_header_new_task str_dialog_task_banish_monster");
  common_impl::AndroidBackPressed();
  Run(1);
  // Closing the scroll that came back must not call the callback again.
  EXPECT_EQ(told, 1);
}

TEST_F(TaskTest, EachStoryHasItsOwn) {
  interface::KeyTaskAdd("reach_police");
  // Tasks are kept for each story, so the one added from here on must leave that of Story::Std
  // alone.
  Saved().currentprogress = Story::Ext;
  interface::KeyTaskAdd("get_room");
  EXPECT_EQ(Saved().Of(Story::Std).task_current, "reach_police");
}

TEST_F(TaskTest, IsToldWhereItCanBeRead) {
  struct Case {
    const char* task;
    engine::Callback cover, comeBack;
  };
  // Two ways to cover the room, each with its way back: the map, closed by the back key, and
  // another room in front of it.
  for (const auto& [task, cover, comeBack] :
       {Case{"reach_police", common_impl::ButtonMap_Click, common_impl::AndroidBackPressed},
        Case{"banish_monster", [] { GotoRoom("rm_cellar", false); }, [] { GotoRoom(GetCurrentRoom()); }}}) {
    cover();
    Run(1.5);
    interface::KeyTaskAdd(task);
    Run(3);
    const std::string told = std::string("str_dialog_task_header_new_task str_dialog_task_") + task;
    // The scroll had 3 seconds to come and has not told the task, because it waits for the room to
    // be in sight.
    EXPECT_NE(Told(), told);
    comeBack();
    Run(5);
    EXPECT_EQ(Told(), told);
    // Closes the scroll, so that the next case starts with a free room.
    common_impl::AndroidBackPressed();
    Run(1);
  }
}
