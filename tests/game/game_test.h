// The game without a window and without sound, with files of its own, on a clock that the test steps.
#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/engine.h"
#include "engine/profiles.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/profile.h"
#include "tests/playtest/playtest.h"
#include "tests/temp_folder.h"

class GameTest : public testing::Test {
 protected:
  void SetUp() override { Launch(); }
  void TearDown() override { engine::Stop(); }

  // Again, it is as if the player had closed the game and started it anew.
  void Launch(const std::string& platform = "linux") {
    engine::Stop();
    engine::Start({.assets = ASSETS, .data = folder_.Path(), .window = false, .sound = false, .platform = platform});
  }
  static void AddPlayer(const std::string& name = "ANNA") {
    engine::profiles::Add(name);
    common::ProfileSet(name);
  }
  // Until the level's room is open.
  static void Enter(const std::string& level) {
    common::LevelSwitch(level);
    Run(1.5);
  }
  // A new player stands in the square, after the intro.
  static void EnterSquare() {
    AddPlayer();
    common::SetEventDone("see_intro");
    Enter("level1");
  }

  static void Run(double seconds) {
    constexpr double STEP = 0.01;
    for (double left = seconds; left > STEP / 2; left -= STEP) engine::Tick(STEP);
  }
  static void Press(engine::Vec place) {
    engine::PointerMove(place);
    engine::PointerDown();
    engine::PointerUp();
  }
  // A line of a play script: Do({"press", "spr_key"}).
  static void Do(const std::vector<std::string>& line) {
    try {
      playtest::Do(line);
    } catch (const playtest::Failure& failure) {
      FAIL() << failure.text;
    }
  }

  const TempFolder folder_;
};
