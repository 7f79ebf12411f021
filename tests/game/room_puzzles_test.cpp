// Puzzles in close-ups, in rooms that hold nothing else, so that each can be played without the story before it.
#include "game/levels/level1/rm_hall/corridordoor_lock.h"
#include "game/levels/level1/rm_office/safe_lock.h"
#include "game/levels/level1/rm_policestation/firstaidkit_lock.h"
#include "game/levels/level2/rm_room/laserdoor_lock.h"
#include "game/shared/mod_common/rooms.h"
#include "tests/game/game_test.h"

using namespace common;
using engine::Object;

namespace {

template <class Puzzle>
struct Holder : room::Room {
  void Init() override { puzzle.Init(Name()); }
  Puzzle puzzle;
};

template <class Puzzle>
bool Register(const std::string& level, const std::string& room) {
  return engine::RegisterModule({"assets/levels/testlocks/rm_" + room + "/mod_" + room, "rm_" + room,
                                 "game/levels/" + level + "/rm_" + room,
                                 [] { return std::make_unique<Holder<Puzzle>>(); }});
}
const bool registered = Register<level1::FirstAidKitLock>("level1", "policestation") &&
                        Register<level1::CorridorDoorLock>("level1", "hall") &&
                        Register<level1::SafeLock>("level1", "office") &&
                        Register<level2::LaserDoorLock>("level2", "room");

const std::vector<std::string> NEEDS{"use_pharmacyemblem_1", "use_pharmacyemblem_2", "use_screwdriver",
                                     "use_ultravioletlamp",  "use_trihedron",        "use_design_2"};

// What these steps take away.
const std::vector<std::string> BEFORE{"obj_firstaidkit_use_pharmacyemblem",
                                      "obj_corridordoor_use_screwdriver",
                                      "spr_corridordoor_cap",
                                      "obj_laserdoor_use_trihedron",
                                      "anm_laserdoor_open",
                                      "obj_laserdoor_use_design_2"};

struct Locks : Level {
  void Start(const std::string& param) override {
    std::vector<ProgressEvent> steps;
    for (const std::string& need : NEEDS) steps.push_back({need});
    for (const char* puzzle : {"firstaidkit", "breaking", "safe", "laserdoor"})
      steps.push_back({std::string("win_") + puzzle});
    LevelLoad({.level = "testlocks",
               .start_room = "rm_hall",
               .room_names = {"rm_policestation", "rm_hall", "rm_office", "rm_room"},
               .progress_names_room = steps},
              param);
  }
};
REGISTER_MODULE(Locks, "assets/levels/testlocks/mod_testlocks", "testlocks");

class RoomPuzzlesTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    AddPlayer();
    for (const std::string& need : NEEDS) SetEventDone(need);
    Enter("testlocks");
    common_impl::Delete(BEFORE);
  }
  static void Open(const std::string& room, const std::string& closeUp) {
    GotoRoom(room);
    Run(2);
    GotoSubRoom(closeUp);
    Run(1);
  }
  // Presses follow one another at once; what waits is done in turn.
  static void Press(const std::string& area, const std::vector<std::string>& numbers) {
    for (const std::string& number : numbers) Do({"press", area + number});
    Run(static_cast<double>(numbers.size()));
  }
};

}  // namespace

TEST_F(RoomPuzzlesTest, TheFirstAidKitOpensByItsLevers) {
  Open("rm_policestation", "zz_firstaidkit");
  Do({"drag", "obj_firstaidkit_lever_1", "by", "0", "-200"});
  EXPECT_EQ(Object("spr_firstaidkit_lever_1").Position().y, 20);
  EXPECT_EQ(Object("obj_firstaidkit_lever_1").Position().y, 20);
  EXPECT_FALSE(IsEventDone("win_firstaidkit"));
  Do({"drag", "obj_firstaidkit_lever_3", "by", "0", "52"});
  Run(1);
  EXPECT_TRUE(IsEventDone("win_firstaidkit"));
}

TEST_F(RoomPuzzlesTest, TheCorridorDoorOpensByItsPicture) {
  Open("rm_hall", "zz_corridordoor");
  Press("obj_corridordoor_square_", {"2_1", "2_3", "2_5", "3_6", "4_1", "5_2", "5_4", "3_2", "3_2", "3_4", "3_4"});
  Enter("testlocks");  // as after a restart
  common_impl::Delete(BEFORE);
  Open("rm_hall", "zz_corridordoor");
  EXPECT_EQ(Object("obj_corridordoor_lines_3_4_1").Alpha(), 0);
  EXPECT_EQ(Object("obj_corridordoor_lines_3_4_2").Alpha(), 1);
  Press("obj_corridordoor_square_", {"4_3", "4_3", "4_5", "4_5", "6_3", "6_3", "5_6"});
  EXPECT_TRUE(IsEventDone("win_breaking"));
  EXPECT_EQ(GetCurrentSubRoom(), "");
}

TEST_F(RoomPuzzlesTest, TheSafeOpensByItsCode) {
  Open("rm_office", "zz_safe");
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
  for (const auto& [lever, pulled, height, x, boltX, boltY] :
       {Case{1, 0, 20, -84, 15, 45}, Case{1, 75, 75, -90, 125, 65}, Case{2, 80, 80, -45, 115, 108},
        Case{2, 999, 140, -50, 235, 130}, Case{3, 95, 95, -1, 125, 150}, Case{3, 150, 150, -5, 235, 170}}) {
    level1::FirstAidKitLevers levers;
    levers.Pull(lever, pulled);
    EXPECT_EQ(levers.LeverAt(lever), (engine::Vec{x, height}));
    EXPECT_EQ(levers.BoltAt(lever), (engine::Vec{boltX, boltY}));
  }
}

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
  for (const std::vector<double>& heights : {std::vector<double>{}, {20, 80}, {19, 80, 150}, {20, 80, 151}}) {
    level1::FirstAidKitLevers levers;
    levers.Restore(heights);
    EXPECT_EQ(levers.Saved(), start);
  }
}
