// Lines for those who make the game: written only by a cheat build that runs in the editor.
#pragma once

#include <string_view>

namespace common {

void LogTrace(std::string_view text);

}  // namespace common
