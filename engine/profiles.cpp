#include "engine/profiles.h"

#include <algorithm>
#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/file.h"
#include "engine/platform.h"

namespace engine::profiles {
namespace {

namespace fs = std::filesystem;
using nlohmann::json;

struct Profile {
  std::string name;
  int save;  // files go by number, since a name is whatever the player typed
};

struct List {
  std::vector<Profile> profiles;
  std::string current;
};

std::string folder;
List list;
bool damaged = false;
bool listIsSaved = true;

std::string SaveFile(int number) { return folder + "/save-" + std::to_string(number) + ".json"; }

const Profile* Find(std::string_view name) {
  const auto found = std::ranges::find(list.profiles, name, &Profile::name);
  return found == list.profiles.end() ? nullptr : &*found;
}

// On a full disk the list holds for this run, and the next save tries again.
bool WriteList() {
  json data = {{"current", list.current}, {"profiles", json::array()}};
  for (const auto& [name, save] : list.profiles) data["profiles"].push_back({{"name", name}, {"save", save}});
  damaged = false;
  return listIsSaved = WriteData(folder + "/profiles.json", data);
}

bool ReadList() {
  json data;
  const auto status = ReadData(folder + "/profiles.json", data);
  damaged = status == DataStatus::Damaged;
  if (status != DataStatus::Ok || !data["profiles"].is_array()) return false;
  for (const auto& row : data["profiles"]) {
    if (!row.is_object() || !row.contains("name") || !row["name"].is_string()) continue;
    if (!row.contains("save") || !row["save"].is_number_integer()) continue;
    list.profiles.push_back({row["name"], row["save"]});
  }
  if (data["current"].is_string()) list.current = data["current"];
  return true;
}

// Each save tells whose it is, so a lost list loses nobody. Whoever played last is current.
void ListSaves() {
  fs::file_time_type latest = fs::file_time_type::min();
  std::error_code error;
  for (const auto& entry : fs::directory_iterator(folder, error)) {
    int number = 0;
    const std::string file = entry.path().filename();
    if (std::sscanf(file.c_str(), "save-%d", &number) != 1 || entry.path() != SaveFile(number)) continue;
    json save;
    if (ReadData(entry.path(), save) != DataStatus::Ok || !save["profile"].is_string()) continue;
    list.profiles.push_back({save["profile"], number});
    if (entry.last_write_time(error) < latest) continue;
    latest = entry.last_write_time(error);
    list.current = save["profile"];
  }
  std::ranges::sort(list.profiles, {}, &Profile::save);
}

}  // namespace

Status ListStatus() {
  if (damaged) return Status::Damaged;
  return list.profiles.empty() ? Status::None : Status::Ok;
}

std::vector<std::string> Names() {
  std::vector<std::string> names;
  for (const auto& profile : list.profiles) names.push_back(profile.name);
  return names;
}

const std::string& Current() { return list.current; }

bool Select(std::string_view name) {
  if (!Find(name)) return false;
  list.current = name;
  WriteList();
  return true;
}

bool Add(std::string_view name) {
  if (name.empty() || Find(name)) return false;
  int number = 1;
  while (fs::exists(SaveFile(number)) || std::ranges::count(list.profiles, number, &Profile::save)) ++number;
  list.profiles.push_back({std::string(name), number});
  if (list.current.empty()) list.current = name;
  WriteList();
  return true;
}

bool Delete(std::string_view name) {
  const Profile* profile = Find(name);
  if (!profile) return false;
  std::error_code error;
  fs::remove(SaveFile(profile->save), error);
  if (error) {
    Report(SaveFile(profile->save) + " can't be deleted: " + error.message());
    return false;
  }
  std::erase_if(list.profiles, [=](const Profile& other) { return other.name == name; });
  if (list.current == name) list.current = list.profiles.empty() ? "" : list.profiles.front().name;
  WriteList();
  return true;
}

Status Load(json& save) {
  const Profile* profile = Find(list.current);
  return profile ? ReadData(SaveFile(profile->save), save) : Status::None;
}

bool Save(const json& save) {
  const Profile* profile = Find(list.current);
  if (!profile || (!listIsSaved && !WriteList())) return false;
  json data = save;
  data["profile"] = profile->name;
  return WriteData(SaveFile(profile->save), data);
}

void Open(const std::string& dataFolder) {
  folder = dataFolder;
  list = {};
  std::error_code error;
  fs::create_directories(folder, error);
  if (error) Report(folder + " can't be made: " + error.message() + ". Nothing will be saved.");
  listIsSaved = ReadList();
  if (!listIsSaved) ListSaves();
  if (!Find(list.current)) list.current = list.profiles.empty() ? "" : list.profiles.front().name;
}

}  // namespace engine::profiles
