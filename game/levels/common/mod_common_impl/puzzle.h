// What all puzzles share, in a room of their own or in a close-up: the info, reset and skip buttons, the saved charge
// of the skip button. A puzzle is called by its short name: "van" for the step "win_van", and "ifo_van" is the text
// that explains it. Its room answers Skip and Reset; a puzzle inside an item has the chapter's module "<level>_inv" for
// that.
#pragma once

#include <string>
#include <string_view>

namespace common_impl {

// When the puzzle is seen. True the first time. Without a name it is the puzzle that the room is called after.
bool MiniGameShow(std::string_view puzzle = "");
// When it is left or won, before it counts as done; what it has charged is kept.
bool MiniGameHide(std::string_view puzzle = "");
// The one that was seen last in this level.
const std::string& CurrentPuzzle();

// The buttons were pressed.
void ButtonSkip_Click(bool ready);
void ButtonReset_Click();
void ButtonInfo_Click();

// The player leaves the level in the middle of a puzzle.
void SaveSkipCharge();

}  // namespace common_impl
