// Counts down the time of a search or puzzle: a sandglass for the time itself, and then a flask of a little more. What
// is left is kept with the scene, also when the player leaves it.
#pragma once

#include "engine/callback.h"

namespace interface {

// While the scene is open. `end` runs when all time is over.
void ButtonTimerShow(double seconds, engine::Callback end = {});
void ButtonTimerHide();

}  // namespace interface
