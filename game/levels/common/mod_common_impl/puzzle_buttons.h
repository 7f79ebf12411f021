// The buttons of the puzzle that the player sees: info, reset, and skip with its saved charge. A puzzle is called by
// its short name: "van" for the step "win_van", and "ifo_van" is the text that explains it. frames/puzzle.h calls this
// for every puzzle.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/callback.h"

namespace common_impl {

// What the buttons do.
struct PuzzleCalls {
  engine::Callback skip = {}, reset = {};
  std::function<std::string()> stage = {};  // "mouse" is explained by "ifo_van_mouse"
};

// When the puzzle is seen. True the first time. An item with a puzzle may open over another puzzle: that one has its
// buttons again afterwards.
bool MiniGameShow(std::string_view puzzle, PuzzleCalls calls = {});
// When it is left, or won, before it counts as done; what it has charged is kept. False when it wasn't seen.
bool MiniGameHide(std::string_view puzzle);

// The buttons were pressed.
void ButtonSkip_Click(bool ready);
void ButtonReset_Click();
void ButtonInfo_Click();

// The player leaves the level in the middle of a puzzle.
void SaveSkipCharge();

}  // namespace common_impl
