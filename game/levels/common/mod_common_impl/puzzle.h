// What all puzzles share, in a room of their own or in a close-up: the info, reset and skip buttons, the saved charge
// of the skip button, the time played. A puzzle is called by its short name: "van" for the step "win_van".
#pragma once

#include <string>
#include <string_view>

namespace common_impl {

// When the puzzle is seen. True the first time.
bool MiniGameShow(std::string_view puzzle = "");
// When it is left; what it has charged is kept.
bool MiniGameHide(std::string_view puzzle = "");
const std::string& CurrentPuzzle();

}  // namespace common_impl
