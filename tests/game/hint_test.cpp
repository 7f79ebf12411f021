// The way to the next step, and how the buttons that help charge.
#include "game/levels/common/mod_common_impl/hint.h"

#include "engine/bus.h"
#include "game/interface/int_button_hint/int_button_hint.h"
#include "game/interface/int_button_skip/int_button_skip.h"
#include "game/levels/common/mod_common_impl/puzzle_buttons.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/mode.h"
#include "tests/game/interface_test.h"

using namespace common;
using namespace common_impl;
using engine::Object;

namespace {

// Five records, from a place in the open room (TAKE) to a close-up within a close-up (USE_DEEP).
// The two others have a way of their own: IN_ITEM leads into an item that opens, WIN to a puzzle.
const HintRecord TAKE{.room = "rm_a", .place = "spr_key"};
const HintRecord TAKE_INSIDE{.room = "rm_a", .zz = "zz_1", .zz_gate = "gzz_1", .place = "spr_key"};
const HintRecord USE_DEEP{.room = "rm_a",
                          .zz = "zz_1",
                          .zz_gate = "gzz_1",
                          .subzz = "zz_2",
                          .subzz_gate = "gzz_2",
                          .item = "inv_key",
                          .place = "obj_lock"};
const HintRecord IN_ITEM{.room = "int_deploy_inv", .zz = "deploy_inv_bag", .zz_gate = "inv_bag", .place = "obj_zip"};
const HintRecord WIN{.room = "rm_a", .zz = "mg_van", .zz_gate = "gmg_van"};

// Puts a space between words but none before the first, so an empty list gives "" and can be
// compared with a case that expects no pointers.
std::string Join(const std::vector<std::string>& words) {
  std::string text;
  for (const std::string& word : words) text += (text.empty() ? "" : " ") + word;
  return text;
}

}  // namespace

TEST(Hint, ShowsTheWayFromWhereverThePlayerIs) {
  struct Case {
    const HintRecord& record;
    HintPlace place;
    std::string pointers, travel;
    bool spends;
    std::string sounds;
  };
  const std::string exit = "obj_int_frame_subroom_button_";
  // A place is the room, then the close-up, then the open item. Only a hint that points at the
  // goal itself, or a WIN asked for inside its puzzle, is spent; one that shows a gate, an exit or
  // a room to travel to is free. USE_DEEP from zz_1 points at gzz_2 for nothing, and from zz_2 at
  // inv_key and obj_lock, which costs the charge.
  const Case cases[] = {
      {TAKE, {"rm_a"}, "spr_key", "", true, "aud_hint_circle"},
      {TAKE, {"rm_a", "zz_1"}, exit + "zz_1", "", false, "aud_hint_circle"},
      {TAKE, {"rm_b", "zz_5"}, "", "rm_a", false, "aud_hint_txt_sfx"},
      {TAKE_INSIDE, {"rm_a"}, "gzz_1", "", false, "aud_hint_circle"},
      {TAKE_INSIDE, {"rm_a", "zz_1"}, "spr_key", "", true, "aud_hint aud_hint_circle"},
      {TAKE_INSIDE, {"rm_a", "zz_3"}, exit + "zz_3", "", false, "aud_hint_circle"},
      {USE_DEEP, {"rm_a", "zz_1"}, "gzz_2", "", false, "aud_hint_circle"},
      {USE_DEEP, {"rm_a", "zz_2"}, "inv_key obj_lock", "", true, "aud_hint aud_hint_circle"},
      {IN_ITEM, {"rm_b"}, "inv_bag", "", false, "aud_teleport"},
      {IN_ITEM, {"rm_b", "", "deploy_inv_can"}, "inv_bag", "", false, "aud_teleport"},
      {IN_ITEM, {"rm_b", "", "deploy_inv_bag"}, "obj_zip", "", true, "aud_hint aud_hint_circle"},
      {WIN, {"rm_a"}, "gmg_van", "", false, "aud_hint_circle"},
      {WIN, {"mg_van"}, "", "", true, ""},
  };
  for (const Case& test : cases) {
    SCOPED_TRACE(test.record.zz + " from " + test.place.room + " " + test.place.subroom + " " + test.place.item);
    const Hint hint = FindWay(test.record, test.place);
    EXPECT_EQ(Join(hint.pointers), test.pointers);
    EXPECT_EQ(hint.travel, test.travel);
    EXPECT_EQ(hint.spends, test.spends);
    EXPECT_EQ(Join(hint.sounds), test.sounds);
  }
}

class RechargeTest : public InterfaceTest {
 protected:
  // The dialog is needed beside the two buttons, because Ready reads the refusal from its text.
  void SetUp() override {
    InterfaceTest::SetUp();
    interface::WidgetAdd(interface::InterfaceWidget_Dialog);
    interface::WidgetAdd(interface::InterfaceWidget_BtnHint);
    interface::WidgetAdd(interface::InterfaceWidget_BtnSkip);
    hint_ = interface::Loaded<interface::IntButtonHint>();
    skip_ = interface::Loaded<interface::IntButtonSkip>();
  }
  // Changing the saved mode alone tells the buttons nothing; the event is what lets them fit a
  // running wait to the new mode.
  static void SetMode(GameMode mode) {
    Saved().gamemode = mode;
    engine::Send(GameModeChanged{});
  }
  static double Wait() { return Object("tmr_int_button_hint_reload").TimerSeconds(); }
  // Whether a press finds the button charged.
  static bool Ready() {
    // The text is emptied before the press, or a refusal left by an earlier call would be taken
    // for the answer to this one. The press is a real one, through the button's own handler.
    const Object answer("txt_int_dialog");
    answer.SetText("");
    Object("obj_int_button_hint_button").GetHandlers().press();
    return answer.Text() != "hnt_not_ready";
  }

  interface::IntButtonHint* hint_ = nullptr;
  interface::IntButtonSkip* skip_ = nullptr;
};

TEST_F(RechargeTest, TheWaitFollowsTheGameMode) {
  struct Case {
    GameMode mode;
    bool custom;
    double share, seconds;
  };
  Saved().gamemode_custom.hint_value = 15;
  // The seconds are the mode's full wait times the share, cut to whole seconds: .55 of 30 is 16.5
  // and gives 16, .01 of 60 is 0.6 and gives 0. A share above 1 counts as 1. Custom takes its 15
  // from hint_value, but waits 60 when its hint switch is off.
  for (const auto& [mode, custom, share, seconds] :
       {Case{GameMode::Casual, true, 1, 30}, Case{GameMode::Casual, true, .55, 16},
        Case{GameMode::Advanced, true, 1, 60}, Case{GameMode::Advanced, true, .01, 0},
        Case{GameMode::Custom, true, 1, 15}, Case{GameMode::Custom, false, 1, 60},
        Case{GameMode::Hardcore, true, .5, 30}, Case{GameMode::Casual, true, 1e9, 30}}) {
    Saved().gamemode = mode;
    Saved().gamemode_custom.hint = custom;
    // Ends the wait that the case before has left, so that each case begins with a charged button.
    hint_->Reload(0);
    hint_->Reload(share);
    // The timer is read only while a wait runs; a wait cut to 0 seconds has none to ask.
    EXPECT_EQ(hint_->GetTime() > 0 ? Wait() : 0, seconds);
  }
}

TEST_F(RechargeTest, IsReadyWhenItHasLitUpAgain) {
  EXPECT_TRUE(Ready());
  hint_->Spend();
  EXPECT_FALSE(Ready());
  // Half of the 30 seconds leaves a share of 0.5. At 30.1 seconds the share is 0, yet a press is
  // still refused: the button must light up first, which is over within one more second.
  Run(15);
  EXPECT_NEAR(hint_->GetTime(), 0.5, 0.01);
  Run(15.1);
  EXPECT_EQ(hint_->GetTime(), 0);
  EXPECT_FALSE(Ready());
  Run(1);
  EXPECT_TRUE(Ready());

  hint_->Reload(1);
  // A reload with 0 makes the button ready at once, without the time for lighting up that follows
  // a real wait.
  hint_->Reload(0);
  EXPECT_TRUE(Ready());
  EXPECT_EQ(hint_->GetTime(), 0);
}

// After 40 of 60 seconds a third is left. Hardcore also waits 60, so 20 seconds remain; Casual
// waits 30, so the same third is 10. The last check is looser because the timer holds whole
// seconds.
TEST_F(RechargeTest, AnotherModeKeepsTheShareOfTheWait) {
  SetMode(GameMode::Advanced);
  hint_->Reload(1);
  Run(40);
  SetMode(GameMode::Hardcore);
  EXPECT_NEAR(Wait(), 20, 0.01);
  EXPECT_FALSE(Object("obj_int_button_hint_button").Input());
  SetMode(GameMode::Casual);
  EXPECT_NEAR(Wait(), 10, 1);
  EXPECT_TRUE(Object("obj_int_button_hint_button").Input());
}

// MiniGameShow is true only for a puzzle that was not shown before, and MiniGameHide only if the
// puzzle was open. The van runs 10 of 30 seconds, so 2/3 are left when it comes back: the 40
// seconds spent in the safe charge the safe alone.
TEST_F(RechargeTest, EachPuzzleKeepsItsCharge) {
  EXPECT_TRUE(MiniGameShow("van"));
  EXPECT_EQ(skip_->GetTime(), 1);
  Run(10);
  EXPECT_FALSE(Object("obj_int_button_hint_impl").Visible());
  EXPECT_TRUE(MiniGameHide("van"));

  EXPECT_TRUE(MiniGameShow("safe"));
  Run(40);
  EXPECT_TRUE(MiniGameHide("safe"));

  EXPECT_FALSE(MiniGameShow("van"));
  EXPECT_NEAR(skip_->GetTime(), 2. / 3, 0.05);  // whole seconds
  EXPECT_TRUE(MiniGameHide("van"));
  MiniGameShow("safe");
  EXPECT_EQ(skip_->GetTime(), 0);
  MiniGameHide("safe");
  EXPECT_FALSE(MiniGameHide("safe"));
}

TEST_F(RechargeTest, APuzzleInAnItemGivesTheButtonsBack) {
  std::string pressed;
  const auto calls = [&](const std::string& puzzle) {
    // The name is copied into the call, since the parameter is gone when the button is pressed;
    // `pressed` is shared by reference and has to outlive both puzzles.
    return PuzzleCalls{.reset = [=, &pressed] { pressed = puzzle; }};
  };
  MiniGameShow("van", calls("van"));
  Run(20);
  // The second puzzle opens over the first without hiding it. It begins with a full wait and takes
  // the reset button; once it is hidden, the van has its own call back and the 1/3 it had left
  // after 20 of 30 seconds. The hint button stays hidden, as a puzzle is still open.
  MiniGameShow("manbag", calls("manbag"));
  EXPECT_EQ(skip_->GetTime(), 1);
  ButtonReset_Click();
  EXPECT_EQ(pressed, "manbag");
  MiniGameHide("manbag");
  ButtonReset_Click();
  EXPECT_EQ(pressed, "van");
  EXPECT_NEAR(skip_->GetTime(), 1. / 3, 0.05);
  EXPECT_FALSE(Object("obj_int_button_hint_impl").Visible());
}
