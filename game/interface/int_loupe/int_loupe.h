// A large glass that hangs beside the inventory. The player drags it over a room, and what is hidden there comes to
// light where he stays with it for a moment.
#pragma once

#include <string>

#include "engine/callback.h"

namespace interface {

// The document of "rm_study" draws what is hidden in a group of its own, "rm_study_loupe". To find
// "spr_study_loupe_point_1", which "anm_study_loupe_point_1" brings to light, is the step "clk_study_point_1".
struct LoupeRoom {
  std::string room;
  int points = 0;
  engine::Callback found = {};  // with the last
};
// In the room's Init. With the first room comes the glass.
void LoupeAdd(const LoupeRoom& room);

}  // namespace interface
