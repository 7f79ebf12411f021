// A bell, the attic, two places for what lies in the yard, and the clock.
#include "game/levels/common/frames/story_room.h"

namespace {

using namespace common_impl;

class Hall : public StoryRoom {
 public:
  Hall() : StoryRoom({}) {}

 private:
  void Story() override {
    Click({.event = "clk_bell"});
    Use({.event = "use_pump"});
    Use({.event = "use_crowbar", .room = [] { Free({"gmg_hall_clock"}); }});
    Scene("win_attic", "gho_hall_attic");
    Scene("win_clock", "gmg_hall_clock");
    AddHint("win_clock", {.type = HintType::Win, .room = Name(), .zz = "mg_clock", .zz_gate = "gmg_hall_clock"});
  }
};
REGISTER_MODULE(Hall, "assets/levels/testchapter/rm_hall/mod_hall", "rm_hall");

}  // namespace
