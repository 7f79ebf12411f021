// What the player looks at, for whatever comes by itself and wants to be seen.
#pragma once

namespace interface {

// A talk, a story scene or a reward is shown, and nothing should come between.
bool IsStageTaken();

// The place where the story goes on: neither the way there, nor awards, map, guide or windows.
bool IsPlaceInView();

}  // namespace interface
