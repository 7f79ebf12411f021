// When the elf's advice comes, and when it goes.
#include "game/levels/common/mod_common_impl/tutorial.h"

#include "engine/object.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/save.h"
#include "tests/game/game_test.h"

using namespace common_impl;

class TutorialTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    AddPlayer();
    Enter("testchapter");
  }
  // Tells that some advice can be seen, but not which one. IsTutorialOpen asks for a certain page.
  static bool IsSeen() { return engine::Object("int_tutorial").Visible(); }
  static constexpr engine::Vec BESIDE{60, 600};
};

TEST_F(TutorialTest, AnAdviceThatIsFollowedBeforeItIsSaidIsNotSaid) {
  TutorialShow("tutorial_page_2");
  Run(1);
  TutorialShow("tutorial_page_3");
  Run(.1);
  // Page 3 was asked for a tenth of a second ago and has not been said yet. Marking it as shown
  // has to take it back, or it would come up during the next 2 seconds.
  TutorialSetShown("tutorial_page_3");
  Run(2);
  EXPECT_FALSE(IsSeen());
}

TEST_F(TutorialTest, WhoAsksForHelpGetsItAtOnce) {
  for (const auto& [answer, helped] : {std::pair{"yes", true}, {"no", false}, {"skipall", false}}) {
    // Forgets what was shown, as each answer needs the greeting, and it would not come a second
    // time.
    common::Saved().Current().see_tutorial = {};
    TutorialShow("tutorial_page_1");
    Run(1);
    Tutorial_Click(answer);
    Run(2);
    EXPECT_EQ(IsSeen(), helped) << answer;
    // Closes what "yes" has opened, so that the next answer starts without any advice on the
    // screen.
    TutorialPass();
    Run(1);
  }
}

TEST_F(TutorialTest, WhoHasReadItGoesOnByPressingAnything) {
  Tutorial_Click("yes");  // to the offer of help, and the first advice comes
  Run(.5);
  // Comes too soon after the advice to mean that it was read, so it stays. The same press a second
  // later closes it and counts page 2 as shown.
  Press(BESIDE);
  Run(1);
  EXPECT_TRUE(IsSeen());
  Press(BESIDE);
  Run(1);
  EXPECT_FALSE(IsSeen());
  EXPECT_TRUE(IsTutorialShown("tutorial_page_2"));
}

TEST_F(TutorialTest, WhatIsAskedForTooEarlyIsSaidAfterTheGreeting) {
  for (const char* page : {"tutorial_page_3", "tutorial_page_4", "tutorial_page_10"}) {
    common::Saved().Current().see_tutorial = {};
    // A page asked for before the greeting is kept back and not lost: it opens after "yes" without
    // being asked for again.
    TutorialShow(page);
    Run(1);
    EXPECT_FALSE(IsSeen()) << page;
    TutorialShow("tutorial_page_1");
    Run(1);
    Tutorial_Click("yes");
    Run(1);
    EXPECT_TRUE(IsTutorialOpen(page)) << page;
    TutorialPass();
    Run(1);
  }
}

TEST_F(TutorialTest, ItStaysWhereItWasSaidAndIsSaidAgain) {
  // Without this the pages below would wait for the greeting, as in the test before.
  TutorialSetShown("tutorial_page_1");
  for (const char* page : {"tutorial_page_6", "tutorial_page_14"}) {
    TutorialShow(page);
    Run(1);
    common::GotoRoom("rm_cellar");
    Run(2);
    EXPECT_FALSE(IsSeen()) << page;
    // Leaving the room took the advice away without counting it as read. If it had been marked as
    // shown, this call would bring nothing.
    TutorialShow(page);
    Run(1);
    EXPECT_TRUE(IsSeen()) << page;
    common::GotoRoom("rm_yard");
    Run(2);
  }
}
