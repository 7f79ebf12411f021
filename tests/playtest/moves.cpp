/*
 * Holds the moves that the different players share: clearing away what lies in front, reading the
 * hints, acting on them and finding the way to a room. Most of it walks the tree of objects and
 * knows things by the beginnings and ends of their names, so renaming an object can hide it from
 * these searches. Presses and drags go through `Do` and throw when they fail, except in
 * `TryToPress`. `Story` gives the players a text to compare before and after a move, to see
 * whether it changed anything.
 */
#include "tests/playtest/moves.h"

#include <algorithm>
#include <map>
#include <nlohmann/json.hpp>

#include "engine/engine.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/save.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/playtest/aim.h"
#include "tests/playtest/playtest.h"

namespace playtest {

using engine::Object;

namespace {

// The order is the order of choice: when several can be reached, the first in this list is
// pressed.
constexpr const char* IN_THE_WAY[] = {
    "obj_int_dialog_video_skip",
    "obj_int_dialog_character_skip",
    "obj_int_dialog_task",
    "obj_int_tutorial_buttons_left",
    "obj_int_dialog_ho_button",
    "obj_dialog_transpanent",
    "obj_int_dialog_edge_sheet",
    "dialog_common_button_center",
    "dialog_common_button_left",
    "obj_map_btn_close",
    "obj_int_dialog_hint_teleport",
    "wnd_int_strategy_guide_image",
    "btn_int_strategy_guide_button_close",
};

// Pointers are named after what they point at.
void FindPointers(Object object, std::vector<std::string>& targets) {
  constexpr std::string_view pointer = "obj_hint_", glow = "anm_int_effects_ho_hint_";
  const std::string& name = object.Name();
  // What follows the prefix is the target's own name: "obj_hint_spr_door" points at "spr_door".
  if (name.starts_with(pointer)) targets.push_back(name.substr(pointer.size()));
  if (name.starts_with(glow)) {
    const std::string thing = name.substr(glow.size());
    if (Object(thing).TakesInput()) targets.push_back(thing);  // the glow outlives what has been taken
  }
  for (const Object child : object.Children()) FindPointers(child, targets);
}

// What can be dragged: items, and the loose tools of a search.
bool IsItem(const std::string& name) {
  return name.starts_with("inv_") || name.starts_with("itm_") || Object(name).GetDrag() != engine::Drag::None;
}

// Whether it would answer if the player stood before it.
bool Answers(Object object) {
  // Climbs through the parents and stops below the room, whose own state is left out. So a gate in
  // a room the player isn't in can still count as open.
  for (; object && !object.Name().starts_with("rm_"); object = object.Parent()) {
    if (!object.Input() || !object.Active()) return false;
  }
  return true;
}

void FindGates(Object object, std::vector<Object>& gates) {
  for (const Object child : object.Children()) {
    // A gate counts only if the room it leads to exists as an object now.
    if (child.Name().starts_with("grm_") && Object(child.Data("target")) && Answers(child)) gates.push_back(child);
    FindGates(child, gates);
  }
}

}  // namespace

void Press(const std::string& name) { Do({"press", name}); }

// Swallows only a `Failure`, and doesn't tell whether the press came off. Callers look at the game
// again instead.
void TryToPress(const std::string& name) {
  try {
    Press(name);
  } catch (const Failure&) {
  }
}

std::string InTheWay() {
  const auto* found = std::ranges::find_if(IN_THE_WAY, [](const char* name) { return Aim(name).has_value(); });
  if (found != std::end(IN_THE_WAY)) return *found;
  if (!common_impl::IsNoteOpen()) return "";
  const std::vector<Object> things = Pressable();
  const auto note = std::ranges::find_if(things, [](const Object& o) { return o.Name().ends_with("_note_big"); });
  return note == things.end() ? "" : note->Name();
}

// True means that something was in the way, not that it is gone. Callers let time pass and ask
// again.
bool ClearTheWay() {
  const std::string name = InTheWay();
  if (name.empty()) return false;
  TryToPress(name);
  return true;
}

std::vector<std::string> Targets() {
  std::vector<std::string> targets;
  FindPointers(engine::Stage(), targets);
  return targets;
}

std::vector<Object> Gates(const std::string& room) {
  std::vector<Object> gates;
  FindGates(room, gates);
  return gates;
}

// Searches the rooms ring by ring from the current one, and notes for each the gate to take first.
// If g1 leads from A to B and g2 from B to C, then C is noted with g1. Empty when the player is
// already there or no way is open.
std::string GateTowards(const std::string& room) {
  std::map<std::string, std::string> first{{room::GetCurrent(), ""}};  // gate by room
  std::vector<std::string> ring{room::GetCurrent()};
  for (size_t i = 0; i < ring.size(); ++i) {
    // A copy, because `push_back` below may move the strings of `ring`.
    const std::string from = ring[i];
    if (from == room) return first[from];
    for (const Object& gate : Gates(from)) {
      const std::string& to = gate.Data("target");
      // A room already noted is passed over, which keeps its shortest way and ends the search
      // where gates lead in circles.
      if (!first.emplace(to, i == 0 ? gate.Name() : first[from]).second) continue;
      ring.push_back(to);
    }
  }
  return "";
}

// A sign of the stencil on the desk is brought to its like by two sliders.
static void SlideStencil(const Object& sign, const Object& like) {
  // The knob goes 278 for every 800 that the sign must go: a sign 400 away takes a drag of 400 *
  // 278 / 800 = 139.
  constexpr double KNOB_TRAVEL = 278. / 800;
  const engine::Vec way = like.FieldPosition() - sign.FieldPosition();
  const std::string slider = "obj_" + common::GetObjectName(room::GetCurrent()) + "_slider_";
  const auto by = [](double units) { return std::to_string(units * KNOB_TRAVEL); };
  Do({"drag", slider + "1_ball", "by", by(way.x), "0"});
  Do({"drag", slider + "2_ball", "by", "0", by(way.y)});
  Advance(.5);
  const std::string name = common::GetObjectName(sign.Name());  // "deskhos_sign_6_traf"
  // The last part of the name is exchanged: "deskhos_sign_6_traf" gives "spr_deskhos_sign_6_clk".
  // It is pressed only if it can be reached by now.
  if (const std::string lit = "spr_" + name.substr(0, name.rfind('_')) + "_clk"; Aim(lit)) Press(lit);
}

// A player knows no names: he presses the middle of the ring, so that must lie on what is meant.
static void PressAsShown(const std::string& target) {
  const Object ring("obj_hint_" + target);
  // Without a ring, as with a glow, the target stands for itself. A target that can't be reached
  // skips the check below, and `Press` then reports the obstacle.
  const Object there = ring ? engine::ObjectAt(ring.FieldPosition()) : Object(target);
  if (Aim(target) && !there.Within(target)) throw Failure{"the hint's ring for " + target + " lies on " + there.Name()};
  Press(target);
}

// The list must not be empty, for the last line takes a name from it in any case. The stencil's
// signs are sorted out first, whichever of the two comes first, since they are moved by sliders
// and not dragged themselves.
void DoAsShown(const std::vector<std::string>& targets) {
  if (targets.size() == 2 && targets[1].ends_with("_traf")) return SlideStencil(targets[1], targets[0]);
  if (targets.size() == 2 && targets[0].ends_with("_traf")) return SlideStencil(targets[0], targets[1]);
  const auto item = std::ranges::find_if(targets, IsItem);
  const auto place = std::ranges::find_if_not(targets, IsItem);
  // An item and a place together mean a drag. With only one kind, the first of the list is
  // pressed.
  if (item != targets.end() && place != targets.end()) return Do({"drag", *item, "to", *place});
  PressAsShown(item != targets.end() ? *item : *place);
}

bool Charged(const std::string& button) { return Shown("obj_int_button_" + button + "_static"); }

std::string Story() {
  std::string story;
  for (const auto& [name, event] : common::Saved().Current().events) {
    // Done gives "+", begun but not done "-", neither a blank. The event's own data is added, so a
    // change within a step counts as progress too.
    story += name + (event.done ? "+" : event.start ? "-" : " ") + event.own.Json().dump();
  }
  return story;
}

}  // namespace playtest
