/*
 * Checks that settings survive saving and reading, and that bad files or values fall back to
 * usable ones. OpenSettings reads settings.json and config.json, so each case opens a fresh
 * folder.
 */
#include "engine/settings.h"

#include <gtest/gtest.h>

#include <fstream>

#include "tests/temp_folder.h"

using namespace engine;

namespace {

TEST(Settings, AreKeptAndStayInTheirRange) {
  const TempFolder folder;
  OpenSettings(folder.Path(), folder.Path());
  SetVolume(sound::Group::Mus, .25);
  // Out of range on purpose: 7 comes back as 1, and gamma 0 as .5.
  SetVolume(sound::Group::Voc, 7);
  SetGamma(0);
  SetPerformance(Performance::Reduced);
  SaveSettings();
  // Changed after saving, so .25 below can only come from the file.
  SetVolume(sound::Group::Mus, 1);

  OpenSettings(folder.Path(), folder.Path());
  EXPECT_EQ(Volume(sound::Group::Mus), .25);
  EXPECT_EQ(Volume(sound::Group::Voc), 1);
  EXPECT_EQ(Gamma(), .5);
  EXPECT_EQ(GetPerformance(), Performance::Reduced);
}

TEST(Settings, DamagedFilesGiveUsualSettings) {
  for (const char* text : {"", "{\"gamma\": 1.", "[]", "{\"gamma\": \"bright\"}", "{\"volumes\": [9, -3, 1]}"}) {
    const TempFolder folder;
    std::ofstream(folder / "settings.json") << text;
    OpenSettings(folder.Path(), folder.Path());
    EXPECT_EQ(Gamma(), 1) << text;
    EXPECT_LE(Volume(sound::Group::Sfx), 1) << text;
  }
}

TEST(Settings, ConfigurationIsReadFromItsFile) {
  const TempFolder folder;
  // Comments are allowed here. "soon" is no number, so its default of 60 is used.
  std::ofstream(folder / "config.json") << "{// seconds\n\"casual\": {\"hint\": 40, \"skip\": \"soon\"}}";
  OpenSettings(folder.Path(), folder.Path());
  EXPECT_EQ(Config("casual", "hint", 60), 40);
  EXPECT_EQ(Config("casual", "skip", 60), 60);
  EXPECT_EQ(Config("adv", "hint", 60), 60);
}

}  // namespace
