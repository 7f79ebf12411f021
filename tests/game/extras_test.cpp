#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/platform.h"
#include "tests/game/game_test.h"

class ExtrasTest : public GameTest {};

TEST_F(ExtrasTest, WhatIsKeptLiesInThePlayersDocuments) {
  const TempFolder home;
  setenv("HOME", home.Path().c_str(), 1);
  const std::string layers = "assets/levels/menu/rm_extra/layers/";
  EXPECT_TRUE(engine::platform::CopyToDocuments(layers + "wallpapers/wallpapers8"));
  EXPECT_TRUE(engine::platform::CopyToDocuments(layers + "music/soundtrack_1"));
  EXPECT_GT(std::filesystem::file_size(home / "Documents/wallpapers8.png"), 10000);
  EXPECT_GT(std::filesystem::file_size(home / "Documents/soundtrack_1.ogg"), 10000);

  std::filesystem::remove_all(home / "Documents");
  std::ofstream(home / "Documents") << "no folder";
  EXPECT_FALSE(engine::platform::CopyToDocuments(layers + "wallpapers/wallpapers8"));
}
