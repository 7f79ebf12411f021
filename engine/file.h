// Files that are whole at any moment: new text goes to a file beside the old one, reaches the disk and takes the old
// one's name. What the player could lose is read with ReadData, which overwrites nothing that it doesn't understand.
#pragma once

#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// False when the disk refuses, which is reported. The old file is then untouched. A folder that is missing is made.
bool WriteFile(const std::string& path, std::string_view text);

// Nothing when there is no such file or it can't be read.
std::optional<std::string> ReadFile(const std::string& path);

enum class DataStatus { Ok, None, Damaged };

// Reads a JSON object. None: there is no such file. Damaged: it is kept under another name, and that is reported.
DataStatus ReadData(const std::string& path, nlohmann::json& data);
// The same, but a damaged file stays where it is.
DataStatus PeekData(const std::string& path, nlohmann::json& data);
bool WriteData(const std::string& path, const nlohmann::json& data);
// Gives a file that can't be used another name, so that nothing overwrites it.
void KeepAside(const std::string& path);

// Two copies of the game would overwrite each other's saves.
class FolderLock {
 public:
  // Makes the folder if need be. False when another copy holds it.
  bool Take(const std::string& folder);
  void Release();

 private:
  int file_ = -1;
};

}  // namespace engine
