// Small shows when something beside the story is found.
#pragma once

#include <string>

#include "engine/object.h"

namespace common_impl {

// The flash with which a found thing goes; `end` then runs. What is left of the thing is the caller's to delete.
void PlayEffectHO(engine::Object object, engine::Callback end = {}, double seconds = 0.3);

// A spark flies from a found thing to the place where it is asked for. Who leaves before it arrives stops it.
constexpr double SPARK_TIME = 1;
void FlySpark(const std::string& thing, engine::Vec to, engine::Callback end);
void StopSpark(const std::string& thing);

}  // namespace common_impl
