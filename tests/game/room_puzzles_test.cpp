// Puzzles in close-ups, played to their end (tests/scenes/mod_testlocks.cpp).
#include "game/levels/level1/rm_policestation/firstaidkit_levers.h"
#include "game/shared/mod_common/rooms.h"
#include "tests/game/game_test.h"

using namespace common;
using engine::Object;

namespace {

class RoomPuzzlesTest : public GameTest {
 protected:
  // The fixture goes straight into the test level, so a test begins with a player and can open its
  // close-up at once.
  void SetUp() override {
    GameTest::SetUp();
    AddPlayer();
    Enter("testlocks");
  }
  // The two waits let the room change and then the close-up finish before the first press; without
  // them the puzzle would be pressed while still on its way in.
  static void Open(const std::string& room, const std::string& closeUp) {
    GotoRoom(room);
    Run(2);
    GotoSubRoom(closeUp);
    Run(1);
  }
  // Presses follow one another at once; what waits is done in turn.
  static void Press(const std::string& area, const std::vector<std::string>& numbers) {
    for (const std::string& number : numbers) Do({"press", area + number});
    // One second passes for each press, so eleven squares are given eleven seconds.
    Run(static_cast<double>(numbers.size()));
  }
};

}  // namespace

TEST_F(RoomPuzzlesTest, TheFirstAidKitOpensByItsLevers) {
  Open("rm_policestation", "zz_firstaidkit");
  // The pull of 200 goes far beyond the track, so the lever stops at its upper end, 20. The
  // picture and the part that is grabbed must both be there.
  Do({"drag", "obj_firstaidkit_lever_1", "by", "0", "-200"});
  EXPECT_EQ(Object("spr_firstaidkit_lever_1").Position().y, 20);
  EXPECT_EQ(Object("obj_firstaidkit_lever_1").Position().y, 20);
  EXPECT_FALSE(IsEventDone("win_firstaidkit"));
  // Lever 2 starts at 85, where it already fits, so moving levers 1 and 3 is enough.
  Do({"drag", "obj_firstaidkit_lever_3", "by", "0", "52"});
  Run(1);
  EXPECT_TRUE(IsEventDone("win_firstaidkit"));
}

TEST_F(RoomPuzzlesTest, TheCorridorDoorOpensByItsPicture) {
  Open("rm_hall", "zz_corridordoor");
  Press("obj_corridordoor_square_", {"2_1", "2_3", "2_5", "3_6", "4_1", "5_2", "5_4", "3_2", "3_2", "3_4", "3_4"});
  Enter("testlocks");  // as after a restart
  Open("rm_hall", "zz_corridordoor");
  // Square 3_4 was pressed twice before the level was entered again. Its lines must show that
  // state, or the remaining presses would finish another picture.
  EXPECT_EQ(Object("obj_corridordoor_lines_3_4_1").Alpha(), 0);
  EXPECT_EQ(Object("obj_corridordoor_lines_3_4_2").Alpha(), 1);
  Press("obj_corridordoor_square_", {"4_3", "4_3", "4_5", "4_5", "6_3", "6_3", "5_6"});
  EXPECT_TRUE(IsEventDone("win_breaking"));
  EXPECT_EQ(GetCurrentSubRoom(), "");
}

TEST_F(RoomPuzzlesTest, TheSafeOpensByItsCode) {
  Open("rm_office", "zz_safe");
  // The last digit is wrong. Button 5 must be hidden again, and the next four presses count as a
  // new try and not as digits five to eight.
  Press("spr_safe_mmg_button_", {"5", "6", "8", "8"});
  EXPECT_EQ(Object("spr_safe_mmg_button_5").Alpha(), 0);
  Press("spr_safe_mmg_button_", {"5", "6", "8", "4"});
  EXPECT_TRUE(IsEventDone("win_safe"));
  EXPECT_EQ(Object("obj_safe_root_scale").ScaleX(), 1);
}

TEST_F(RoomPuzzlesTest, TheLaserDoorOpensByItsSigns) {
  Open("rm_room", "zz_laserdoor");
  Press("obj_laserdoor_mmg_part_", {"1", "1", "1", "3", "2", "8", "3", "7", "4", "8", "5", "8", "7", "8"});
  Run(3);
  EXPECT_TRUE(IsEventDone("win_laserdoor"));
  EXPECT_EQ(GetCurrentSubRoom(), "");
}

TEST(FirstAidKitLevers, PushTheirBoltsAndStayOnTheirTracks) {
  struct Case {
    int lever;
    double pulled, height, x, boltX, boltY;
  };
  // Heights are cut to the track: lever 1 pulled to 0 stays at 20, lever 2 pulled to 999 stops at
  // 140. The x values differ because a lever also shifts sideways along its track.
  for (const auto& [lever, pulled, height, x, boltX, boltY] :
       {Case{1, 0, 20, -84, 15, 45}, Case{1, 75, 75, -90, 125, 65}, Case{2, 80, 80, -45, 115, 108},
        Case{2, 999, 140, -50, 235, 130}, Case{3, 95, 95, -1, 125, 150}, Case{3, 150, 150, -5, 235, 170}}) {
    level1::FirstAidKitLevers levers;
    levers.Pull(lever, pulled);
    EXPECT_EQ(levers.LeverAt(lever), (engine::Vec{x, height}));
    EXPECT_EQ(levers.BoltAt(lever), (engine::Vec{boltX, boltY}));
  }
}

// A lever slips in from 12 units away but not from 13: 33 stays, 32 goes to 20 and 138 goes to
// 150. Lever 2 isn't touched and keeps its 85.
TEST(FirstAidKitLevers, SlipInWhenLetGoNearby) {
  level1::FirstAidKitLevers levers;
  levers.Pull(1, 33);
  levers.LetGo(1);
  EXPECT_EQ(levers.Height(1), 33);
  for (const auto& [lever, height] : {std::pair(1, 32.), std::pair(3, 138.)}) {
    levers.Pull(lever, height);
    levers.LetGo(lever);
  }
  EXPECT_EQ(levers.Saved(), (std::vector<double>{20, 85, 150}));
}

// The right heights are 20, 85 and 150, and a gap of exactly 5 still counts: 80 and 90 open the
// kit, 79.9 doesn't. Each lever must fit by itself.
TEST(FirstAidKitLevers, OpenWithinFiveUnits) {
  const std::vector<double> start = level1::FirstAidKitLevers().Saved();
  for (const auto& [heights, solved] : {std::pair<std::vector<double>, bool>{{20, 80, 150}, true},
                                        {{25, 90, 145}, true},
                                        {{25.1, 85, 150}, false},
                                        {{20, 79.9, 150}, false},
                                        {{20, 85, 144.9}, false}}) {
    level1::FirstAidKitLevers levers;
    levers.Restore(heights);
    EXPECT_EQ(levers.Saved(), heights);
    EXPECT_EQ(levers.IsSolved(), solved);
  }
  // A list that is empty, too short or has one height outside 20 to 150 is refused as a whole. In
  // {20, 80, 151} the two good values aren't taken over either.
  for (const std::vector<double>& heights : {std::vector<double>{}, {20, 80}, {19, 80, 150}, {20, 80, 151}}) {
    level1::FirstAidKitLevers levers;
    levers.Restore(heights);
    EXPECT_EQ(levers.Saved(), start);
  }
}
