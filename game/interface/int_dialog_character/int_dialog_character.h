// The words of a talk, with the ways to go on and to skip the rest. The rules of talks (dialogue.h) say what is shown.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace interface {

// The first phrase opens the panel, each further one takes the place of the one before.
void DialogCharacterShow(std::string_view text);
void DialogCharacterHide();

// Up to three answers over the words. The talk goes on once the player has chosen one, told by its number from 1.
void DialogCharacterAsk(const std::vector<std::string>& answers, const std::function<void(int)>& chosen);

// The words are gone until the next phrase: there is something to do first.
void DialogCharacterMakeWay();

}  // namespace interface
