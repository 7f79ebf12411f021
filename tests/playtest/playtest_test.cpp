/*
 * Checks the play commands at two levels. The fixture runs single lines through Do in the test's
 * own process, against a few boxes on a windowless stage, and compares the text of the Failure.
 * The later tests write whole scripts and hand them to PlayScript, which plays them in forked
 * processes, and read what was printed.
 */
#include "tests/playtest/playtest.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/engine.h"
#include "tests/temp_folder.h"

using engine::Kind;
using engine::Object;

namespace {

// Plays a script with the game's scenes or without any, and answers what it told.
std::pair<bool, std::string> Play(const std::string& text, const TempFolder& folder, const std::string& assets) {
  // The stream is a temporary, so the file is written and closed before PlayScript reads it.
  std::ofstream(folder / "a.play") << text;
  // The capture redirects the output descriptor itself, so lines printed by the forked processes
  // are caught too.
  testing::internal::CaptureStdout();
  const bool well = playtest::PlayScript(folder / "a.play", {assets, folder.Path(), folder.Path()});
  return {well, testing::internal::GetCapturedStdout()};
}

class Playtest : public testing::Test {
 protected:
  void SetUp() override {
    engine::Start({.assets = folder_.Path(), .data = folder_.Path(), .window = false, .sound = false});
    Box("btn_lamp", {100, 100, 50, 50}).OnPress([] { Object("txt_lamp").SetText("on"); });
    engine::Create(Kind::Text, "txt_lamp", engine::Stage()).SetText("off");
    Box("inv_key", {300, 300, 20, 20}).SetDrag(engine::Drag::Move);
    Box("obj_lock", {600, 400, 100, 100}).SetInput(false);
  }
  void TearDown() override { engine::Stop(); }

  static Object Box(const char* name, engine::Rect area) {
    return engine::Create(Kind::Group, name, engine::Stage()).SetHitArea(area).OnPress([] {});
  }

  // What a line answers: "" when it went well.
  static std::string Do(std::vector<std::string> words) {
    try {
      playtest::Do(words);
      return "";
    } catch (const playtest::Failure& failure) {
      return failure.text;
    }
  }

  // Lives longer than the engine: the fixture is built before SetUp and destroyed after TearDown.
  TempFolder folder_;
};

// The window made later covers x from 90 to 145 and the lamp reaches from 100 to 150. The lamp's
// middle at 125 is hidden, so the press has to find the strip of 5 at its right edge.
TEST_F(Playtest, PressesWhereTheObjectIsInFront) {
  Box("wnd_top", {90, 90, 55, 200});
  EXPECT_EQ(Do({"press", "btn_lamp"}), "");
  EXPECT_EQ(Do({"expect", "text", "txt_lamp", "on"}), "");
}

TEST_F(Playtest, TellsWhyAPressIsImpossible) {
  EXPECT_EQ(Do({"press", "btn_bell"}), "expected to reach btn_bell, but there is no btn_bell");
  EXPECT_EQ(Do({"press", "obj_lock"}), "expected to reach obj_lock, but obj_lock takes no input");
  Box("wnd_top", {0, 0, 500, 500});
  EXPECT_EQ(Do({"press", "btn_lamp"}), "expected to reach btn_lamp, but in front of btn_lamp lies wnd_top");
  // The refused press must not have reached the lamp.
  EXPECT_EQ(Do({"expect", "text", "txt_lamp", "off"}), "");
  EXPECT_EQ(Do({"expect", "takes", "btn_lamp"}), "expected takes btn_lamp, but in front of btn_lamp lies wnd_top");
  // Removed first, so that only the lamp's position can be the reason in the next message.
  Object("wnd_top").Delete();
  Object("btn_lamp").SetPosition({-700, 0});
  EXPECT_EQ(Do({"press", "btn_lamp"}),
            "expected to reach btn_lamp, but btn_lamp lies outside the window or covers nothing");
}

// The lock takes no input, yet things can be dropped on it. It is 100 wide, so moving the key by
// 200 clears it wherever the key was dropped.
TEST_F(Playtest, DragsOntoThingsAndByADistance) {
  EXPECT_EQ(Do({"drag", "inv_key", "to", "obj_lock"}), "");
  EXPECT_TRUE(engine::Overlap("inv_key", "obj_lock"));
  EXPECT_EQ(Do({"drag", "inv_key", "by", "-200", "0"}), "");
  EXPECT_FALSE(engine::Overlap("inv_key", "obj_lock"));
}

// The text changes after 5 s: a limit of 2 s is too short, while the second wait, without a
// number, gets 30 s and sees it.
TEST_F(Playtest, WaitsUntilSomethingHoldsOrTheTimeIsOver) {
  engine::After(5, [] { Object("txt_lamp").SetText("dark"); });
  EXPECT_EQ(Do({"until", "2", "text", "txt_lamp", "dark"}),
            "waited 2 s for text txt_lamp dark, but txt_lamp says \"off\"");
  EXPECT_EQ(Do({"until", "text", "txt_lamp", "dark"}), "");
  EXPECT_EQ(Do({"until", "not", "exists", "txt_lamp"}).substr(0, 11), "waited 30 s");
}

TEST_F(Playtest, KnowsItsWords) {
  EXPECT_EQ(Do({"jump"}), "there is no command jump");
  EXPECT_EQ(Do({"press"}), "press can't have 0 words after it");
  EXPECT_EQ(Do({"expect", "not", "open", "x"}), "there is no condition open");
  EXPECT_EQ(Do({"wait", "long"}), "long is no number");
}

// A script's own process ends and begins, and its failures name their line.
TEST(PlaytestScript, GoesOnAfterACrash) {
  const TempFolder folder;
  const auto play = [&](const std::string& text) { return Play(text, folder, folder.Path()); };
  EXPECT_TRUE(play("start  # afresh\n\nwait 1\ncrash\nwait 1\nrestart\nshot a.png\n").first);
  EXPECT_TRUE(std::filesystem::exists(folder / "a.png"));
  const auto [well, told] = play("start\ncrash\n\nexpect exists \"btn_# 1\"\n");
  EXPECT_FALSE(well);
  EXPECT_EQ(told, (folder / "a.play") + ":4: expected exists btn_# 1, but there is no btn_# 1\n");
}

TEST(PlaytestScript, BeginsOnlyWhereThereIsSomething) {
  const TempFolder folder;
  const auto tells = [&](const std::string& text) { return Play(text, folder, ASSETS).second; };
  EXPECT_NE(tells("start nowhere\n").find(":1: there is no level nowhere"), std::string::npos);
  EXPECT_NE(tells("start testchapter rm_none\n").find(":1: testchapter has no room rm_none"), std::string::npos);
}

TEST(PlaytestScript, TellsWhenNothingIsLeftToDo) {
  const TempFolder folder;
  const auto [well, told] = Play("start testchapter\nfollow any 1 until done use_wings\n", folder, ASSETS);
  EXPECT_FALSE(well);
  // The message has to name a step that is still open, not just say that play is stuck.
  EXPECT_NE(told.find(":2: nothing can be done any more, in "), std::string::npos) << told;
  EXPECT_NE(told.find(" win_clock"), std::string::npos) << told;
}

}  // namespace
