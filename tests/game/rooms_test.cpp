// Rooms, close-ups and steps of the story in a small level. Whatever happens is written down with its time.

#include "game/shared/mod_common/rooms.h"

#include <cmath>
#include <cstdio>

#include "game/shared/interface/press.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_room/mod_room.h"
#include "game/shared/mod_subroom/mod_subroom.h"
#include "tests/game/game_test.h"

using namespace engine;

namespace {

using Lines = std::vector<std::string>;
Lines lines;
// The tests' own clock. Pass moves it on and a test may set it back to 0, so the times in the log
// count from there and not from the engine's start.
double now;

void Log(const std::string& what) {
  char time[16];
  // One decimal is enough, as time moves in steps of 0.1, and it hides the rounding errors that
  // pile up in now.
  std::snprintf(time, sizeof time, "%.1f ", now);
  lines.push_back(time + what);
}
// Empties the log as it hands it over, so the next check sees just what has happened since.
Lines Take() { return std::exchange(lines, {}); }

void Pass(double seconds) {
  constexpr double STEP = 0.1;
  // Rounded, not cut: 0.6 / 0.1 comes out a little below 6, and cutting it would lose a step.
  for (long steps = std::lround(seconds / STEP); steps > 0; --steps) {
    // The clock goes first, so what happens within a tick is logged with the time at the end of
    // that step.
    now += STEP;
    Tick(STEP);
  }
}

class TestRoom : public room::Room {
 public:
  void Init() override {
    common::AddSubscriber(
        "told", [this] { Log("told " + Name()); }, Name());
    // The listener without a place and the close-ups are set up once, by rm_a. If rm_b did it too,
    // their lines would come twice.
    if (Name() != "rm_a") return;
    common::AddSubscriber("told", [] { Log("told"); });
    for (const char* closeUp : {"zz_1", "zz_2", "zz_3"}) {
      // A string of its own, which the handlers below copy; they are called long after the loop
      // has ended.
      const std::string name = closeUp;
      Create(Kind::Group, name).SetHitArea({-100, -100, 200, 200});
      subroom::Define(name, {.preOpen = [=] { Log(name + " PreOpen"); },
                             .open = [=] { Log(name + " Open"); },
                             .preClose = [=] { Log(name + " PreClose"); },
                             .close = [=] { Log(name + " Close"); }});
      common::AddSubscriber(
          "told", [=] { Log("told " + name); }, name);
    }
  }
  void Load() override { Tell("Load"); }
  void PreOpen() override { Tell("PreOpen"); }
  void Open() override { Tell("Open"); }
  void PreClose() override { Tell("PreClose"); }
  void Close() override { Tell("Close"); }

 private:
  // Adds the room that counts as current at that moment, so the log also shows when the change
  // takes place between the hooks of the old room and the new one.
  void Tell(const std::string& what) { Log(Name() + " " + what + " in " + room::GetCurrent()); }
};

struct RoomA : TestRoom {
  // The hit area fills the field, so ObjectAt at its centre tells which room answers, or what lies
  // over it.
  RoomA() { Create(Kind::Group, "rm_a").SetHitArea(FIELD); }
};
struct RoomB : TestRoom {
  RoomB() { Create(Kind::Group, "rm_b").SetHitArea(FIELD); }
};
REGISTER_MODULE(RoomA, "assets/levels/testlevel/rm_a/mod_a", "rm_a");
REGISTER_MODULE(RoomB, "assets/levels/testlevel/rm_b/mod_b", "rm_b");

REGISTER_CHAPTER(testlevel,
                 {.start_room = "rm_a", .room_names = {"rm_a", "rm_b"}, .progress_names_room = {{"told"}, {"later"}}});

class CoreRoomsTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    AddPlayer();
    // The log outlives a test. It is emptied before Start because the rooms are loaded within that
    // call, and their lines belong to this test.
    now = 0;
    lines.clear();
    common::Start("testlevel");
  }

  // The level with its first room open.
  static void Enter() {
    // The first room is open after half a second; a full one leaves nothing of the start to run
    // into the test.
    Pass(1);
    Take();
    now = 0;
  }
};

}  // namespace

TEST_F(CoreRoomsTest, RoomsChangeUnderABlackScreen) {
  EXPECT_TRUE(common::IsLoading());
  Pass(1);
  EXPECT_FALSE(common::IsLoading());
  // Both rooms are loaded before either is current, hence the empty name after "in".
  EXPECT_EQ(Take(),
            (Lines{"0.0 rm_a Load in ", "0.0 rm_b Load in ", "0.0 rm_a PreOpen in rm_a", "0.5 rm_a Open in rm_a"}));

  now = 0;
  common::GotoRoom("rm_b");
  // The story's room changes with the call, while room::GetCurrent follows once the screen is
  // black, half a second later. Until the new room is open, a lock over the field takes the
  // presses.
  EXPECT_EQ(common::GetCurrentRoom(), "rm_b");
  EXPECT_EQ(ObjectAt(FIELD.Centre()).Name(), "obj_int_lock_timer");
  Pass(1.5);
  EXPECT_EQ(Take(), (Lines{"0.0 rm_a PreClose in rm_a", "0.5 rm_a Close in rm_a", "0.5 rm_b PreOpen in rm_b",
                           "1.0 rm_b Open in rm_b"}));
  EXPECT_EQ(ObjectAt(FIELD.Centre()).Name(), "rm_b");

  now = 0;
  // The second call comes while the first change is still running. It isn't lost but waits its
  // turn: after one second rm_a is current, after two rm_b.
  common::GotoRoom("rm_a", false);
  common::GotoRoom("rm_b", false);
  Pass(1);
  EXPECT_EQ(common::GetCurrentRoom(), "rm_b");
  EXPECT_EQ(room::GetCurrent(), "rm_a");
  Pass(1);
  EXPECT_EQ(room::GetCurrent(), "rm_b");
}

TEST_F(CoreRoomsTest, OneRoomFadesIntoTheOther) {
  Enter();
  // Without the black screen both rooms are seen together. The new one is current and gets PreOpen
  // at 0.0 already, and the old one gets Close only at 1.0, when it has faded out.
  room::SetViaBlackScreen(false);
  Take();
  now = 0;
  common::GotoRoom("rm_b");
  Pass(.5);
  EXPECT_LT(Object("rm_a").Alpha(), 1);
  EXPECT_GT(Object("rm_b").Alpha(), 0);
  Pass(1);
  EXPECT_EQ(Take(), (Lines{"0.0 rm_a PreClose in rm_a", "0.0 rm_b PreOpen in rm_b", "1.0 rm_a Close in rm_b",
                           "1.0 rm_b Open in rm_b"}));
}

TEST_F(CoreRoomsTest, CloseUpsLieOverOneAnother) {
  Enter();
  common::GotoSubRoom("zz_1");
  EXPECT_TRUE(common::IsInSubRoom());
  Pass(0.5);
  common::GotoSubRoom("zz_2");
  Pass(0.5);
  EXPECT_EQ(Take(), (Lines{"0.0 zz_1 PreOpen", "0.5 zz_1 Open", "0.5 zz_2 PreOpen", "1.0 zz_2 Open"}));
  // The room below is switched off while a close-up is open, and a press beside the close-up lands
  // on subroom_input instead.
  EXPECT_FALSE(Object("rm_a").Active());
  EXPECT_EQ(ObjectAt({440, 440}).Name(), "zz_2");
  EXPECT_EQ(ObjectAt({10, 200}).Name(), "subroom_input");

  common::CloseSubRoom();
  // Together the two calls take away just zz_2. If the second counted, zz_1 would go as well.
  common::CloseSubRoom();  // a second press before the first has had its effect
  EXPECT_EQ(common::GetCurrentSubRoom(), "zz_1");
  Pass(0.5);
  EXPECT_EQ(Take(), (Lines{"1.0 zz_2 PreClose", "1.5 zz_2 Close"}));
  EXPECT_EQ(ObjectAt({440, 440}).Name(), "zz_1");
  // The dark screen stays because zz_1 still lies over the room.
  EXPECT_NEAR(Object("spr_subroom_black_screen").Alpha(), 0.8, 1e-9);

  common::GotoSubRoom("zz_2");
  common::GotoSubRoom("zz_3");
  Pass(0.5);
  Take();
  // Closing everything goes from the top down. IsInSubRoom is false at once, though the Close
  // hooks follow half a second later.
  common::CloseSubRoomAll();
  EXPECT_FALSE(common::IsInSubRoom());
  Pass(0.5);
  EXPECT_EQ(Take(), (Lines{"2.0 zz_3 PreClose", "2.0 zz_2 PreClose", "2.0 zz_1 PreClose", "2.5 zz_3 Close",
                           "2.5 zz_2 Close", "2.5 zz_1 Close"}));
  Pass(0.1);
  EXPECT_EQ(ObjectAt(FIELD.Centre()).Name(), "rm_a");
  EXPECT_TRUE(Object("rm_a").Active());
}

// Opened again 0.2 seconds into its closing, the close-up must not be taken away when that closing
// would have ended. Afterwards it can still be closed as usual.
TEST_F(CoreRoomsTest, ACloseUpOpenedWhileItClosesStays) {
  Enter();
  common::GotoSubRoom("zz_1");
  Pass(0.6);
  common::CloseSubRoom();
  Pass(0.2);
  common::GotoSubRoom("zz_1");
  Pass(1);
  EXPECT_EQ(ObjectAt({440, 440}).Name(), "zz_1");
  common::CloseSubRoom();
  Pass(1);
  EXPECT_EQ(ObjectAt(FIELD.Centre()).Name(), "rm_a");
}

TEST_F(CoreRoomsTest, WhatIsPressedWhileACloseUpShrinksAnswersAfterwards) {
  Enter();
  int presses = 0;
  Object("rm_a").OnPress([&] { ++presses; });
  // The first point is two units from the press that closed the close-up and counts as its double
  // click, so it is dropped. The other is far away, is held back while the close-up shrinks and
  // then reaches the room.
  for (const Vec second : {Vec{12, 200}, Vec{300, 300}}) {
    common::GotoSubRoom("zz_1");
    Pass(0.6);
    Press({10, 200});  // beside it
    Pass(0.2);
    Press(second);
    EXPECT_EQ(presses, 0);
    Pass(1);
  }
  EXPECT_EQ(presses, 1);  // a double click only closes
}

TEST_F(CoreRoomsTest, ACloseUpThatStillGrowsCanBeLeft) {
  Enter();
  // Looked up at the moment of the press, because the cross moves while the close-up grows.
  const auto cross = [] { return Object("obj_int_frame_subroom_button_zz_1").FieldMiddle(); };
  const std::pair<const char*, std::function<void()>> ways[] = {
      {"its cross", [=] { Press(cross()); }},
      {"beside it",
       [] {
         Press({12, 400});
       }},
      {"the back key", [] { interface::LeaveNext(common::LeaveSubRoom); }},
  };
  for (const auto& [name, leave] : ways) {
    SCOPED_TRACE(name);
    // Puts the pointer far from the point used in "beside it", so that this press can't pass for a
    // double click.
    PointerMove({10, 200});
    common::GotoSubRoom("zz_1");
    Pass(0.3);
    leave();
    // Leaving is remembered, not done at once: the close-up first finishes growing and then
    // closes.
    EXPECT_TRUE(common::IsInSubRoom());
    Pass(1.3);
    EXPECT_FALSE(common::IsInSubRoom());
  }
  common::GotoSubRoom("zz_1");
  Pass(0.3);
  // Pressed where the pointer already was when the close-up was opened. This counts as the second
  // half of a double click, so the close-up stays, although the point lies beside it.
  Press(Pointer());  // a double click
  Pass(1);
  EXPECT_TRUE(common::IsInSubRoom());
}

TEST_F(CoreRoomsTest, APlayerCanBeKeptInACloseUp) {
  Enter();
  common::GotoSubRoom("zz_1");
  Pass(0.6);
  // The block holds against both ways out, the press beside it and the cross. Once it is lifted,
  // the same cross works at once.
  common::BlockSubroomClose(true);
  Press({10, 200});  // beside it
  Do({"press", "obj_int_frame_subroom_button_zz_1"});
  EXPECT_TRUE(common::IsInSubRoom());
  common::BlockSubroomClose(false);
  Do({"press", "obj_int_frame_subroom_button_zz_1"});
  EXPECT_FALSE(common::IsInSubRoom());
}

TEST_F(CoreRoomsTest, StepsAreToldWhereThePlayerIs) {
  Enter();
  // Runs a step and returns what was told during it, without the times: "0.0 told rm_a" becomes
  // "told rm_a". Other lines, such as PreOpen, are left out.
  const auto told = [](auto step) {
    step();
    Lines heard;
    for (const std::string& line : Take()) {
      if (const size_t at = line.find("told"); at != std::string::npos) heard.push_back(line.substr(at));
    }
    return heard;
  };
  const auto signal = [](std::string_view place) { return [place] { common::CallEventHandler("told", place); }; };

  EXPECT_EQ(told(signal("")), (Lines{"told rm_a", "told"}));
  // The step was signalled before zz_2 was open. A listener bound to a place the player isn't in
  // is told on arrival.
  EXPECT_EQ(told([] { common::GotoSubRoom("zz_2"); }), (Lines{"told zz_2"}));
  EXPECT_EQ(told(signal("")), (Lines{"told", "told zz_2", "told rm_a"}));
  // A signal for another place reaches just the listener that has no place.
  EXPECT_EQ(told(signal("inv_bag")), (Lines{"told"}));
  EXPECT_EQ(told([] { common::CloseSubRoomAll(); }), Lines{});
  // The listener of rm_b is told as soon as the story is there, while rm_a is still on the screen.
  EXPECT_EQ(told([] { common::GotoRoom("rm_b"); }), (Lines{"told rm_b"}));
  EXPECT_EQ(room::GetCurrent(), "rm_a");
}

TEST_F(CoreRoomsTest, StepsToldMeanwhileRunAtOnceAndOnlyOnce) {
  Enter();
  common::AddSubscriber("outer", [] {
    Log("a");
    common::CallEventHandler("inner");
  });
  common::AddSubscriber(
      "outer", [] { Log("b"); }, "rm_a");
  common::AddSubscriber(
      "outer", [] { Log("elsewhere"); }, "rm_b");
  common::AddSubscriber(
      "inner", [] { Log("c"); }, "rm_a");
  // "inner" is signalled from within "outer", yet its listener waits until the one for "outer" in
  // rm_a has run: a, b, c. The listener in rm_b stays silent, as the player isn't there.
  common::CallEventHandler("outer");
  EXPECT_EQ(Take(), (Lines{"0.0 a", "0.0 b", "0.0 c"}));
}

TEST_F(CoreRoomsTest, APlayerComesBackToWhatWasDone) {
  Enter();
  common::SetEventDone("told");
  common::GotoRoom("rm_b");
  Pass(1);
  Take();
  now = 0;
  common::LevelSwitch("testlevel");
  Pass(0.1);
  // The level is loaded anew, but the player is back in rm_b. The finished step is told again so
  // that the rooms can restore themselves, though not to rm_a, where the player isn't.
  EXPECT_EQ(Take(),
            (Lines{"0.1 rm_a Load in ", "0.1 rm_b Load in ", "0.1 told", "0.1 told rm_b", "0.1 rm_b PreOpen in rm_b"}));
  EXPECT_TRUE(common::IsEventDone("told"));
  EXPECT_FALSE(common::IsEventDone("later"));
  EXPECT_FALSE(common::IsEventDone("unheard of"));

  // Entering afresh forgets the finished steps and the room, so the level begins in its start
  // room.
  common::LevelSwitch("testlevel", common::Entry::Afresh);
  Pass(0.1);
  EXPECT_FALSE(common::IsEventDone("told"));
  EXPECT_EQ(room::GetCurrent(), "rm_a");
}
