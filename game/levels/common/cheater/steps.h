// Steps of the story that a tester takes without playing them.
#pragma once

#include <string>

namespace cheater {

// The next one that isn't done.
void CompleteNext();
// This one and all before it.
void CompleteUpTo(const std::string& step);
// The chapter begins again where the player is, without this step. A search or puzzle is played again; what comes after
// it stays as it is.
void Undo(const std::string& step);

}  // namespace cheater
