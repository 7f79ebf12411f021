// Every chapter as it begins: each step that a hint leads to has its things in the scene. Their names are put together
// by pattern, so no look at the code alone finds a slip. What the steps' own names need is told by tools/check-scenes.

#include "tests/chapters.h"

#include <algorithm>

#include "engine/module.h"
#include "game/levels/common/frames/search_scene.h"
#include "game/levels/common/mod_common_impl/collectibles.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/shared/mod_common/menu.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"
#include "tests/game/game_test.h"

using namespace common;
using engine::Object;

namespace {

std::vector<std::string> AllLevels() {
  std::vector<std::string> names = Chapters();
  names.insert(names.end(), {"levelscr", "testchapter"});
  return names;
}

class EachChapter : public GameTest, public testing::WithParamInterface<std::string> {};

}  // namespace

TEST_P(EachChapter, StepsNameWhatExists) {
  AddPlayer();
  Enter(GetParam());
  if (game().level != GetParam()) GTEST_SKIP() << "has no rooms yet";
  int hints = 0;
  for (const ProgressEvent& step : game().progress_names_room) {
    const common_impl::HintRecord* hint = common_impl::FindHint(step.name);
    if (!hint || !Object(hint->room)) continue;  // its room has no rules yet
    ++hints;
    for (const std::string& name : {hint->zz, hint->zz_gate, hint->subzz, hint->subzz_gate, hint->item, hint->place}) {
      EXPECT_TRUE(name.empty() || Object(name)) << step.name << " needs " << name;
    }
    // A row that names the wrong close-up would keep that one open for ever.
    const std::string& where = !hint->subzz.empty() ? hint->subzz : !hint->zz.empty() ? hint->zz : hint->room;
    const bool isInScene = !hint->place.empty() && !hint->place.starts_with("obj_int_");  // and no button
    EXPECT_TRUE(!isInScene || Object(hint->place).Within(where)) << hint->place << " doesn't lie in " << where;
  }
  EXPECT_TRUE(hints > 0 || game().story == Story::Scr);  // replays aren't looked for
  for (const std::string& name : game().room_names) {
    const auto* search = engine::Loaded<common_impl::SearchScene>(name);
    if (!search) continue;
    for (const std::string& fault : search->Faults()) ADD_FAILURE() << name << ": " << fault;
  }
}

// Nothing may be lacking to whoever takes and wins everything.
TEST_F(GameTest, TheGameHoldsWhatItsAwardsAskFor) {
  AddPlayer();
  size_t searches = 0, puzzles = 0, toys = 0, cloths = 0;
  for (const std::string& level : Chapters()) {
    Enter(level);
    for (const std::string& room : game().room_names) {
      searches += room.starts_with("ho_");
      cloths += bool(Object("spr_" + GetObjectName(room) + "_cloth_warm"));
    }
    for (const ProgressEvent& step : game().progress_names_room) {
      const bool search = Object("ho_" + GetObjectName(step.name)) || step.name.starts_with("win_mini_ho");
      puzzles += step.name.starts_with("win_") && !search;
      toys += step.name.starts_with("get_collect_item_");
    }
  }
  EXPECT_EQ(searches, 16u);
  EXPECT_EQ(puzzles, 28u);
  EXPECT_EQ(toys, 12u);
  EXPECT_EQ(cloths, 10u);
}

TEST_F(GameTest, TheCinemaShowsEveryReplay) {
  AddPlayer();
  Enter("levelscr");
  for (const engine::ModuleEntry& entry : engine::RegisteredModules()) {
    const bool isReplay = entry.name.ends_with("_scr") && entry.folder.starts_with("game/");
    EXPECT_TRUE(!isReplay || std::ranges::count(game().room_names, entry.name))
        << entry.name << ": add it to replays.h";
  }
}

REGISTER_CHAPTER(untold, {.start_room = "rm_none"});

using ChapterTest = GameTest;

TEST_F(ChapterTest, WithoutARoomLeadsBackToTheMenu) {
  AddPlayer();
  Enter("untold");
  EXPECT_TRUE(is_inmenunow());
}

TEST_F(ChapterTest, WhatChangedItsShapeIsKeptForThePlayer) {
  AddPlayer();
  EXPECT_EQ(common_impl::AddMorph("spr_square_cloth_warm"), 1);
  EXPECT_EQ(common_impl::AddMorph("4_9"), 1);  // counted apart from the cloths
  EXPECT_EQ(common_impl::AddMorph("4_4"), 2);
  EXPECT_EQ(common_impl::AddMorph("4_9"), 0);
  Enter("levelext");
  EXPECT_TRUE(IsEventDone("get_collect_morph_item_4_4"));
  EXPECT_FALSE(IsEventDone("get_collect_morph_item_4_5"));
  GotoRoom("rm_base_4");
  Run(2);
  EXPECT_FALSE(Object("obj_base_4_morph"));
  EXPECT_TRUE(Object("obj_base_4_morph_2"));
}

INSTANTIATE_TEST_SUITE_P(All, EachChapter, testing::ValuesIn(AllLevels()),
                         [](const auto& chapter) { return chapter.param; });
