// The game's texts by id. Every `strings.txt` beside a module adds its lines, `id = text`; a text may hold %0 to %4 for
// parameters, \n for a new line and <color=#rrggbb>..</color>.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The text of an id with its parameters put in. An unknown id is its own text, so that digits and names can be shown
// too.
std::string String(std::string_view id, const std::vector<std::string>& params = {});
bool HasString(std::string_view id);

// For the engine's own start: the table that the build has merged.
void OpenStrings(const std::string& assets);

}  // namespace engine
