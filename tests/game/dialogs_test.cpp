
/*
 * Works the windows by presses, keys and pointer moves and checks what they leave in the profiles,
 * the saved progress and the settings. The fixture starts a level that holds nothing but the
 * window widget, and tests that need a player add one themselves. A window is opened by its name
 * and given time to come in before its parts are pressed. Questions and messages share the window
 * "common": its left button agrees, the right one declines and the centre one closes a message.
 */
#include "engine/platform.h"
#include "engine/settings.h"
#include "game/shared/interface/int_window/int_window.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "tests/game/game_test.h"

using namespace engine;
using namespace common;

namespace {

// Nothing but the windows.
struct BareLevel : Level {
  void Start(Entry) override { interface::WidgetAdd(interface::InterfaceWidget_Window); }
};
REGISTER_MODULE(BareLevel, "assets/levels/bare/mod_bare", "bare");

class DialogsTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    common::Start("bare");
  }

  // Presses beside the object's own place when aside is given, as sliders need it. The check
  // before it makes a press fail when another object lies on top or the window isn't there.
  static void Press(const std::string& name, double aside = 0) {
    const Vec place = Object(name).FieldPosition() + Vec{aside, 0};
    ASSERT_EQ(ObjectAt(place).Name(), name);
    GameTest::Press(place);
    Run(0.4);
  }
  static void Open(const char* name, const char* param = "") {
    DialogWindowShow(name, param);
    Run(0.4);
  }
};

TEST_F(DialogsTest, NamesAreTakenOrRefused) {
  AddPlayer("ANNA");
  struct Case {
    const char *typed, *made, *message;
  };
  // An empty made means that the name is refused. Blanks around a name fall away, the long one
  // keeps its first ten letters with each umlaut counted as one, and "anna" is taken already
  // because ANNA plays: capitals make no difference.
  for (const auto& [typed, made, message] : {
           Case{"Jörg Öl", "Jörg Öl", ""},
           Case{"  Mia  ", "Mia", ""},
           Case{"Ümläutäßöé-more", "Ümläutäßöé", ""},
           Case{"   ", "", "str_dialog_common_emptyfield"},
           Case{"anna", "", "str_dialog_common_existprofile"},
       }) {
    SCOPED_TRACE(typed);
    // Read before the window opens, since a refused name must leave the same player in place.
    const std::string current = *made ? made : profiles::Current();
    Open("addprofile");
    TypeText(typed);  // takes the place of the proposed name
    PressKey("return");
    Run(0.4);
    EXPECT_EQ(profiles::Current(), current);
    EXPECT_EQ(DialogWindowShown("addprofile"), !*made);
    if (!*message) continue;
    EXPECT_EQ(Object("txt_dialog_common").Text(), message);
    Press("dialog_common_button_center");
    // After the message is closed, the window still holds the text as it was typed, blanks
    // included, so the player can mend it.
    EXPECT_EQ(Object("ted_dialog_addprofile").Text(), typed);
    DialogWindowHide("addprofile");
    Run(0.4);
  }
}

TEST_F(DialogsTest, TheWindowsOwnKeysWriteANameWithACapital) {
  Open("addprofile");
  // The first backspace has to empty the field whatever name was proposed. Then ö becomes a
  // capital as the first letter, the last backspace takes the x away, and the blank before it
  // stays.
  for (const char* key : {"backspace", "ö", "l", "e", "space", "x", "backspace"}) {
    Press("wnd_dialog_addprofile_" + std::string(key));
  }
  EXPECT_EQ(Object("ted_dialog_addprofile").Text(), "Öle ");
}

TEST_F(DialogsTest, DeletingAPlayerLeavesTheOthersAlone) {
  for (const char* name : {"ANNA", "BEN", "CLEO"}) {
    AddPlayer(name);
    // Each player's progress carries his own name, so a mix-up of the saved data would show.
    Saved().Current().task_current = name;
  }
  Open("profile");
  struct Step {
    int row;
    std::string current;
  };
  // CLEO was added last and plays. Deleting row 1, ANNA, leaves her playing; then row 2 is CLEO
  // herself, and BEN takes over.
  for (const auto& [row, current] : {Step{1, "CLEO"}, Step{2, "BEN"}}) {
    Press("dialog_profile_names_" + std::to_string(row));
    Press("dialog_profile_button_right");
    Press("dialog_common_button_left");
    EXPECT_EQ(profiles::Current(), current);
    EXPECT_EQ(Saved().Current().task_current, current);
  }
  Press("dialog_profile_button_right");
  Press("dialog_common_button_right");
  EXPECT_EQ(profiles::Names(), std::vector<std::string>{"BEN"});
  Press("dialog_profile_button_right");
  Press("dialog_common_button_left");
  EXPECT_TRUE(profiles::Names().empty());
  // With no player left, the window for a new name opens by itself.
  EXPECT_TRUE(DialogWindowShown("addprofile"));
}

TEST_F(DialogsTest, SlidersFollowThePointerAndStayOnTheirBar) {
  Open("options", "menu");
  const std::string bar = "dialog_options_mus_scroll";
  // The bar is 210 long, so 105 is its middle.
  Press(bar, 105);
  EXPECT_DOUBLE_EQ(Volume(sound::Group::Mus), 0.5);

  const Vec knob = Object(bar).FieldPosition() + Vec{110, 0};  // beside its middle
  // The knob is taken 5 beside its middle and must not jump there: 21 further adds 21 / 210 = 0.1
  // to 0.5, where the pointer's own place would give 131 / 210. Ways of 500 end at 1 or 0, and
  // going back to where it was taken gives 0.5 again. The 30 downwards count for nothing.
  for (const auto& [way, volume] : {std::pair{21., 0.6}, {500., 1.}, {-500., 0.}}) {
    PointerMove(knob);
    PointerDown();
    PointerMove(knob + Vec{way, 30});
    EXPECT_DOUBLE_EQ(Volume(sound::Group::Mus), volume);
    PointerMove(knob);
    PointerUp();
    EXPECT_DOUBLE_EQ(Volume(sound::Group::Mus), 0.5);
  }
  Press("dialog_options_gamma_scroll", 210);
  EXPECT_DOUBLE_EQ(Gamma(), 1.5);
}

TEST_F(DialogsTest, ASampleSoundsWhileTheKnobIsHeldOrForTwoSeconds) {
  Open("options", "menu");
  const auto playing = [](const char* name) {
    return sound::Playing("assets/levels/common/ad_temp_" + std::string(name));
  };
  Press("dialog_options_mus_scroll", 50);
  EXPECT_TRUE(playing("mus"));
  Press("dialog_options_env_scroll", 50);
  EXPECT_FALSE(playing("mus"));
  EXPECT_TRUE(playing("env"));
  Run(2);
  EXPECT_FALSE(playing("env"));

  // The pointer still rests on the env knob from the last press. While it is held the sample goes
  // on past its two seconds, and it ends with the release.
  PointerDown();
  PointerMove(Pointer() + Vec{20, 0});
  Run(5);
  EXPECT_TRUE(playing("env"));
  PointerUp();
  EXPECT_FALSE(playing("env"));
}

TEST_F(DialogsTest, AGameModeCountsWhenItIsConfirmed) {
  AddPlayer("ANNA");
  Open("options", "menu");
  // The right button leaves the window without taking the checked mode over, so Casual stays. The
  // left one confirms it.
  for (const auto& [button, mode] : {std::pair{"right", GameMode::Casual}, {"left", GameMode::Hardcore}}) {
    Press("dialog_options_button_gamemode");
    Press("dialog_gamemode_hardcore_check");
    Press("dialog_gamemode_button_" + std::string(button));
    EXPECT_EQ(Saved().gamemode, mode);
  }
  EXPECT_EQ(Object("txt_dialog_options_button_gamemode_mode").Text(), "str_dialog_hardcore");
}

TEST_F(DialogsTest, ARefusedResetChangesNothing) {
  AddPlayer("ANNA");
  Saved().Of(Story::Std).gamewin = Saved().Of(Story::Ext).gamestart = true;
  Saved().Of(Story::Ext).currentroom = "rm_base_4";
  Open("playchoice");
  // The right answer keeps the room and the story being played. The left one empties the Ext
  // story, makes it the current one and goes on to the choice of a mode.
  Press("spr_dialog_playchoice_ext_button_reset");
  Press("dialog_common_button_right");
  EXPECT_EQ(Saved().Of(Story::Ext).currentroom, "rm_base_4");
  EXPECT_EQ(Saved().currentprogress, Story::Std);

  Press("spr_dialog_playchoice_ext_button_reset");
  Press("dialog_common_button_left");
  EXPECT_EQ(Saved().Of(Story::Ext).currentroom, "");
  EXPECT_EQ(Saved().currentprogress, Story::Ext);
  EXPECT_TRUE(DialogWindowShown("gamemode"));
}

TEST_F(DialogsTest, TheBackKeyAnswersNoButNeverSkipsWhatFollowsAMessage) {
  int answered = 0;
  // The function given to a question is its yes, so closing it by GetIntShown must not call it.
  // The one given to a message is what comes next, so there closing must call it.
  QuestionShow("quit", [&] { ++answered; });
  Run(0.4);
  interface::GetIntShown();
  EXPECT_EQ(answered, 0);
  MessageShow("noaudio", [&] { ++answered; });
  Run(0.4);
  interface::GetIntShown();
  EXPECT_EQ(answered, 1);
}

}  // namespace
