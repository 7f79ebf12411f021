// Talks as a player has them: by pressing on the screen.
#include "game/levels/common/mod_common_impl/dialogue.h"

#include "engine/sound.h"
#include "game/interface/int_dialog_character/int_dialog_character.h"
#include "game/interface/int_dialog_video/int_dialog_video.h"
#include "game/levels/common/mod_common_impl/typewriter.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/game/game_test.h"

using namespace engine;
using namespace common;
using namespace common_impl;

namespace {

std::string heard;  // what the room was told, and presses that came through to it

const std::string VOICE = "assets/levels/common/audio/level1/aud_infected_";
constexpr Vec ANYWHERE{300, 300}, NOTE{800, 300}, SKIP{1120, 728};

// A room built in code with what a talk named infected needs: the group of the talk, a video for
// each of its two phrases, a stranger who is away meanwhile, and a note to be found between the
// phrases.
class Alley : public room::Room {
 public:
  Alley() {
    Create(Kind::Group, "rm_alley").SetHitArea(WIDE_FIELD);
    Create(Kind::Picture, "spr_alley_stranger", "rm_alley");
    Create(Kind::Group, "dlg_alley_infected");
    for (const char* video : {"vid_alley_infected_1", "vid_alley_infected_2"}) {
      Create(Kind::Video, video, "dlg_alley_infected").SetAlpha(0);
    }
    // The hit area reaches 50 to each side of the note's place. Shown at NOTE it covers 750 to 850
    // across, well away from ANYWHERE at 300.
    Create(Kind::Group, "obj_alley_infected_mmg", "dlg_alley_infected").SetHitArea({-50, -50, 100, 100}).SetOn(false);
  }
  void Init() override {
    // A press that the talk doesn't hold back ends up here, which is how a test sees whether the
    // room is open again.
    Root().OnPress([] { heard += "room "; });
    Object("obj_alley_infected_mmg").OnPress(DialogCharacterMmgHide);
  }
  void SwitchFrase(std::string_view dialogue, int phrase) override {
    heard += std::string(dialogue) + std::to_string(phrase) + " ";
  }
};
REGISTER_MODULE(Alley, "assets/levels/level1/rm_alley/mod_alley", "rm_alley");

REGISTER_CHAPTER(testalley, {.level = "level1", .start_room = "rm_alley", .room_names = {"rm_alley"}});

class DialogueTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    AddPlayer();
    Enter("testalley");
    // heard is shared by the whole program and would carry over from the test before.
    heard.clear();
  }

  static void Talk(bool waits = false) {
    DialogCharacterStart({.name = "infected", .phrases = 2, .away = "spr_alley_stranger", .waits = waits, .end = [] {
                            heard += "end ";
                          }});
  }
  // Once everything has come to rest.
  static void Press(Vec place) {
    Run(1);
    GameTest::Press(place);
  }
  // Right after the press: there are no real voices here.
  static bool Speaks(const std::string& phrase) {
    // A phrase is spoken when its voice and its video both play and the video is fully shown.
    const Object video("vid_alley_infected_" + phrase);
    return sound::Playing(VOICE + phrase + "_voc") && video.Playing() && video.Alpha() == 1;
  }
  // What a talk has to put back, however it ended: the room's colour, the stranger, the inventory
  // and presses on the room. It empties heard, so check that first.
  static void ExpectRoomIsBack() {
    Run(1);
    EXPECT_FALSE(Object("dlg_alley_infected").InScene());
    EXPECT_FALSE(Object("obj_alley_infected_mmg").Visible());
    EXPECT_EQ(Object("rm_alley").GetColor(), Color{});
    EXPECT_EQ(Object("spr_alley_stranger").Alpha(), 1);
    EXPECT_TRUE(Object("spr_int_inventory").TakesInput());
    heard.clear();
    Press(ANYWHERE);
    EXPECT_EQ(heard, "room ");
    heard.clear();
  }
};

}  // namespace

TEST_F(DialogueTest, GoesOnWithEveryPress) {
  // The second round would show anything that the first talk left behind.
  for (int time = 0; time < 2; ++time) {
    Talk();
    EXPECT_TRUE(Speaks("1"));
    EXPECT_FALSE(Object("spr_int_inventory").TakesInput());
    Press(ANYWHERE);
    EXPECT_TRUE(Speaks("2"));
    EXPECT_FALSE(Speaks("1"));
    EXPECT_EQ(Object("spr_alley_stranger").Alpha(), 0);
    // There is no third phrase, so this press begins the end. The second text still stands, and
    // "end" is heard a second later.
    Press(ANYWHERE);
    EXPECT_EQ(Object("txt_int_dialog_character").Text(), "str_alley_infected_2");
    EXPECT_EQ(heard, "infected1 infected2 ");
    Run(1);
    EXPECT_EQ(heard, "infected1 infected2 end ");
    ExpectRoomIsBack();
  }
}

TEST_F(DialogueTest, ASkipEndsItAsWell) {
  Talk();
  // The second phrase is passed over without the room being told of it, but the end is still
  // called.
  Press(SKIP);
  Run(1);
  EXPECT_EQ(heard, "infected1 end ");
  ExpectRoomIsBack();
}

TEST_F(DialogueTest, TheFirstPhraseCanWaitForTheRoom) {
  Talk(true);
  EXPECT_FALSE(Speaks("1"));
  DialogCharacterSpeak();
  EXPECT_TRUE(Speaks("1"));
  Press(ANYWHERE);
  EXPECT_TRUE(Speaks("2"));
}

TEST_F(DialogueTest, SomethingToDoComesBetweenThePhrases) {
  const auto openNote = [] {
    Talk();
    // This takes the place of what a press on the talk does, so the first press brings up the note
    // instead of the second phrase.
    Object("obj_int_dialog_character_input").OnPress([] { DialogCharacterMmgShow(NOTE); });
    Press(ANYWHERE);
    EXPECT_FALSE(Speaks("1"));
    Press(ANYWHERE);  // beside the note
    EXPECT_EQ(heard, "infected1 ");
    EXPECT_EQ(Object("obj_int_dialog_character").Alpha(), 0);
  };
  openNote();
  Press(NOTE);
  EXPECT_TRUE(Speaks("2"));
  // The note is gone by now, so a press at the same place reaches the talk and ends it.
  Press(NOTE);
  EXPECT_EQ(Object("obj_int_dialog_character").Alpha(), 1);
  Run(1);
  EXPECT_EQ(heard, "infected1 infected2 end ");
  ExpectRoomIsBack();

  // Again from the start, but skipped while the note is open: the note must go along with the
  // talk.
  openNote();
  Press(SKIP);
  Run(1);
  EXPECT_EQ(heard, "infected1 end ");
  ExpectRoomIsBack();
}

TEST_F(DialogueTest, AnAnswerIsChosenBeforeTheTalkGoesOn) {
  Talk();
  Run(2);
  interface::DialogCharacterAsk({"Yes", "No"}, [](int answer) { heard += "answer" + std::to_string(answer) + " "; });
  Run(1);
  // While an answer is awaited, a press elsewhere must not bring the second phrase. Answers count
  // from 1, so "No" is 2.
  Press(ANYWHERE);
  Do({"press", "obj_int_dialog_character_choise_2"});
  Run(2);
  EXPECT_EQ(heard, "infected1 answer2 infected2 ");
  EXPECT_FALSE(Object("obj_int_dialog_character_choise_1").Visible());
}

TEST_F(DialogueTest, ATextIsWrittenLetterByLetterAndColoursAtOnce) {
  const Object text = Create(Kind::Text, "txt_letter", "rm_alley");
  bool written = false;
  PrintText(text, "ab<color=#ff0000>red</color>c", {.seconds = 3, .end = [&] { written = true; }});
  EXPECT_EQ(text.Text(), "a");
  Run(.3);
  // The coloured word comes in one piece with its tags, so no half-written tag is shown. The c is
  // still to come.
  EXPECT_EQ(text.Text(), "ab<color=#ff0000>red</color>");
  Run(3);
  EXPECT_TRUE(written);
  PrintText(text, "another");
  // The whole text stands at once, and the writing must stop too: half a second later it may not
  // be cut short again.
  ShowText(text);
  Run(.5);
  EXPECT_EQ(text.Text(), "another");
}

TEST_F(DialogueTest, ATaleIsToldInParts) {
  for (const char* part : {"vid_alley_tale_p1", "vid_alley_tale_p2"}) Create(Kind::Video, part);
  AddSubscriber("vid_alley_tale_p2", [] { heard += "second "; });
  // With two parts, the tale goes on from the video ending in _p1 to the one ending in _p2. The
  // function given as skip is called at the end as well, though nobody skipped, and after the
  // second part was announced.
  interface::DialogVideoShow({.video = "vid_alley_tale_p1", .skip = [] { heard += "over "; }, .parts = 2});
  EXPECT_TRUE(Object("txt_int_dialog_video_continue").Visible());
  Run(1);
  EXPECT_EQ(heard, "second over ");
  EXPECT_TRUE(Object("vid_alley_tale_p2").InScene());
  EXPECT_FALSE(Object("vid_alley_tale_p1").InScene());
}
