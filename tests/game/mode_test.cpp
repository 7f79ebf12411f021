// What the player's mode and the machine's mode change, each thing by its switch, and that they change nothing else.
#include "game/shared/mod_common/mode.h"

#include "engine/cursor.h"
#include "engine/node.h"
#include "engine/settings.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/levels/common/mod_common_impl/map.h"
#include "game/levels/common/mod_common_impl/puzzle_buttons.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/common/mod_common_impl/tutorial.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/game/game_test.h"

using namespace common;
using namespace common_impl;
using namespace engine;

namespace {

using Names = std::set<std::string>;

// Joins the name of each help to its switch, so that the test can turn them off one by one. The
// names must be those that Helps reports.
const std::map<std::string, bool GamemodeCustom::*> SWITCHES = {
    {"skip", &GamemodeCustom::skip},         {"hint", &GamemodeCustom::hint},
    {"cursor", &GamemodeCustom::cursor},     {"plus_inv", &GamemodeCustom::plus_inv},
    {"tutorial", &GamemodeCustom::tutorial}, {"sparkle_area", &GamemodeCustom::sparkle_area},
    {"tasks", &GamemodeCustom::tasks},       {"sparkle_ho", &GamemodeCustom::sparkle_ho},
    {"text", &GamemodeCustom::text},
};

class ModeTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    EnterSquare();
    ASSERT_EQ(room::GetCurrent(), "rm_square");
  }

  // A sparkle is hidden by a crop without width. One that has no crop shows its whole picture,
  // hence the default of width 1.
  static bool Sparkles(const Object& sparkle) { return sparkle.Get()->crop.value_or(Rect{0, 0, 1, 1}).w > 0; }
  // What the message box says to a press.
  static std::string Refusal(void (*press)(bool)) {
    // Emptied first, so that a message from an earlier press is not read as the answer to this
    // one.
    Object("txt_int_dialog").SetText("");
    press(false);
    return Object("txt_int_dialog").Text();
  }

  // What helps the player now, by the names of the switches.
  static Names Helps() {
    Names helps;
    const auto add = [&](const char* help, bool on) {
      if (on) helps.insert(help);
    };
    // "Not ready" is the answer of a button that exists in this mode but is still charging. In a
    // mode without it the text is another, so these two checks rely on uncharged buttons.
    add("hint", Refusal(ButtonHint_Click) == "hnt_not_ready");
    add("skip", Refusal(ButtonSkip_Click) == "str_skip_not_ready");
    // Back to the default first, or a cursor left from the last call would pass for one that was
    // set now.
    engine::ShowCursor(CURSOR_DEFAULT);
    SetCursor(CURSOR_GET);
    add("cursor", CurrentCursor() == CURSOR_GET);
    add("plus_inv", Object("spr_manbag_plus").Visible());
    add("sparkle_area", Sparkles("gfx_square_bus"));
    add("sparkle_ho", Sparkles("gfx_square_elf_1"));
    EXPECT_EQ(Sparkles("gfx_square_elf_1"), Sparkles("gfx_square_storehos"));
    // The save is written anew on each call, with only the first page as shown. Otherwise the
    // second page would count as seen after the first call and not open again.
    Saved().Current().see_tutorial = {.shown = {"tutorial_page_1"}};
    TutorialShow("tutorial_page_2");
    add("tutorial", IsTutorialOpen("tutorial_page_2"));
    add("tasks", !GetMapRooms().tasks.empty());
    // The remark on a wrong use has to come in every mode, so it is expected here and not reported
    // as a help. The "text" switch concerns other remarks, such as bbt_a below.
    WrongApply();
    Run(1);
    EXPECT_TRUE(Object("txt_int_blackbartext").Text().starts_with("bbt_wrongapply_"));
    ShowBbt("bbt_a");
    Run(1);
    add("text", Object("txt_int_blackbartext").Text() == "bbt_a");
    return helps;
  }

  // All that answers a press in the room and its close-ups.
  static Names Pressable() {
    Names names;
    for (const char* place : {"rm_square", "zz_bus", "zz_fountain", "zz_store", "zz_snowpile"}) Look(place, names);
    return names;
  }

 private:
  static void Look(const Object& object, Names& names) {
    // An object that is inactive or takes no input also shuts off everything below it, so the
    // search does not go into its children.
    if (!object.Active() || !object.Input()) return;
    if (object.GetHandlers().press) names.insert(object.Name());
    for (const Object& child : object.Children()) Look(child, names);
  }
};

}  // namespace

TEST_F(ModeTest, EachGameModeHelpsAsItSays) {
  Names all;
  for (const auto& [name, help] : SWITCHES) all.insert(name);
  // Taken before any mode is set; every mode is compared with it, since a mode may take help away
  // but must not change what can be pressed.
  const Names pressable = Pressable();
  const auto expect = [&](GameMode mode, const Names& missing) {
    Saved().gamemode = mode;
    // The saved mode has no effect on what is already in the scene until this is called.
    UpdateGameMode();
    Names helps = all;
    for (const std::string& name : missing) helps.erase(name);
    EXPECT_EQ(Helps(), helps) << "in mode " << static_cast<int>(mode);
    EXPECT_EQ(Pressable(), pressable);
  };

  expect(GameMode::Custom, {});
  for (const auto& [name, help] : SWITCHES) {
    // All switches go back to their defaults before one is turned off, so a missing help can be
    // laid to that switch alone.
    Saved().gamemode_custom = {};
    Saved().gamemode_custom.*help = false;
    expect(GameMode::Custom, {name});
  }
  // All switches stay off for the modes that follow. Casual still gives every help, which shows
  // that it does not read them.
  for (const auto& [name, help] : SWITCHES) Saved().gamemode_custom.*help = false;
  expect(GameMode::Custom, all);
  // The switches are the custom mode's alone.
  expect(GameMode::Casual, {});
  expect(GameMode::Advanced, {"sparkle_ho", "tutorial"});
  // Of the nine helps only sparkle_area is left here.
  expect(GameMode::Hardcore, {"hint", "skip", "cursor", "plus_inv", "sparkle_ho", "tutorial", "tasks", "text"});
}

TEST_F(ModeTest, ReducedEffectsOnlyStandStill) {
  const Names pressable = Pressable();
  for (const auto mode : {Performance::Reduced, Performance::FullEffects}) {
    SetPerformance(mode);
    UpdatePerformanceMode();
    // Each of these moves for show only: they stop with reduced effects and must go on again with
    // full ones, which is why Reduced comes first in the loop.
    for (const Object effect : {"obj_square_anim", "anm_square_snow_wind_1", "anm_fountain_snow", "spr_bus_light"}) {
      EXPECT_EQ(effect.Active(), mode == Performance::FullEffects) << effect.Name();
    }
    EXPECT_EQ(Pressable(), pressable);
  }
}

// The lamp is lit by an event in the middle of play, after the mode was set. It must then be
// visible but not active: lit, without its animation.
TEST_F(ModeTest, WithReducedEffectsALampThatGoesOnDoesNotFlicker) {
  SetPerformance(Performance::Reduced);
  SetEventDone("use_storeroomkey");
  CallEventHandler("use_storeroomkey");
  GotoRoom("rm_policestation");
  Run(1.5);
  Do({"press", "gzz_policestation_storeroom"});
  Run(1);
  Do({"press", "obj_storeroom_clk_storeroomkey"});
  Do({"until", "done", "clk_storagedoor"});
  const Object lamp("spr_storeroom_light_2");
  EXPECT_TRUE(lamp.Visible());
  EXPECT_FALSE(lamp.Active());
}

TEST_F(ModeTest, WhoTurnsTheHelpOffLetsGoOfTheHand) {
  engine::ShowCursor(CURSOR_HAND);
  // The mode changes while the hand is showing, and UpdateGameMode is not called. The next
  // SetCursor must still replace the hand, and a later wish for the hand is turned down.
  Saved().gamemode = GameMode::Hardcore;
  SetCursor(CURSOR_DEFAULT);
  EXPECT_EQ(CurrentCursor(), CURSOR_DEFAULT);
  SetCursor(CURSOR_HAND);
  EXPECT_EQ(CurrentCursor(), CURSOR_DEFAULT);
}

TEST_F(ModeTest, ARoomThatShakesItsHeadComesToRestInItsPlace) {
  Answer("");
  Run(.05);
  EXPECT_NE(Object("rm_square").Position().x, 0);
  // Every press comes 0.1 seconds after the last, while the room is still out of place. If a shake
  // took the place where it finds the room as its rest, twelve of them would leave the room
  // shifted.
  for (int press = 0; press < 12; ++press) {
    Answer("");
    Run(.1);
  }
  Run(1);
  EXPECT_EQ(Object("rm_square").Position().x, 0);
}
