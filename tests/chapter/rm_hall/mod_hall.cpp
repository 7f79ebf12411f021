// A bell that wakes the keeper, the attic, a chest to search, two places for what lies in the yard, and the clock.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/dialogue.h"
#include "game/levels/common/mod_common_impl/search.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_subroom/mod_subroom.h"

namespace {

using namespace common;
using namespace common_impl;

class Hall : public StoryRoom {
 public:
  Hall() : StoryRoom({}) {}

 private:
  void Story() override {
    Click({.event = "clk_bell", .after = [] { DialogCharacterStart({.name = "keeper", .phrases = 2}); }});
    Use({.event = "use_pump"});
    Use({.event = "use_crowbar", .afar = {.enabled = {"gmg_hall_clock"}}});
    AddMiniHo("zz_chest", {"button", "ring"});
    subroom::Define("zz_chest", {.open = [] {
                      IsEventStart("win_mini_ho_chest") ? MiniHoTaskPanelShow("zz_chest") : InitMiniHo("zz_chest");
                    }});
    GateTo("win_mini_ho_chest", "gzz_hall_chest");
    GateTo("win_attic", "gho_hall_attic");
    GateTo("win_clock", "gmg_hall_clock");
  }
};
REGISTER_MODULE(Hall, "assets/levels/testchapter/rm_hall/mod_hall", "rm_hall");

}  // namespace
