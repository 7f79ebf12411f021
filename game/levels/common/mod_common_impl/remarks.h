// What the player's character says to itself, in a black bar below the scene. Players can switch it off.
#pragma once

#include <string_view>

namespace common_impl {

// With several variants the texts are "bbt_x_1" to "bbt_x_<count>", told in turn, or by chance but never twice in a
// row.
void ShowBbt(std::string_view text, int count = 1, bool random = false);

// An item was tried where it doesn't belong.
void WrongApply();
// Only the sound of that.
void PlayWrongApply();

}  // namespace common_impl
