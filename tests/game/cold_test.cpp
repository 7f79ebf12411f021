// How the cold goes down and up, and what it says. tests/play/cold.play plays it.
#include "game/levels/common/mod_common_impl/cold.h"

#include "engine/module.h"
#include "engine/strings.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/names.h"
#include "tests/game/game_test.h"

using namespace common;
using namespace common_impl;
using engine::Object;

// Each test begins with a player in testchapter. What is tested is the mask record of the Std
// story: its index is the warmth left, 5 at the start of this chapter and 1 when frozen, and the
// thermometer lights as many lines.
class ColdTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    AddPlayer();
    Enter("testchapter");
  }

  static Mask& Record() { return Saved().Of(Story::Std).mask; }
  // A line counts when it is fully shown, so one that is still fading is left out. Let time run
  // before asking.
  static int Lines() {
    int lit = 0;
    for (int line = 1; line <= 5; ++line)
      lit += Object("spr_int_button_thermometer_line_" + std::to_string(line)).Alpha() == 1;
    return lit;
  }
};

TEST_F(ColdTest, EachStepSaysWhatItDoes) {
  // A row sets the warmth before and after, whether the mask mode is on, and whether a cloth was
  // found already. With the mode off the warmth still falls, but nothing is said and nothing
  // freezes. With it on, reaching 1 freezes the player; a remark follows if no cloth was found
  // yet, the message window if one was. From 1 it goes no lower, yet the freezing and the message
  // come again.
  struct Case {
    int from;
    bool on, found;
    int to;
    std::string remark;
    bool freezes, message;
  };
  // ELSEWHERE is the remark with the cellar's name put into it, as the player reads it.
  const std::string COLDER = "bbt_critic_temp_1",
                    ELSEWHERE = engine::String("bbt_critic_temp_elsewhere", {engine::String("pop_cellar")});
  SetEventDone("opn_cellar");  // where a cloth lies
  int step = 0;
  for (const Case& test : {Case{5, true, false, 4, "", false, false}, Case{4, true, true, 3, COLDER, false, false},
                           Case{3, true, true, 2, "", false, false}, Case{2, true, false, 1, ELSEWHERE, true, false},
                           Case{2, true, true, 1, "", true, true}, Case{1, true, true, 1, "", true, true},
                           Case{2, false, true, 1, "", false, false}, Case{4, false, true, 3, "", false, false}}) {
    SCOPED_TRACE(std::to_string(test.from) + (test.on ? " on" : " off") + (test.found ? " found" : ""));
    // The whole record is replaced, so what the last row left in the fields not named here goes
    // back to its default.
    Record() = {.gamemode_mask = test.on, .game = true, .index = test.from};
    if (test.found) Record().found = {"spr_cloth"};
    Object("txt_int_blackbartext").SetText("");
    const std::string key = "step_" + std::to_string(++step);
    MaskMinus(key);
    // A key counts once. The second call must change nothing: 5 goes to 4, not to 3.
    MaskMinus(key);
    Run(1);
    EXPECT_EQ(Record().index, test.to);
    EXPECT_EQ(Lines(), test.to);
    EXPECT_EQ(Object("txt_int_blackbartext").Text(), test.remark);
    EXPECT_EQ(Object("obj_cellar_mask_lock").Input(), test.freezes);
    EXPECT_EQ(Object("obj_int_inventory_bbt").Input(), test.freezes);
    EXPECT_EQ(DialogWindowShown("common"), test.message);
    DialogWindowHide("common");
    Run(1);
    // The locks stay on once the player is frozen. Without this the next row would find them on,
    // whatever it did itself.
    Object("obj_cellar_mask_lock").SetInput(false);
    Object("obj_int_inventory_bbt").SetInput(false);
  }
}

TEST_F(ColdTest, SendsNobodyToLookForWhatHeCantReach) {
  // The second argument is the number of steps, so 5 falls to 3. Unlike in the table above,
  // opn_cellar isn't done, and the remark names no room.
  MaskMinus("a", 2);
  EXPECT_EQ(Object("txt_int_blackbartext").Text(), "bbt_critic_temp_2");
}

TEST_F(ColdTest, WaitsUntilAnotherRemarkIsRead) {
  ShowBbt("bbt_x");
  Run(1);
  // The critic's remark comes while bbt_x is up. It is held back, not dropped: 3 seconds after
  // bbt_x began that one still stands, and at 6 seconds the critic's has followed.
  MaskMinus("a", 2);
  Run(2);
  EXPECT_EQ(Object("txt_int_blackbartext").Text(), "bbt_x");
  Run(3);
  EXPECT_EQ(Object("txt_int_blackbartext").Text(), "bbt_critic_temp_2");
}

TEST_F(ColdTest, AClothComesAndGoesUntilThePlayerIsFrozen) {
  const Object cloth("spr_cellar_cloth_warm");
  // Looks once a second for 12 seconds and counts the looks that find the cloth fully shown.
  const auto seen = [&] {
    int seconds = 0;
    for (int second = 0; second < 12; ++second) {
      Run(1);
      seconds += cloth.Alpha() == 1;
    }
    return seconds;
  };
  Do({"visit", "rm_cellar"});
  Run(2);
  // Three steps leave 2, where the cloth is there on fewer than half of the looks. One more leaves
  // 1, and then it must be there on each of the 12.
  MaskMinus("a", 3);
  EXPECT_LT(seen(), 6);
  MaskMinus("b");
  Run(1);
  EXPECT_EQ(seen(), 12);
}

TEST_F(ColdTest, WhoPlaysWithoutRemarksIsToldWhatToLookFor) {
  Saved().gamemode = GameMode::Hardcore;
  // Four steps freeze the player. In the table above this brings a remark when no cloth was found;
  // here the window has to do it.
  MaskMinus("a", 4);
  EXPECT_TRUE(DialogWindowShown("common"));
}

TEST_F(ColdTest, ANewChapterIsWarmAndKeepsThePlayersChoice) {
  MaskMinus("a", 3);
  Record().gamemode_mask = false;
  Enter("testchapter");  // the same one goes on
  EXPECT_EQ(Record().index, 2);
  // While game is set, entering goes on with the same record. Clearing it makes the next Enter
  // begin afresh: testchapter at 5 with the mode still off, level1 at 3 with the mode on.
  Record().game = false;
  Enter("testchapter");
  EXPECT_EQ(Record().index, 5);
  EXPECT_TRUE(Record().down.empty());
  EXPECT_FALSE(Record().gamemode_mask);
  Record().game = false;
  Enter("level1");
  EXPECT_EQ(Record().index, 3);
  EXPECT_TRUE(Record().gamemode_mask);
}

TEST_F(ColdTest, AClothThatIsTakenArrives) {
  MaskMinus("a", 4);
  WarmClotchGet("rm_cellar");
  Run(.5);
  // This comes while the taken cloth is still on its way, and must not bring it back into the
  // room.
  MaskMinus("b");  // the cloths of all rooms are looked at again
  Run(1.5);
  EXPECT_FALSE(Object("spr_cellar_cloth_warm"));
}

// A lock over a cloth or over the way to another room would leave the player in the cold.
TEST_F(ColdTest, NoRoomLocksItsWaysOut) {
  for (const engine::ModuleEntry& room : engine::RegisteredModules()) {
    if (!room.name.starts_with("rm_")) continue;
    engine::LoadDocuments(room.folder, room.renaming);
    const std::string name = GetObjectName(room.name);
    const Object lock("obj_" + name + "_mask_lock");
    if (!lock) continue;
    Object(room.name).Attach(engine::Stage());
    lock.SetInput(true);
    // The ways are the room's cloth and each grm_ object whose data names a target. The room's
    // tree is walked with a list of objects still to look at, so depth doesn't matter.
    std::vector<Object> ways{"spr_" + name + "_cloth_warm"}, look{Object(room.name)};
    while (!look.empty()) {
      const Object next = look.back();
      look.pop_back();
      if (next.Name().starts_with("grm_") && !next.Data("target").empty()) ways.push_back(next);
      for (const Object& child : next.Children()) look.push_back(child);
    }
    for (const Object& way : ways) {
      // A room without a cloth leaves an empty Object at the front of the list.
      if (!way) continue;
      // The way and everything it lies in are switched on up to the stage, or a closed way would
      // go unnoticed under the lock. The lock itself was switched on above.
      for (Object above = way; above != engine::Stage(); above = above.Parent()) above.SetActive(true).SetInput(true);
      EXPECT_NE(engine::ObjectAt(way.FieldPosition() + way.HitArea().Centre()), lock)
          << lock.Name() << " covers " << way.Name() << ": draw it below";
    }
    // Rooms are put on the same stage, so one left there could cover the ways of the next.
    Object(room.name).Delete();
  }
}
