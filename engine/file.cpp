/*
 * Reads and writes files so that a crash or a broken file costs as little as possible. WriteData
 * turns JSON to text, and WriteFile puts it beside the old file and swaps the two by a rename.
 * ReadData checks what it reads through PeekData and moves a damaged file aside. FolderLock keeps
 * a second process out of a folder.
 */
#include "engine/file.h"

#include <fcntl.h>
#include <sys/file.h>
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

// What a save never reaches. A file beyond it would eat the memory or the stack.
constexpr uintmax_t MOST_BYTES = 64 << 20;
constexpr int DEEPEST = 100;

// write may take only part of the text, so the loop goes on with the rest, and an interrupted call
// is repeated. Success means that fsync has succeeded too.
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

// Throws nothing on bad input: broken text gives a discarded value and one nested too deep gives
// null. Neither is an object, so PeekData calls both damaged.
nlohmann::json Parse(const std::string& text) {
  bool tooDeep = false;
  auto read = nlohmann::json::parse(
      text,
      [&](int depth, nlohmann::json::parse_event_t, const nlohmann::json&) {
        tooDeep |= depth > DEEPEST;
        return !tooDeep;
      },
      false);
  return tooDeep ? nlohmann::json() : read;
}

}  // namespace

bool WriteFile(const std::string& path, std::string_view text) {
  std::error_code error;
  std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
  const std::string fresh = path + ".new";
  const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
  bool written = file >= 0 && WriteAll(file, text);
  // The file is closed even when writing failed, and an error on closing counts as a failed write.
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

DataStatus PeekData(const std::string& path, nlohmann::json& data) {
  std::error_code error;
  // Where nobody gets in, nothing is damaged, and nothing can be overwritten.
  if (!std::filesystem::exists(std::filesystem::path(path).parent_path() / ".", error)) return DataStatus::None;
  if (!std::filesystem::exists(path, error) && !error) return DataStatus::None;
  // On an error file_size returns the largest number there is, so a file whose size can't be told
  // is damaged as well.
  if (std::filesystem::file_size(path, error) > MOST_BYTES) return DataStatus::Damaged;
  auto read = Parse(ReadFile(path).value_or(""));
  if (!read.is_object()) return DataStatus::Damaged;
  data = std::move(read);
  return DataStatus::Ok;
}

DataStatus ReadData(const std::string& path, nlohmann::json& data) {
  const DataStatus status = PeekData(path, data);
  if (status == DataStatus::Damaged) KeepAside(path);
  return status;
}

void KeepAside(const std::string& path) {
  std::error_code error;
  std::string aside = path + ".damaged";
  // Earlier damaged files are kept: the names tried are .damaged, .damaged2, .damaged3 and so on.
  for (int number = 2; std::filesystem::exists(aside, error); ++number) {
    aside = path + ".damaged" + std::to_string(number);
  }
  std::filesystem::rename(path, aside, error);
  Report(path + " can't be used" + (error ? " and not be moved: " + error.message() : ". It is kept as " + aside));
}

// A player's name may hold half a letter, which is no reason not to save.
bool WriteData(const std::string& path, const nlohmann::json& data) {
  return WriteFile(path, data.dump(1, ' ', false, nlohmann::json::error_handler_t::replace) + "\n");
}

// A disk that knows no locks is used without one.
bool FolderLock::Take(const std::string& folder) {
  // A lock still held through the old descriptor would block the new one, even within the same
  // process.
  Release();
  std::error_code error;
  std::filesystem::create_directories(folder, error);
  file_ = open((folder + "/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
  // Only a lock held elsewhere refuses the folder. The lock lasts as long as file_ stays open.
  if (file_ < 0 || flock(file_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return true;
  Release();
  return false;
}

void FolderLock::Release() {
  if (file_ >= 0) close(std::exchange(file_, -1));
}

}  // namespace engine
