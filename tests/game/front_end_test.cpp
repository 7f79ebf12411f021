/*
 * Plays what surrounds the chapters: the menu and its news, the credits, the hint's timer carried
 * between levels, and the start on a phone. The tests change the saved game, the settings or the
 * platform's answers first, then enter a level or start the game, and read the room, the buttons
 * and the dialogs after some time. What is to take effect must therefore be set before the switch
 * or the start that reads it.
 */
#include <fstream>

#include "engine/platform.h"
#include "engine/settings.h"
#include "engine/sound.h"
#include "game/levels/common/mod_common_impl/back.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/game/game_test.h"

using namespace common;

class FrontEndTest : public GameTest {
 protected:
  // The base class starts the engine, without which no player can be added.
  void SetUp() override {
    GameTest::SetUp();
    AddPlayer();
  }
};

TEST_F(FrontEndTest, WhatAWonStoryOpensIsToldOnceAndInTurn) {
  Saved().Of(Story::Std).gamewin = Saved().Of(Story::Ext).gamewin = true;
  // Both stories are won at once, yet each visit to the menu tells one piece of news, the bonus
  // first. The third visit has nothing left to tell.
  for (const char* news : {"str_dialog_common_bonusunlock", "str_dialog_common_secretunlock", ""}) {
    LevelSwitch("menu");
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
  // The same key did nothing a moment ago. It works once the platform gives this answer, and leads
  // to rm_square, not to the rm_lane saved above.
  engine::platform::Answer("cheat_build", "1");
  engine::PressKey("f1");
  Run(1);
  EXPECT_EQ(room::GetCurrent(), "rm_square");
}

TEST_F(FrontEndTest, TheCreditsCloseAStoryThatIsOver) {
  struct Case {
    bool over, savedThere;
  };
  // Without the closing event the credits lead back to rm_yard, whatever the second argument of
  // GotoRoom() was. With it they lead to the menu and mark the story as won.
  for (const auto& [over, savedThere] : {Case{false, false}, Case{false, true}, Case{true, true}}) {
    LevelSwitch("testchapter");
    Run(1);
    if (over) SetEventDone("vid_centralhall_autro");
    GotoRoom("rm_credits", savedThere);
    // The credits are still on after 170 seconds and gone by 172.5, so both sides of their end are
    // checked.
    Run(170);
    EXPECT_EQ(room::GetCurrent(), "rm_credits");
    Run(2.5);
    EXPECT_EQ(room::GetCurrent(), over ? "rm_menu" : "rm_yard");
    EXPECT_EQ(Saved().Of(Story::Std).gamewin, over);
  }
}

TEST_F(FrontEndTest, TheCreditsAreLeftOnceAndWithTheirMusic) {
  for (const double pressed : {0.7, 1.5, 171.5}) {  // they fade in, they are on, they fade out
    SCOPED_TRACE(pressed);
    Enter("testchapter");
    GotoRoom("rm_credits", false);
    Run(pressed);
    // The presses come 0.3 seconds apart, so later ones fall into a leave already under way. They
    // must not lead further than rm_yard.
    for (int press = 0; press < 4; ++press) {
      common_impl::AndroidBackPressed();
      Run(0.3);
    }
    Run(2);
    EXPECT_EQ(room::GetCurrent(), "rm_yard");
    EXPECT_FALSE(engine::sound::Playing("assets/levels/common/audio/aud_credits_mus"));
    EXPECT_FALSE(engine::sound::Playing("assets/levels/common/audio/aud_credits_env"));
  }
}

TEST_F(FrontEndTest, AHalfChargedHintIsHalfChargedInTheNextChapter) {
  Enter("testchapter");
  Saved().Current().hinttimer = 0.9;  // from an earlier evening
  LevelSwitch("testchapter");
  Run(0.1);
  EXPECT_EQ(Saved().Current().hinttimer, 0);
}

TEST_F(FrontEndTest, TheMenuOffersWhatHasAnAddress) {
  struct Case {
    const char* pages;
    std::set<std::string> offered;
  };
  const TempFolder shipped;
  // A button is offered when its page has an address. The address of the terms brings two, as
  // their button lies behind the gear; the forum has none here and must stay away.
  for (const auto& [pages, offered] :
       {Case{"{}", {}}, Case{R"({"moregames": "https://example.org"})", {"menu_but_moregames"}},
        Case{R"({"terms": "https://example.org"})", {"menu_but_gear", "menu_but_terms"}}}) {
    // The unnamed stream closes at the end of this statement, so the file is fully written before
    // the settings are read.
    std::ofstream(shipped / "config.json") << "{\"pages\": " << pages << "}";
    engine::OpenSettings(shipped.Path(), shipped.Path());
    LevelSwitch("menu");
    Run(1.5);
    std::set<std::string> found;
    for (const char* button : {"menu_but_moregames", "menu_but_gear", "menu_but_terms", "menu_but_forum"}) {
      if (engine::Object(button).Input()) found.insert(button);
    }
    EXPECT_EQ(found, offered);
  }
  // Goes on in the menu of the loop's last case, the one with the gear and the terms. Another case
  // put after it would take these buttons away.
  const engine::Object terms("menu_but_terms");
  EXPECT_FALSE(terms.TakesInput());
  Do({"press", "menu_but_gear"});
  Run(0.5);
  EXPECT_TRUE(terms.TakesInput());
  // Back closes what the gear has opened and goes no further: no dialog may appear.
  common_impl::AndroidBackPressed();
  EXPECT_FALSE(terms.TakesInput());
  EXPECT_FALSE(DialogWindowShown("common"));
}

TEST_F(FrontEndTest, APhoneWaitsForTheGamesSecondFile) {
  for (const char* answer : {"download", "error"}) {
    Launch("android");
    // The answer must be there before Start(), which runs into rm_obb with either one. Only the
    // error opens a dialog there.
    engine::platform::Answer("expansion_file", answer);
    common::Start();
    Run(1.5);
    EXPECT_EQ(room::GetCurrent(), "rm_obb");
    EXPECT_EQ(DialogWindowShown("common"), std::string(answer) == "error");
  }
}

TEST_F(FrontEndTest, APhoneHasNoForumAndSavesItsStrength) {
  Launch("android");
  AddPlayer();
  LevelSwitch("menu");
  Run(1.5);
  EXPECT_EQ(engine::GetPerformance(), engine::Performance::Reduced);
  EXPECT_FALSE(engine::Object("anm_menu_snow").Active());
  EXPECT_FALSE(engine::Object("menu_but_forum").Input());

  engine::SetPerformance(engine::Performance::FullEffects);
  // Launch() stops the engine and starts it on the same data folder, so the choice outlives it
  // only if it is written first. With it saved, the phone's reduced effects no longer apply.
  engine::SaveSettings();
  Launch("android");
  LevelSwitch("menu");
  Run(1.5);
  EXPECT_TRUE(engine::Object("anm_menu_snow").Active()) << "the player wants them";
}
