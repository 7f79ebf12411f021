// A large glass that hangs beside the inventory. The player drags it over a room, and what is hidden there comes to
// light where he stays with it for a moment. What is only there to be looked at is seen through the glass alone.
#pragma once

#include <string>
#include <vector>

#include "engine/callback.h"

namespace interface {

// What the glass opens from when all points are found until the step is done: a puzzle, and what that has opened.
struct LoupeSecret {
  std::string step;
  engine::Callback open;
};

// The document of "rm_study" draws what is hidden in a group of its own, "rm_study_loupe". To find
// "spr_study_loupe_point_1", which "anm_study_loupe_point_1" brings to light, is the step "clk_study_point_1". What is
// only looked at is "obj_study_loupe_fun_object_1" and so on.
struct LoupeRoom {
  std::string room;
  int points = 0;
  engine::Callback found = {};  // with the last
  std::vector<LoupeSecret> secrets = {};
};
// In the room's Init. With the first room comes the glass.
void LoupeAdd(const LoupeRoom& room);

}  // namespace interface
