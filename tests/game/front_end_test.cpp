#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/profiles.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/profile.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/temp_folder.h"

using namespace common;

class FrontEndTest : public testing::Test {
 protected:
  void SetUp() override {
    engine::Start({.assets = ASSETS, .data = folder_.Path(), .window = false, .sound = false});
    engine::profiles::Add("ANNA");
    ProfileStart();
  }
  void TearDown() override { engine::Stop(); }

  static void Wait(double seconds) {
    for (int tick = 0; tick < seconds * 60; ++tick) engine::Tick(1. / 60);
  }

  TempFolder folder_;
};

TEST_F(FrontEndTest, WhatAWonStoryOpensIsToldOnceAndInTurn) {
  Saved().Of(Story::Std).gamewin = Saved().Of(Story::Ext).gamewin = true;
  for (const char* news : {"str_dialog_common_bonusunlock", "str_dialog_common_secretunlock", ""}) {
    LevelSwitch("menu", "game");
    Wait(1);
    EXPECT_EQ(engine::Object("txt_dialog_common").Text(), news);
  }
}

TEST_F(FrontEndTest, TheCreditsCloseAStoryThatIsOver) {
  for (const bool over : {false, true}) {
    LevelSwitch("testchapter");
    Wait(1);
    if (over) SetEventDone("vid_centralhall_autro");
    GotoRoom("rm_credits", over);
    Wait(170);
    EXPECT_EQ(room::GetCurrent(), "rm_credits");
    Wait(2.5);
    EXPECT_EQ(room::GetCurrent(), over ? "rm_menu" : "rm_yard");
    EXPECT_EQ(Saved().Of(Story::Std).gamewin, over);
  }
}
