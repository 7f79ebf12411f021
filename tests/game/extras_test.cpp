/*
 * Checks that a wallpaper and a piece of music, named without their endings, arrive as .png and
 * .ogg files in the player's documents, and that a copy which can't be made is reported.
 */
#include <filesystem>
#include <fstream>

#include "engine/platform.h"
#include "tests/game/game_test.h"
#include "tests/game/players_home.h"

class ExtrasTest : public GameTest {};

TEST_F(ExtrasTest, WhatIsKeptLiesInThePlayersDocuments) {
  const PlayersHome home;
  const std::string layers = "assets/levels/menu/rm_extra/layers/";
  EXPECT_TRUE(engine::platform::CopyToDocuments(layers + "wallpapers/wallpapers8"));
  EXPECT_TRUE(engine::platform::CopyToDocuments(layers + "music/soundtrack_1"));
  EXPECT_GT(std::filesystem::file_size(home / "Dokumente/wallpapers8.png"), 10000);
  EXPECT_GT(std::filesystem::file_size(home / "Dokumente/soundtrack_1.ogg"), 10000);

  std::filesystem::remove_all(home / "Dokumente");
  // A plain file now has the folder's name, so nothing can be put inside it.
  std::ofstream(home / "Dokumente") << "no folder";
  EXPECT_FALSE(engine::platform::CopyToDocuments(layers + "wallpapers/wallpapers8"));
}
