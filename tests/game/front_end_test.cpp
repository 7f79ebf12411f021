#include "engine/platform.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/game/game_test.h"

using namespace common;

class FrontEndTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    AddPlayer();
  }
};

TEST_F(FrontEndTest, WhatAWonStoryOpensIsToldOnceAndInTurn) {
  Saved().Of(Story::Std).gamewin = Saved().Of(Story::Ext).gamewin = true;
  for (const char* news : {"str_dialog_common_bonusunlock", "str_dialog_common_secretunlock", ""}) {
    LevelSwitch("menu", "game");
    Run(1);
    EXPECT_EQ(engine::Object("txt_dialog_common").Text(), news);
  }
}

TEST_F(FrontEndTest, ThoseWhoTestTheGameJumpIntoAChapter) {
  common::Start();
  Saved().Current().currentroom = "rm_lane";
  engine::PressKey("f1");
  Run(1);
  EXPECT_EQ(room::GetCurrent(), "rm_intro");
  engine::platform::Answer("cheat_build", "1");
  engine::PressKey("f1");
  Run(1);
  EXPECT_EQ(room::GetCurrent(), "rm_square");
}

TEST_F(FrontEndTest, TheCreditsCloseAStoryThatIsOver) {
  for (const bool over : {false, true}) {
    LevelSwitch("testchapter");
    Run(1);
    if (over) SetEventDone("vid_centralhall_autro");
    GotoRoom("rm_credits", over);
    Run(170);
    EXPECT_EQ(room::GetCurrent(), "rm_credits");
    Run(2.5);
    EXPECT_EQ(room::GetCurrent(), over ? "rm_menu" : "rm_yard");
    EXPECT_EQ(Saved().Of(Story::Std).gamewin, over);
  }
}
