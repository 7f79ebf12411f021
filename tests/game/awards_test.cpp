// What earns an award, and the signs that tell of it.
#include "game/levels/common/mod_common_impl/awards.h"

#include "engine/document.h"
#include "engine/strings.h"
#include "game/interface/int_button_collectibles/int_button_collectibles.h"
#include "game/levels/common/mod_common_impl/bonus.h"
#include "game/levels/common/mod_common_impl/collectibles.h"
#include "game/levels/common/mod_common_impl/statistics.h"
#include "game/levels/common/mod_common_impl/tutorial.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/game/interface_test.h"

using namespace common;
using namespace common_impl;
using engine::Object;
using Names = std::set<std::string>;

class AwardsTest : public InterfaceTest {
 protected:
  void SetUp() override {
    InterfaceTest::SetUp();
    engine::Create(engine::Kind::Group, "cmn_timers", level_);
    engine::Create(engine::Kind::Group, "ho_van");
    room::Switch("ho_van");
    // Gives the switch to the search room time to finish before a test begins.
    Run(1);
  }
  static void ForgetStopwatch() { Object("tmr_achiev_van").Delete(); }  // as a reload does
  // One single step of that length, so even 1000 seconds cost next to nothing.
  static void Wait(double seconds) { engine::Tick(seconds); }
  static void LeaveSearch() {
    engine::Create(engine::Kind::Group, "rm_van");
    GotoRoom("rm_van");
    // Long enough for the change of rooms to be over.
    Run(1.5);
  }
  static const Names& Earned() { return Saved().achievements.done; }
};

TEST_F(AwardsTest, EveryBadgeHasItsAwardPictureAndTexts) {
  for (int badge = 1; badge <= 22; ++badge) {
    const std::string name = GetNameAchiev(badge);
    SCOPED_TRACE(badge);
    EXPECT_EQ(GetPosAchiev(name), badge);
    EXPECT_TRUE(engine::HasString("str_achievements_name_" + name));
    EXPECT_TRUE(engine::HasString("str_achievements_description_" + name));
    const std::string picture = "assets/levels/menu/rm_achievements/layers/icon/award_" + std::to_string(badge);
    EXPECT_FALSE(engine::FindPicture(picture).path.empty());
  }
  // One past the last badge has no name, and a name that is no badge has no place.
  EXPECT_EQ(GetNameAchiev(23), "");
  EXPECT_EQ(GetPosAchiev("win"), -1);
}

TEST_F(AwardsTest, SearchesAreTimedOverAllVisits) {
  struct Case {
    double seconds;
    Names earned;
    int quickInARow;
  };
  // Being quick for ho_one_min means less than 60 seconds, and for ho_ten_min slow means more than
  // 600, so the limits themselves earn nothing. The row of quick searches begins at 1 here: up to
  // 180 seconds make it 2, and 181 sets it back to 0.
  for (const auto& [seconds, earned, quickInARow] :
       {Case{59, {"ho_one_min"}, 2}, Case{60, {}, 2}, Case{180, {}, 2}, Case{181, {}, 0}, Case{600, {}, 0},
        Case{601, {"ho_ten_min"}, 0}}) {
    SCOPED_TRACE(seconds);
    Saved() = {};
    Saved().achievements.count["ho_3"] = 1;
    PassingHoStart();
    // The parts add up to the case: for 59 they are 9 + 30 + 20. The 1000 seconds between the
    // visits must not count.
    Wait(seconds - 50);
    PassingHoStop();
    Wait(1000);
    PassingHoStart();
    Wait(30);
    PassingHoStop();
    // The time of earlier visits has to come from the saved state, since the stopwatch object is
    // gone.
    ForgetStopwatch();
    PassingHoStart();
    Wait(20);
    PassingHoWin();
    EXPECT_EQ(Earned(), earned);
    EXPECT_EQ(Saved().achievements.count["ho_3"], quickInARow);
  }
}

TEST_F(AwardsTest, ManyThingsFoundAtAGlance) {
  struct Case {
    std::vector<double> finds;
    Names earned;
  };
  // The moments of the finds, in seconds. Three finds must lie less than 3 seconds apart from
  // first to last: 1, 2, 4 span exactly 3 and fail, while 2, 4, 4.5 span 2.5. Five finds need less
  // than 5, as 21.5 to 26.4 does with 4.9.
  for (const auto& [finds, earned] :
       {Case{{1, 2, 3}, {"ho_three_obj_three"}}, Case{{1, 2, 4}, {}}, Case{{1, 2, 4, 4.5}, {"ho_three_obj_three"}},
        Case{{5, 10, 11, 12.5}, {"ho_three_obj_three"}}, Case{{2, 4, 6, 8, 10, 12}, {}},
        Case{{20, 21.5, 23, 24.5, 25.5, 26.4}, {"ho_five_obj_five", "ho_three_obj_three"}}}) {
    Saved() = {};
    ForgetStopwatch();
    PassingHoStart();
    double now = 0;
    for (const double find : finds) {
      // exchange gives the moment of the last find and stores this one, so each wait is the gap
      // between the two.
      Wait(find - std::exchange(now, find));
      PassingHoCheck();
    }
    EXPECT_EQ(Earned(), earned) << "after " << finds.back();
  }
}

TEST_F(AwardsTest, HelpEarnsNothing) {
  // The first round is won without help and counts. The second is skipped, so the count stays at 1
  // in both.
  for (const char* help : {"", "skip_clk"}) {
    PassingMgStart("safe");
    Wait(60);
    if (*help) Event("win_safe").own.Set(help, true);
    PassingMgWin("safe");
    EXPECT_EQ(Saved().achievements.count["win_mg"], 1);
  }
  EXPECT_EQ(Earned(), Names{"mg_one_min"});
  Event("win_van").own.Set("hint_clk", true);
  PassingHoWin();
  EXPECT_EQ(Saved().achievements.count["win_ho"], 0);
}

TEST_F(AwardsTest, AReplayCountsOnceUnlessItWasSkipped) {
  const int& count = Saved().achievements.count["win_secretroom"];
  // The ship is won twice but counts once, so three wins make 2.
  for (const char* search : {"ship_scr", "store_scr", "ship_scr"}) PassingHoWinScr(search);
  EXPECT_EQ(count, 2);
  // A skipped win neither counts nor marks the room as done. The first honest win after it
  // therefore still makes 3, and its replay adds nothing.
  Event("win_van_scr").own.Set("skip_clk", true);
  PassingMgWinScr("van_scr");
  EXPECT_EQ(count, 2);
  Event("win_van_scr").own.Set("skip_clk", false);
  for (int again = 0; again < 2; ++again) PassingMgWinScr("van_scr");
  EXPECT_EQ(count, 3);
}

TEST_F(AwardsTest, AwardsEarnedTogetherAreToldInTurn) {
  interface::WidgetAdd(interface::InterfaceWidget_achievements);
  LeaveSearch();
  const Object name("txt_int_achievements_achiev_name");
  // The award given twice is earned once and told once.
  for (const char* award : {"ho_one_min", "ho_one_min", "mg_one_min", "ho_ten_min"}) GiveAchiev(award);
  EXPECT_EQ(Earned().size(), 3u);  // before they are told: a level that ends now takes none away
  Run(0.2);
  // Each sign is up for a little less than 3.3 seconds before the next one takes over. The last
  // name stands twice because nothing follows it and the text stays.
  for (const char* told : {"ho_one_min", "mg_one_min", "ho_ten_min", "ho_ten_min"}) {
    EXPECT_EQ(name.Text(), std::string("str_achievements_name_") + told);
    Run(3.3);
  }
  // Winning five searches brings two more awards, from 3 to 5.
  for (int count = 0; count < 5; ++count) CountForAchiev("win_ho");
  EXPECT_EQ(Earned().size(), 5u);
}

TEST_F(AwardsTest, AnAwardWaitsUntilSearchAndTalkAreOver) {
  interface::WidgetAdd(interface::InterfaceWidget_achievements);
  const Object talk = engine::Create(engine::Kind::Group, "int_dialog_character"), sign("obj_int_achievements");
  GiveAchiev("ho_one_min");
  Run(2);
  EXPECT_FALSE(sign.Visible());
  // The end of the talk alone isn't enough, because the player is still in the search room.
  // Leaving that room lets the sign come.
  talk.SetVisible(false);
  Run(1);
  EXPECT_FALSE(sign.Visible());
  LeaveSearch();
  EXPECT_TRUE(sign.Visible());
}

class ToastTest : public AwardsTest {
 protected:
  void SetUp() override {
    AwardsTest::SetUp();
    interface::WidgetAdd(interface::InterfaceWidget_collectibles);
  }
  static Object Sign() { return "obj_int_button_collectibles"; }
};

TEST_F(ToastTest, ItLeavesWhenItWasRead) {
  interface::CollectibleShow("1_1");
  Run(2.5);
  interface::CollectibleShow("1_2");  // back to the edge and in again
  Run(.6);
  // At -160 the sign is off the edge, at 100 it stands in its place. The second collectible must
  // not just swap the content while the sign is in view.
  EXPECT_NEAR(Sign().Position().x, -160, 1);
  Run(2.5);
  EXPECT_NEAR(Sign().Position().x, 100, 1);
  const engine::Handlers button = Object("obj_int_button_collectibles_button").GetHandlers();
  // The sign stays for as long as the pointer rests on its button, far beyond its usual time, and
  // goes soon after the pointer leaves.
  button.enter();
  Run(10);
  EXPECT_NEAR(Sign().Position().x, 100, 1);
  button.leave();
  Run(.8);
  EXPECT_FALSE(Sign().Visible());
}

TEST_F(ToastTest, TheFirstOneWaitsForTheTutorial) {
  interface::WidgetAdd(interface::InterfaceWidget_Tutorial);
  for (const bool answered : {true, false}) {
    // Set anew in each round, so that the tutorial is open again after the answer in the round
    // before.
    Saved().Current().see_tutorial = {.shown = {"tutorial_page_1"}};
    interface::CollectibleShow("1_1");
    Run(10);
    EXPECT_TRUE(Sign().Visible());
    // Either an answer or passing over the tutorial lets the waiting sign go.
    answered ? Tutorial_Click("yes") : TutorialPass();
    Run(.8);
    EXPECT_FALSE(Sign().Visible());
  }
  interface::CollectibleShow("1_2");
  // With the tutorial over, the next sign leaves by itself.
  Run(3.3);
  EXPECT_FALSE(Sign().Visible());
}

TEST_F(ToastTest, APressMeantForWhatItCoversGetsThere) {
  const Object door = engine::Create(engine::Kind::Group, "obj_van_door", "ho_van");
  int opened = 0;
  // Wide enough to lie under the whole sign, wherever that stands.
  door.SetHitArea({-999, 0, 1999, 999}).OnPress([&] { ++opened; });
  for (const bool closed : {true, false}) {
    interface::CollectibleShow("1_1");
    Run(1);
    // In the first round the door takes input, so the press opens it through the sign. In the
    // second it takes none, so opened stays 1. The sign goes away both times.
    door.SetInput(closed);
    engine::PointerMove(Sign().FieldPosition());
    engine::PointerDown();
    EXPECT_EQ(opened, 1);
    Run(.8);
    EXPECT_FALSE(Sign().Visible());
  }
}

TEST_F(AwardsTest, ATornPhotoIsSeenWithItsLastPiece) {
  interface::WidgetAdd(interface::InterfaceWidget_collectibles2);
  for (const int piece : {8, 2, 3, 1, 5, 6, 7, 4}) {
    // The other photo gets as many pieces, in another order: 8 gives its piece 1, and 2 gives its
    // piece 3. A count that mixed the two would reach eight after four rounds and show the photo
    // too early.
    GetCollectDone("get_collect_2_1_" + std::to_string(piece % 8 + 1));  // of another photo
    GetCollectDone("get_collect_2_3_" + std::to_string(piece));
    // Piece 4 comes last, so the photo may be seen in that round alone.
    EXPECT_EQ(Object("spr_int_button_collectibles2_photo").Visible(), piece == 4);
  }
}

TEST_F(AwardsTest, ASideTripBringsTheInterfaceBackAsItWas) {
  for (const auto& widget : {interface::InterfaceWidget_BtnHint, interface::InterfaceWidget_BtnSkip})
    interface::WidgetAdd(widget);
  const Object hint("int_button_hint"), skip("int_button_skip");
  // Hidden before the trip, so it must still be hidden after it. Showing everything again on the
  // way back would fail at the end.
  skip.SetVisible(false);
  EnterBonusRm("rm_achievements");  // this level has no such room
  Run(1);
  // An entry that can't happen must not leave the interface hidden, since no exit would bring it
  // back.
  EXPECT_TRUE(hint.Visible());

  engine::Create(engine::Kind::Group, "rm_achievements");
  EnterBonusRm("rm_achievements");
  Run(1.5);
  EXPECT_EQ(room::GetCurrent(), "rm_achievements");
  // The button must neither be seen nor take input during the trip, and both come back after it.
  EXPECT_FALSE(hint.Visible() || hint.Input());
  ExitBonusRm();
  Run(1);
  EXPECT_TRUE(hint.Visible() && hint.Input());
  EXPECT_FALSE(skip.Visible());
}
