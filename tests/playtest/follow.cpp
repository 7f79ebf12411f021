// A player who knows nothing and only does what the hint button shows.
#include <algorithm>
#include <nlohmann/json.hpp>
#include <vector>

#include "engine/object.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/save.h"
#include "tests/playtest/aim.h"
#include "tests/playtest/playtest.h"

namespace playtest {
namespace {

using engine::Object;

constexpr double PATIENCE = 120;  // seconds in which something must become possible
constexpr int TRIES = 12;         // hints in a row that change nothing in the story
constexpr const char* HINT = "obj_int_button_hint_button";
constexpr const char* SKIP = "obj_int_button_skip_button";

// What lies over the game until somebody presses it.
constexpr const char* IN_THE_WAY[] = {
    "obj_int_dialog_video_skip",     "obj_int_dialog_character_skip", "obj_int_dialog_task",
    "obj_int_tutorial_buttons_left", "obj_int_dialog_ho_button",      "obj_dialog_transpanent",
    "dialog_common_button_center",   "dialog_common_button_left",     "obj_map_btn_close",
    "obj_int_dialog_hint_teleport",
};

void Press(const std::string& name) { Do(std::vector<std::string>{"press", name}); }

// Closes what lies in the way. Something that is closing already slips away under the pointer.
bool ClearTheWay() {
  for (const char* name : IN_THE_WAY) {
    if (!Aim(name)) continue;
    try {
      Press(name);
    } catch (const Failure&) {
    }
    return true;
  }
  return false;
}

// What the story remembers: it changes with every step.
std::string Story() {
  std::string story;
  for (const auto& [name, event] : common::Saved().Current().events) {
    story += name + (event.done ? "+" : event.start ? "-" : " ") + event.own.Json().dump();
  }
  return story;
}

// A button that recharges shows this while it is ready.
bool Charged(const std::string& button) { return Shown("obj_int_button_" + button + "_static"); }

// Pointers are named after what they point at.
void FindPointers(Object object, std::vector<std::string>& targets) {
  for (const std::string prefix : {"obj_hint_", "anm_int_effects_ho_hint_"}) {
    if (object.Name().starts_with(prefix)) targets.push_back(object.Name().substr(prefix.size()));
  }
  for (const Object child : object.Children()) FindPointers(child, targets);
}

std::vector<std::string> Targets() {
  std::vector<std::string> targets;
  FindPointers(engine::Stage(), targets);
  return targets;
}

// What can be dragged: items, and the loose tools of a search.
bool IsItem(const std::string& name) {
  return name.starts_with("inv_") || name.starts_with("itm_") || Object(name).GetDrag() != engine::Drag::None;
}

// Things that are pointed at together are an item and its place. An item alone is opened.
void DoAsShown(const std::vector<std::string>& targets) {
  const auto item = std::ranges::find_if(targets, IsItem);
  const auto place = std::ranges::find_if_not(targets, IsItem);
  if (item != targets.end() && place != targets.end()) return Do(std::vector<std::string>{"drag", *item, "to", *place});
  Press(item != targets.end() ? *item : *place);
}

// One thing that a player would do now. False when there is only waiting.
bool Act() {
  if (ClearTheWay()) return true;
  if (Aim(SKIP)) return Charged("skip") && (Press(SKIP), true);
  if (!Charged("hint") || !Aim(HINT)) return false;

  Press(HINT);
  Advance(.5);
  if (ClearTheWay()) return true;
  const std::vector<std::string> targets = Targets();
  if (targets.empty()) throw Failure{"the hint button shows nothing in " + common::GetCurrentRoom()};
  DoAsShown(targets);
  return true;
}

}  // namespace

void FollowHints(Words condition) {
  std::string story = Story();
  int tries = 0;
  double waited = 0;
  while (!Ask(condition).holds) {
    const bool acted = Act();
    Advance(.25);
    waited = acted ? 0 : waited + .25;
    if (waited > PATIENCE) throw Failure{"there is nothing to do, for " + Obstacle(HINT)};
    if (!acted) continue;
    const bool changed = std::exchange(story, Story()) != story;
    tries = changed ? 0 : tries + 1;
    if (tries == TRIES)
      throw Failure{"the hints lead nowhere: the last one showed " + (Targets().empty() ? "nothing" : Targets()[0])};
  }
}

}  // namespace playtest
