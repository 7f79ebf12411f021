
/*
 * Checks how progress is written, read back and kept apart for each player, and what becomes of it
 * when files are damaged or can't be written. The first tests work on SaveData and its JSON alone,
 * turning one into the other with WriteSave and ReadSave. The profile tests launch the game on a
 * folder of its own, and launch it again to see what has reached the disk. Between launches
 * progress lives in memory, so a finished step may be known there before it is saved, or even if
 * saving fails.
 */
#include <fstream>
#include <nlohmann/json.hpp>

#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/events.h"
#include "tests/game/game_test.h"

using namespace common;
using nlohmann::json;
namespace profiles = engine::profiles;

TEST(CoreSaveTest, ASaveComesBackWhole) {
  SaveData save;
  save.gamemode = GameMode::Custom;
  save.gamemode_custom.tasks = false;
  save.currentprogress = Story::Ext;
  save.Of(Story::Std).gamewin = true;
  save.Of(Story::Ext).currentroom = "rm_base_4";
  save.Of(Story::Ext).mask.found = {"spr_cloth"};
  EventRecord& event = save.Of(Story::Ext).events["win_safe_4"];
  event.start = true;
  event.own.Set("dials", std::vector<int>{1, 2, 3});
  save.achievements.done = {"ho_one_min"};

  const json written = WriteSave(save);
  // Compares the written forms, which covers whatever is written. A field that WriteSave left out
  // would go unnoticed here, so one value is also read directly below.
  EXPECT_EQ(WriteSave(ReadSave(written)), written);
  EXPECT_EQ(ReadSave(written).Of(Story::Ext).events["win_safe_4"].own.Get<std::vector<int>>("dials"),
            (std::vector<int>{1, 2, 3}));
}

TEST(CoreSaveTest, WrongValuesStartAfreshAndLeaveTheRest) {
  const json data = WriteSave({});
  for (const char* bad : {R"("text")", "[1, {}]", "null", "{}", "-7.5"}) {
    // Each top-level entry is spoiled in turn, with each wrong value.
    for (const auto& [name, value] : data.items()) {
      json damaged = data;
      damaged[name] = json::parse(bad);
      // Set after the damage, so this entry is sound even when it was the one just spoiled. It
      // shows that one bad entry doesn't take its neighbours along.
      damaged["strategy_guide_page"] = 7;
      const SaveData read = ReadSave(damaged);
      EXPECT_EQ(read.strategy_guide_page, 7) << name << " " << bad;
      EXPECT_EQ(read.progress[0].chapter, "level1") << name << " " << bad;
    }
  }
  json lost = data;
  // The type is right but there is no such chapter, so the story falls back to its first one.
  lost["progress"][0]["chapter"] = "level9";
  EXPECT_EQ(ReadSave(lost).progress[0].chapter, "level1");
  OwnValues own;
  own.Set("dials", std::string("lost"));
  // A value stored as another type counts as absent, and the caller's default is returned.
  EXPECT_EQ(own.Get("dials", std::vector<int>{5}), std::vector<int>{5});
}

TEST(CoreSaveTest, WhatALaterVersionKnowsIsKept) {
  json data = WriteSave({});
  data["weather"] = {{"wind", 3}};
  data["gamemode_custom"]["music"] = true;
  data["progress"][1]["sledge"] = "red";
  data["progress"][1]["events"]["get_key"] = {{"done", true}, {"stars", 2}};
  SaveData save = ReadSave(data);
  // A known change beside the unknown entries: writing must merge the two, inside the same list of
  // events as well.
  save.Of(Story::Ext).events["get_saw"].done = true;
  const json written = WriteSave(save);
  EXPECT_EQ(written["weather"]["wind"], 3);
  EXPECT_EQ(written["gamemode_custom"]["music"], true);
  EXPECT_EQ(written["progress"][1]["sledge"], "red");
  EXPECT_EQ(written["progress"][1]["events"]["get_key"]["stars"], 2);
  EXPECT_EQ(written["progress"][1]["events"]["get_saw"]["done"], true);
  // A fresh story also drops the unknown entries it carried, so "sledge" must be gone.
  save.Of(Story::Ext) = FreshProgress(Story::Ext);
  EXPECT_EQ(WriteSave(save)["progress"][1], WriteSave({})["progress"][1]);
}

class CoreProfileTest : public GameTest {
 protected:
  void SetUp() override { LaunchGame(); }

  // Called again within a test, it acts as a restart of the game.
  void LaunchGame() {
    Launch();
    ProfileStart();
  }
};

TEST_F(CoreProfileTest, EveryPlayerHasAStoryOfTheirOwn) {
  AddPlayer("ANNA");
  SetEventDone("get_key");
  AddPlayer("BEN");
  EXPECT_FALSE(IsEventDone("get_key"));
  SetEventDone("get_saw");
  ProfileSet("ANNA");
  EXPECT_TRUE(IsEventDone("get_key"));
  SetEventDone("get_rope");
  ProfileSet("ANNA");  // chosen again: what isn't on the disk yet stays
  EXPECT_TRUE(IsEventDone("get_rope"));
  // An unknown name changes nothing, and the current player stays.
  ProfileSet("NOBODY");
  EXPECT_TRUE(IsEventDone("get_rope"));

  LaunchGame();
  EXPECT_TRUE(IsEventDone("get_key"));
  EXPECT_FALSE(IsEventDone("get_saw"));

  profiles::Delete("ANNA");
  // With ANNA gone the current profile is BEN, whose steps are now loaded.
  ProfileSet(profiles::Current());
  EXPECT_TRUE(IsEventDone("get_saw"));
  AddPlayer("ANNA");
  // A new player with an old name doesn't inherit the deleted story.
  EXPECT_FALSE(IsEventDone("get_key"));
}

TEST_F(CoreProfileTest, DamagedFilesAreKeptAndThePlayerIsTold) {
  AddPlayer("ANNA");
  // The second case is valid JSON of the wrong shape, which must be treated as damage too.
  for (const auto& [file, damage] : {std::pair{"save-1.json", "{\"profile"},
                                     {"save-1.json", R"({"profile": "ANNA", "progress": []})"},
                                     {"profiles.json", "{\"profile"}}) {
    SCOPED_TRACE(damage);
    SetEventDone("get_key");
    SaveProfiles();
    engine::Stop();
    // The unnamed stream closes at the end of the statement, so the file is complete before the
    // launch.
    std::ofstream(folder_ / file) << damage;
    Launch();
    common::Start();
    for (int seconds = 0; seconds < 120 && !DialogWindowShown("common"); ++seconds) engine::Tick(1);
    EXPECT_EQ(engine::Object("txt_dialog_common").Text(), "str_dialog_common_corrupt");
    // A damaged save loses the step. With a damaged profiles.json the save itself is whole and is
    // found again.
    EXPECT_EQ(IsEventDone("get_key"), file == std::string("profiles.json"));
    const std::string aside = folder_ / (file + std::string(".damaged"));
    std::ifstream kept(aside);
    EXPECT_EQ(std::string(std::istreambuf_iterator<char>(kept), {}), damage);
    // Two rounds damage the same file; without this the second might find the copy of the first.
    std::filesystem::remove(aside);
  }
}

TEST_F(CoreProfileTest, ThePlayerIsToldUntilHeKnowsThatSavingFails) {
  common::Start("bare");
  // A directory of this name keeps a file from being written there.
  std::filesystem::create_directory(folder_ / "save-1.json.new");  // in the way of every save
  AddPlayer("ANNA");
  SetEventDone("get_key");
  ProfileSet("ANNA");
  EXPECT_TRUE(IsEventDone("get_key"));
  LevelSwitch("menu");  // takes the message away before anybody could read it
  Run(1);
  EXPECT_EQ(engine::Object("txt_dialog_common").Text(), "str_dialog_common_nosave");
  Do({"press", "dialog_common_button_center"});
  Run(1);
  SaveProfiles();
  // This save fails as well, but the player has confirmed the message and isn't told again.
  EXPECT_FALSE(DialogWindowShown("common"));
}

TEST_F(CoreProfileTest, ANewStoryRemembersOnlyThatItWasWon) {
  AddPlayer("ANNA");
  SetEventDone("get_key");
  Saved().Current().gamewin = true;
  Saved().Current().chapter = "level3";
  Saved().achievements.done = {"ho_one_min"};
  ProgressReset(Story::Std);
  EXPECT_FALSE(IsEventDone("get_key"));
  EXPECT_TRUE(Saved().Current().gamewin);
  EXPECT_EQ(Saved().Current().chapter, "level1");
  EXPECT_EQ(Saved().achievements.done.size(), 1u);
}

TEST(CoreNamesTest, OnlyBlanksAtTheEndsAreCut) {
  EXPECT_EQ(ProfileNameTrim("   "), "");
  EXPECT_EQ(ProfileNameTrim(" Anna  B "), "Anna  B");
}
