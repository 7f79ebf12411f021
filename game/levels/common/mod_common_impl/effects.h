// Small shows when something beside the story is found.
#pragma once

#include "engine/object.h"

namespace common_impl {

// The flash with which a found thing goes; `end` then runs. What is left of the thing is the caller's to delete.
void PlayEffectHO(engine::Object object, engine::Callback end = {}, double seconds = 0.3);

// A spark flies from a found thing, "..._3", to the third line of the task panel, while the thing's picture fades.
void PlayEffectAnmFxHO(engine::Object object, double seconds);

}  // namespace common_impl
