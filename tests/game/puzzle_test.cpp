// What every puzzle does, seen in the police van and in the man bag that opens over it.
#include "game/levels/common/frames/puzzle.h"

#include "engine/bus.h"
#include "game/levels/common/frames/search_scene.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/shared/mod_common/rooms.h"
#include "tests/game/game_test.h"

using namespace common;
using engine::Object;

namespace {

// The van's picture is whole but for tile 12, which lies above its place.
const std::vector<int> LAST_MOVE{0, 0, 0, 0, 12, 6, 7, 8, 9, 10, 11, 0, 13, 14, 15, 16, 17, 18, 19, 20, 21, 0};
const std::vector<int> SOLVED{0, 0, 0, 0, 0, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 0};

REGISTER_CHAPTER(vanagain, {.level = "levelscr",
                            .story = Story::Scr,
                            .start_room = "mg_van_scr",
                            .room_names = {"mg_van_scr"},
                            .progress_names_room = {{"win_van_scr"}}});

class PuzzleTest : public GameTest {
 protected:
  // Where the player has left the van's board like this.
  static void Continue(const std::vector<int>& board, const std::vector<std::string>& done = {}, double seconds = 0) {
    AddPlayer();
    SetEventDone("see_intro");
    Saved().Current().see_tutorial.no = -1;
    for (const std::string& step : done) SetEventDone(step);
    Event("win_van").start = true;
    Event("win_van").own.Set("board", board);
    Event("win_van").own.Set("time_passing", seconds);
    Saved().Current().currentroom = "mg_van";
    Enter("level1");
  }
  static int Wins() { return Saved().achievements.count["win_mg"]; }
  static bool HasButtons() { return Object("obj_int_button_reset_impl").TakesInput(); }
};

}  // namespace

TEST_F(PuzzleTest, IsWonByItsLastMove) {
  Continue(LAST_MOVE);
  Run(1);
  EXPECT_TRUE(HasButtons());
  engine::PointerMove(Object("obj_van_slot_12").FieldPosition());
  engine::PointerDown();
  for (const double y : {260, 300, 366, 300, 246}) {  // and back again, with the button still held
    engine::PointerMove({632, y});
    Run(.05);
  }
  engine::PointerUp();
  Run(3);
  EXPECT_TRUE(IsEventDone("win_van"));
  EXPECT_EQ(Object("obj_van_slot_12").Position().y, 366);
  EXPECT_EQ(Wins(), 1);
  EXPECT_FALSE(HasButtons());
}

TEST_F(PuzzleTest, APressSlidesATileIntoTheFreePlaceNearestToIt) {
  Continue(LAST_MOVE);
  Run(1);
  engine::PointerMove(Object("obj_van_slot_12").FieldPosition() + engine::Vec{0, 30});
  engine::PointerDown();
  engine::PointerUp();
  Run(3);
  EXPECT_TRUE(IsEventDone("win_van"));
}

// What is shown of the victory isn't the player's time.
TEST_F(PuzzleTest, IsWonWhenItWasLeftSolved) {
  Continue(SOLVED, {}, 59.9);
  Run(3);
  EXPECT_TRUE(IsEventDone("win_van"));
  EXPECT_EQ(Wins(), 1);
  EXPECT_TRUE(Saved().achievements.done.contains("mg_one_min"));
}

TEST_F(PuzzleTest, GivesItsButtonsBackAfterAnItemWithAPuzzle) {
  Continue(LAST_MOVE, {"get_manbag", "use_manbagpart_1", "use_manbagpart_2"});
  common_impl::ShowDeployInv("inv_manbag");
  Run(2);
  Do({"press", "spr_deploy_manbag_chip_2"});
  Do({"press", "obj_int_button_reset_impl"});
  EXPECT_FALSE(Object("obj_deploy_manbag_4").Input());
  common_impl::HideDeployInv();
  Run(1);
  EXPECT_EQ(Object("obj_van_slot_12").Position().y, 246);
  Do({"press", "obj_int_button_reset_impl"});
  EXPECT_NE(Object("obj_van_slot_12").Position().y, 246);
}

// The room of the replays is told, and puts it back to its start. The story knows nothing of it.
TEST_F(PuzzleTest, CanBePlayedAgainAndAgain) {
  AddPlayer();
  Enter("vanagain");
  int won = 0;
  engine::Subscribe<common_impl::ReplayWon>([&](const auto& replay) { won += replay.scene == "mg_van_scr"; });
  const double start = Object("obj_van_scr_slot_12").Position().y;
  EXPECT_EQ(Object("grm_van_scr_lane").Data("target"), "rm_mysteryroom");
  EXPECT_EQ(Object("grm_van_scr_lane").Data("popup"), "");
  for (const int times : {1, 2}) {
    auto* puzzle = engine::Loaded<room::Room>("mg_van_scr");
    Call(puzzle, &room::Room::PreClose);
    Event("win_van_scr").own.Set("skiptimer", 0.);
    Call(puzzle, &room::Room::Open);
    EXPECT_FALSE(Event("win_van_scr").own.Get("skip_clk", false));  // though it was skipped before
    Run(1);
    Do({"press", "obj_int_button_skip_button"});
    Run(3);
    EXPECT_EQ(won, times);
    EXPECT_EQ(Object("obj_van_scr_slot_12").Position().y, 366);
    // The second time the game is closed before the room of the replays comes to it.
    times == 1 ? Call(puzzle, &room::Room::Reset, "") : CallEventHandler("win_van_scr");
    EXPECT_EQ(Object("obj_van_scr_slot_12").Position().y, start);
  }
  EXPECT_FALSE(IsEventDone("win_van_scr"));
  EXPECT_EQ(Wins(), 0);
}
