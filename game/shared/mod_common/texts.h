// Ids of texts that depend on the story in play.
#pragma once

#include <string>

namespace common {

// The bonus chapter has names and remarks of its own: "pop_square" becomes "pop_square_ce", also where one of
// its scenes is played again.
std::string StoryText(std::string id);

// A search or puzzle that is played again has the words of its first time: "storehos_scr" becomes "storehos".
std::string WithoutReplay(std::string name);

}  // namespace common
