// Writes files that are whole at any moment: the new text goes to a file beside the old one, reaches the disk and takes
// the old one's name.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// False, with a trace line that says why, when the disk refuses. The old file is then untouched.
bool WriteFile(const std::string& path, std::string_view text);

// Nothing when there is no such file or it can't be read.
std::optional<std::string> ReadFile(const std::string& path);

// Gives a damaged file a free name beside its own, "profile1.json.damaged", so that nothing overwrites it.
void KeepAside(const std::string& path);

}  // namespace engine
