// What players do without thinking, whatever leads them.
#pragma once

#include <random>
#include <string>
#include <vector>

#include "engine/object.h"

namespace playtest {

void Press(const std::string& name);
// What moves, or is closing already, may slip away under the pointer.
void TryToPress(const std::string& name);

// What lies over the game until somebody presses it, from videos to questions. "" when nothing does.
std::string InTheWay();
// Closes it. False when nothing lies in the way.
bool ClearTheWay();

// The gates of a room that would answer if the player stood before them.
std::vector<engine::Object> Gates(const std::string& room);
// The one to press first on the shortest way to a room. "" without a way.
std::string GateTowards(const std::string& room);

// What the pointers of a hint, or of a search, point at.
std::vector<std::string> Targets();
// Things that are pointed at together are an item and its place. An item alone is opened.
void DoAsShown(const std::vector<std::string>& targets);

// A button that recharges ("hint", "skip") is ready.
bool Charged(const std::string& button);

// One to four quick moves of a player who should wait.
void Fidget(std::mt19937& chance);

template <class List>
auto Choose(const List& list, std::mt19937& chance) {
  return list[chance() % list.size()];
}

// What the story remembers: it changes with every step.
std::string Story();

inline constexpr const char *SKIP = "obj_int_button_skip_button", *RESET = "obj_int_button_reset_impl";

}  // namespace playtest
