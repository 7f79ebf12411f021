/*
 * Works the cheat panels by keys, presses and typed text, and checks what they do to progress,
 * rooms, sound and the review picture. The fixture launches with the cheats switched on, adds a
 * player named after the running test and enters level1, so each test begins there. Rows of a
 * panel's lists are found by the text they show and pressed through the sprite that belongs to
 * that text. Jumps to a room are checked after a wait, since they take time.
 */
#include "engine/platform.h"
#include "engine/settings.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/game/game_test.h"
#include "tests/game/players_home.h"

namespace {

using engine::Object;

class CheaterTest : public GameTest {
 protected:
  void SetUp() override { LaunchWithCheats("linux"); }
  // PhonesHaveAPanelForFingers calls this again for android after SetUp has launched for linux, so
  // whatever a test relies on is set here and not in SetUp.
  void LaunchWithCheats(const std::string& platform) {
    Launch(platform);
    engine::platform::Answer("cheat_build", "1");
    AddPlayer(testing::UnitTest::GetInstance()->current_test_info()->name());  // each plays from the beginning
    common::SetEventDone("see_intro");
    Enter("level1");
  }
  // The row of a list that has this name.
  static Object Row(const std::string& list, const std::string& name) {
    for (const Object& text : Object(list).Children()) {
      // The text and its sprite differ in the first three letters alone: txt_a_1 would give
      // spr_a_1.
      if (text.Text() == name) return "spr" + text.Name().substr(3);
    }
    return {};
  }
  static void Press(const std::string& object) { Do({"press", object}); }
};

TEST_F(CheaterTest, StepsAreTakenAndUndone) {
  engine::PressKey("alt+f1");
  Press("spr_cheater_progress_back");
  Press(Row("cheater_progress_names", "get_storekey").Name());
  EXPECT_TRUE(common::IsEventDone("get_awl")) << "all before it, too";
  EXPECT_TRUE(common::IsEventDone("get_storekey"));
  EXPECT_TRUE(interface::HasItem("inv_storekey")) << "it is there at once";

  Press("spr_cheater_progress_back");
  // With this check pressed, choosing a row takes the step back. get_awl comes before get_storekey
  // and so stays done.
  Press("spr_cheater_progress_check_back");
  Press(Row("cheater_progress_names", "get_storekey").Name());
  Run(1.5);
  EXPECT_FALSE(common::IsEventDone("get_storekey"));
  EXPECT_TRUE(common::IsEventDone("get_awl"));
  EXPECT_FALSE(Object("cheater").Visible()) << "each level has a new panel";
}

TEST_F(CheaterTest, AnyRoomCanBeVisited) {
  engine::PressKey("alt+f1");
  Press("spr_cheater_room_back");
  Press(Row("cheater_room_names", "rm_office").Name());
  Run(1.5);
  EXPECT_EQ(room::GetCurrent(), "rm_office");
}

TEST_F(CheaterTest, TheReviewHoldsTheGameUntilItsPictureIsTaken) {
  const PlayersHome home;
  engine::PressKey("f12");
  EXPECT_FALSE(Object("jorv_level").Active());
  // The fixture's Press takes a name and hides the one that takes a place, so that one is called
  // by its full name.
  GameTest::Press({300, 300});
  engine::TypeText("too dark, questions?");
  EXPECT_FALSE(common::IsEventDone("get_elf_1")) << "what is typed is no cheat";
  engine::PressKey("return");
  Do({"drag", "spr_cheater_default_review_field_back1", "by", "80", "-200"});
  EXPECT_GT(Object("grd_cheater_default_review_field_link1").Angle(), 0) << "the bar rises to the note";
  GameTest::Press({700, 300});
  engine::PressKey("f12");
  EXPECT_TRUE(Object("jorv_level").Active());
  EXPECT_TRUE(std::filesystem::exists(home / "Dokumente/review-1.png"));
}

TEST_F(CheaterTest, SoundGoesAndComesBackAsLoudAsItWas) {
  using namespace common;
  engine::SetVolume(mus, .4);
  engine::PressKey("alt+f1");
  Press("spr_cheater_sound_back");
  EXPECT_EQ(engine::Volume(mus), 0);
  // The loudness to go back to must outlive the level: .4 returns after a new start, not 1.
  Enter("level1");
  engine::PressKey("alt+f1");
  Press("spr_cheater_sound_back");
  EXPECT_EQ(engine::Volume(mus), .4);
  EXPECT_EQ(engine::Volume(sfx), 1);
}

TEST_F(CheaterTest, AKeySkipsTheIntro) {
  common::Start();
  Run(11);  // the logos
  engine::PressKey("s");
  Run(2);
  EXPECT_EQ(room::GetCurrent(), "rm_menu");
}

TEST_F(CheaterTest, PhonesHaveAPanelForFingers) {
  LaunchWithCheats("android");
  Press("spr_dialog_cheater_visible");
  Press("wnd_dialog_cheater_progress");
  Press("wnd_cheater_ios_keyboard_k");
  EXPECT_NE(Object("txt_dialog_cheater_keyboard_info").Text(), "");
  Press("wnd_dialog_cheater_next");
  Press("wnd_dialog_cheater_rooms");
  Press("spr_dialog_cheater_room_1");
  Run(1.5);
  // Both the row's number and room_names count from 0, so row 1 is the second room.
  EXPECT_EQ(room::GetCurrent(), common::game().room_names[1]);
}

}  // namespace
