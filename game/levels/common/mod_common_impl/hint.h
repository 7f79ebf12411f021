// What the hint button can point at. A room lists its steps as hint records; the button takes the first step of the
// chapter's table that is not done, and shows the way to it from wherever the player is.
#pragma once

#include <string>
#include <string_view>

namespace common_impl {

enum class HintType { Get, Use, Click, Win };

struct HintRecord {
  HintType type = HintType::Get;
  std::string room;                // where it happens
  std::string zz, zz_gate;         // the close-up, search or puzzle that holds it, and the way there
  std::string subzz, subzz_gate;   // the same inside a close-up
  std::string get_obj;             // Get: what to take
  std::string inv_obj, use_place;  // Use: the item and its place; Click and Win: the place alone
};

void AddHint(std::string_view event, HintRecord record);
const HintRecord* FindHint(std::string_view event);

// Takes every pointer and glow of a hint away, as a change of place does.
void HideHints();

}  // namespace common_impl
