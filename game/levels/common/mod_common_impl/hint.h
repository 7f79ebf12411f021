// What the hint button can point at. A room lists its steps as hint records; the button takes the first step of the
// chapter's table that is not done, and shows the way to it from wherever the player is. But it leads nobody away from
// what he can do where he is.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace common_impl {

struct HintRecord {
  std::string room;                         // where it happens; "int_deploy_inv" for a step inside an item
  std::string zz = {}, zz_gate = {};        // the close-up, search, puzzle or item that holds it, and the way there
  std::string subzz = {}, subzz_gate = {};  // the same inside a close-up
  std::string item = {}, place = {};        // an item and where it is used, or only what is taken or pressed
  std::vector<std::string> needs = {};      // the steps without which it is refused
};

void AddHint(std::string_view event, HintRecord record);
const HintRecord* FindHint(std::string_view event);
// Whether a press on it takes, opens or moves it now.
bool IsDoneByHand(std::string_view place);

// Takes away what a hint shows, as a change of place does: pointers, and the offer to go to another room.
void HideHints();

// The hint button was pressed.
void ButtonHint_Click(bool charged);

// How a hint is found. Where the player is:
struct HintPlace {
  std::string room;
  std::string subroom = {};  // the close-up on top
  std::string item = {};     // the item that is open, "deploy_inv_manbag"
};
// What is shown there:
struct Hint {
  std::vector<std::string> pointers = {};  // objects
  std::vector<std::string> sounds = {};
  bool spends = false;      // shows the thing to do itself, which costs the charge
  std::string travel = {};  // too far to point at: the room to go to
};
Hint FindWay(const HintRecord& record, const HintPlace& place);

}  // namespace common_impl
