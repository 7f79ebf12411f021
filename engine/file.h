// Files that are whole at any moment: new text goes to a file beside the old one, reaches the disk and takes the old
// one's name. What the player could lose is read with ReadData, which overwrites nothing that it doesn't understand.
#pragma once

#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// False when the disk refuses, which is reported. The old file is then untouched.
bool WriteFile(const std::string& path, std::string_view text);

// Nothing when there is no such file or it can't be read.
std::optional<std::string> ReadFile(const std::string& path);

enum class DataStatus { Ok, None, Damaged };

// Reads a JSON object. None: there is no such file. Damaged: it is kept under another name, and that is reported.
DataStatus ReadData(const std::string& path, nlohmann::json& data);
bool WriteData(const std::string& path, const nlohmann::json& data);

}  // namespace engine
