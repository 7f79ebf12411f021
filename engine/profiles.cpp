#include "engine/profiles.h"

#include <algorithm>
#include <ctime>
#include <filesystem>
#include <nlohmann/json.hpp>
#include <optional>
#include <set>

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

std::optional<List> ParseList(const json& data) {
  try {
    List read{.profiles = {}, .current = data.at("current")};
    for (const json& row : data.at("profiles")) read.profiles.push_back({row.at("name"), row.at("save")});
    return read;
  } catch (const json::exception&) {
    return {};
  }
}

// The numbers of the saves in the folder.
std::vector<int> FindSaves() {
  std::vector<int> numbers;
  std::error_code error;
  for (const auto& entry : fs::directory_iterator(folder, error)) {
    int number = 0;
    const std::string file = entry.path().filename();
    if (std::sscanf(file.c_str(), "save-%d", &number) == 1 && entry.path() == SaveFile(number))
      numbers.push_back(number);
  }
  std::ranges::sort(numbers);
  return numbers;
}

// Each save tells whose it is. A list that says anything else would lead a player to another one's save, and have it
// overwritten. Only a player who has just been made may be without a save.
bool FitsSaves(const List& read) {
  std::set<std::string> names;
  std::set<int> numbers;
  for (const auto& [name, save] : read.profiles) {
    if (name.empty() || save < 1 || !names.insert(name).second || !numbers.insert(save).second) return false;
  }
  if (names.empty() ? !read.current.empty() : !names.contains(read.current)) return false;
  return std::ranges::all_of(FindSaves(), [&](int number) {
    const auto listed = std::ranges::find(read.profiles, number, &Profile::save);
    if (listed == read.profiles.end()) return false;
    json save;
    const bool named = PeekData(SaveFile(number), save) == Status::Ok && save["profile"].is_string();
    return !named || save["profile"] == listed->name;
  });
}

bool ReadList() {
  const std::string file = folder + "/profiles.json";
  json data;
  const Status status = ReadData(file, data);
  damaged = status == Status::Damaged;
  if (status != Status::Ok) return false;
  const auto read = ParseList(data);
  damaged = !read || !FitsSaves(*read);
  if (damaged) {
    KeepAside(file);
  } else {
    list = *read;
  }
  return !damaged;
}

// A lost list loses nobody. Whoever played last is current.
void ListSaves() {
  fs::file_time_type latest = fs::file_time_type::min();
  std::error_code error;
  for (const int number : FindSaves()) {
    json save;
    if (ReadData(SaveFile(number), save) != Status::Ok) continue;
    if (!save["profile"].is_string()) {
      KeepAside(SaveFile(number));  // or it would be missed in every list to come
      continue;
    }
    const auto played = fs::last_write_time(SaveFile(number), error);
    std::string name = save["profile"];
    while (Find(name)) name += " " + std::to_string(number);  // somebody has copied the file
    if (save["profile"] != name) {
      save["profile"] = name;
      WriteData(SaveFile(number), save);
    }
    list.profiles.push_back({name, number});
    if (played < latest) continue;
    latest = played;
    list.current = name;
  }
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
  std::error_code error;
  // In a folder that can't be entered there may be saves, and it may open while the game runs.
  if (!fs::exists(SaveFile(number), error) && error) number = static_cast<int>(std::time(nullptr));
  while (fs::exists(SaveFile(number), error) || std::ranges::count(list.profiles, number, &Profile::save)) ++number;
  list.profiles.push_back({std::string(name), number});
  if (list.current.empty()) list.current = name;
  WriteList();
  return true;
}

bool Delete(std::string_view name) {
  const Profile* profile = Find(name);
  if (!profile) return false;
  const std::string save = SaveFile(profile->save);
  const List before = list;
  std::erase_if(list.profiles, [=](const Profile& other) { return other.name == name; });
  if (list.current == name) list.current = list.profiles.empty() ? "" : list.profiles.front().name;
  // The list goes first: a save that it doesn't name brings its player back, a player without a save would be empty.
  std::error_code error;
  const bool written = WriteList();
  if (written) fs::remove(save, error);
  if (written && !error) return true;
  if (error) Report(save + " can't be deleted: " + error.message());
  list = before;
  WriteList();
  return false;
}

Status Load(json& save) {
  const Profile* profile = Find(list.current);
  return profile ? ReadData(SaveFile(profile->save), save) : Status::None;
}

void KeepSaveAside() {
  if (const Profile* profile = Find(list.current)) KeepAside(SaveFile(profile->save));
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
