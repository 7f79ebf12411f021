// The fight of the bonus chapter is a matter of timing. What counts is what the player sees, also on a slow machine.
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/game/game_test.h"

using common::GotoRoom;
using engine::Object;

TEST_F(GameTest, TheFightIsWonByWhoPressesAtTheRightMomentAtAnyFrameRate) {
  AddPlayer();
  Enter("levelscr");
  for (const double frame : {.1, .01}) {
    GotoRoom("mg_fight_4_scr");
    Run(2);
    for (const std::string round : {"1", "2", "3"}) {
      const Object field("spr_fight_4_scr_sector" + round), marker("spr_fight_4_scr_arrow");
      const auto isOnField = [&] {
        return Object("obj_fight_4_scr_clk").Input() && marker.Within("obj_fight_4_scr_sector" + round + "_arrow") &&
               engine::Overlap(marker, field);
      };
      for (double passed = 0; passed < 10 && !isOnField(); passed += frame) engine::Tick(frame);
      Press({512, 300});
    }
    Run(8);
    EXPECT_EQ(room::GetCurrent(), "rm_mysteryroom");
  }
}
