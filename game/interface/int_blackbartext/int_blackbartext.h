// The black bar below the scene, in which the player's character speaks. The rules of remarks (remarks.h) say what.
#pragma once

#include <string_view>

namespace interface {

// Until it is pressed, another text comes, or the player has read it and goes on.
void BBTShow(std::string_view text);
void BBTHide();
bool BBTIsShown();  // also while it goes

}  // namespace interface
