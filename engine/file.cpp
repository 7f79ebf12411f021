#include "engine/file.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>

#include "engine/platform.h"

namespace engine {
namespace {

bool WriteAll(int file, std::string_view text) {
  while (!text.empty()) {
    const ssize_t written = write(file, text.data(), text.size());
    if (written < 0 && errno == EINTR) continue;
    if (written <= 0) return false;
    text.remove_prefix(static_cast<size_t>(written));
  }
  return fsync(file) == 0;
}

// A rename is only safe from a power cut once the folder has reached the disk too.
void SyncFolder(const std::string& path) {
  const std::string folder = std::filesystem::path(path).parent_path();
  const int file = open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (file < 0) return;
  fsync(file);
  close(file);
}

// Under a free name, so that nothing overwrites it.
void KeepAside(const std::string& path) {
  std::string aside = path + ".damaged";
  for (int number = 2; std::filesystem::exists(aside); ++number) aside = path + ".damaged" + std::to_string(number);
  std::error_code error;
  std::filesystem::rename(path, aside, error);
  Report(path + " can't be read" + (error ? " and not be moved: " + error.message() : ". It is kept as " + aside));
}

}  // namespace

bool WriteFile(const std::string& path, std::string_view text) {
  const std::string fresh = path + ".new";
  const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
  bool written = file >= 0 && WriteAll(file, text);
  if (file >= 0) written = close(file) == 0 && written;
  if (written) written = rename(fresh.c_str(), path.c_str()) == 0;
  if (!written) {
    Report(path + " can't be written: " + std::strerror(errno) + ". What was saved before is still there.");
    unlink(fresh.c_str());
    return false;
  }
  SyncFolder(path);
  return true;
}

std::optional<std::string> ReadFile(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  if (!file) return {};
  std::ostringstream text;
  text << file.rdbuf();
  if (file.bad()) return {};
  return text.str();
}

DataStatus ReadData(const std::string& path, nlohmann::json& data) {
  std::error_code error;
  if (!std::filesystem::exists(path, error) && !error) return DataStatus::None;
  auto read = nlohmann::json::parse(ReadFile(path).value_or(""), nullptr, false);
  if (!read.is_object()) {
    KeepAside(path);
    return DataStatus::Damaged;
  }
  data = std::move(read);
  return DataStatus::Ok;
}

// A player's name may hold half a letter, which is no reason not to save.
bool WriteData(const std::string& path, const nlohmann::json& data) {
  return WriteFile(path, data.dump(1, ' ', false, nlohmann::json::error_handler_t::replace) + "\n");
}

}  // namespace engine
