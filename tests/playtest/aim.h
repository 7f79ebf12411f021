// Where a player would put the pointer, and what a player sees.
#pragma once

#include <optional>
#include <vector>

#include "engine/object.h"

namespace playtest {

// A point of the field where a press reaches the object, as near to its middle as can be. Nothing when the object is
// covered, takes no input or lies outside the window.
std::optional<engine::Vec> Aim(engine::Object object);

// Why there is no such point: "spr_door takes no input", "spr_door lies behind wnd_dialog_options".
std::string Obstacle(std::string_view name);

// The middle of what the object covers, reachable or not: the place to drop something on it.
engine::Vec Middle(engine::Object object);

// Everything that answers a press or a drag now and can be reached.
std::vector<engine::Object> Pressable();

// A press or a drag there does something.
bool AnswersAt(engine::Vec point);

// The object, or something in it, is drawn on the field.
bool Shown(engine::Object object);

}  // namespace playtest
