// The words of a talk, with the ways to go on and to skip the rest. The rules of talks (dialogue.h) say what is shown.
#pragma once

#include <string_view>

namespace interface {

// The first phrase opens the panel, each further one takes the place of the one before.
void DialogCharacterShow(std::string_view text);
void DialogCharacterHide();

// The words are gone until the next phrase: there is something to do first.
void DialogCharacterMakeWay();

}  // namespace interface
