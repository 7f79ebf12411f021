#include "engine/profiles.h"

#include <algorithm>
#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/file.h"
#include "engine/platform.h"

namespace engine::profiles {
namespace {

// Saves lie in "profile<number>.json": a player's name never becomes part of a path.
struct State {
  std::string folder;
  Status status = Status::None;
  std::vector<std::string> names;
  std::vector<int> numbers;
  std::string current;
};
State state;

std::string ListFile() { return state.folder + "/profiles.json"; }

size_t IndexOf(std::string_view name) {
  return static_cast<size_t>(std::find(state.names.begin(), state.names.end(), name) - state.names.begin());
}

std::string SaveFile(std::string_view name) {
  return state.folder + "/profile" + std::to_string(state.numbers[IndexOf(name)]) + ".json";
}

bool WriteList() {
  nlohmann::json list{{"current", state.current}, {"profiles", nlohmann::json::array()}};
  for (size_t i = 0; i < state.names.size(); ++i) {
    list["profiles"].push_back({{"name", state.names[i]}, {"number", state.numbers[i]}});
  }
  return WriteFile(ListFile(), list.dump(2) + "\n");
}

// Does a change of the list, and takes it back when the disk refuses it.
template <class Change>
bool ChangeList(Change change) {
  const State before = state;
  change();
  state.status = state.names.empty() ? Status::None : Status::Ok;
  if (WriteList()) return true;
  state = before;
  return false;
}

bool ReadList(const std::string& text) {
  const auto list = nlohmann::json::parse(text, nullptr, false);
  if (list.is_discarded()) return false;
  try {
    for (const auto& profile : list.at("profiles")) {
      state.names.push_back(profile.at("name"));
      state.numbers.push_back(profile.at("number"));
    }
    state.current = list.at("current");
  } catch (const nlohmann::json::exception&) {
    return false;
  }
  return state.names.empty() || IndexOf(state.current) < state.names.size();
}

// A number that no save in the folder has, not even one that a damaged list has left behind.
int FreeNumber() {
  int number = 1;
  const auto taken = [](int n) {
    return std::find(state.numbers.begin(), state.numbers.end(), n) != state.numbers.end() ||
           std::filesystem::exists(state.folder + "/profile" + std::to_string(n) + ".json");
  };
  while (taken(number)) ++number;
  return number;
}

}  // namespace

void Open(const std::string& data) {
  state = {};
  state.folder = data;
  std::error_code error;
  std::filesystem::create_directories(data, error);
  if (error) Trace("can't make " + data + ": " + error.message());
  if (!std::filesystem::exists(ListFile(), error)) return;
  const auto text = ReadFile(ListFile());
  if (text && ReadList(*text)) {
    if (!state.names.empty()) state.status = Status::Ok;
    return;
  }
  KeepAside(ListFile());
  state.names.clear();
  state.numbers.clear();
  state.current.clear();
  state.status = Status::Damaged;
}

Status ListStatus() { return state.status; }
const std::vector<std::string>& Names() { return state.names; }
const std::string& Current() { return state.current; }

bool Select(std::string_view name) {
  if (IndexOf(name) == state.names.size()) return false;
  return state.current == name || ChangeList([=] { state.current = name; });
}

bool Add(std::string_view name) {
  if (name.empty() || IndexOf(name) < state.names.size()) return false;
  return ChangeList([=] {
    state.numbers.push_back(FreeNumber());
    state.names.emplace_back(name);
    if (state.current.empty()) state.current = name;
  });
}

bool Delete(std::string_view name) {
  const size_t index = IndexOf(name);
  if (index == state.names.size()) return false;
  const std::string save = SaveFile(name);
  const bool gone = ChangeList([=] {
    state.names.erase(state.names.begin() + static_cast<long>(index));
    state.numbers.erase(state.numbers.begin() + static_cast<long>(index));
    if (IndexOf(state.current) == state.names.size()) state.current = state.names.empty() ? "" : state.names.front();
  });
  std::error_code error;
  if (gone) std::filesystem::remove(save, error);
  return gone;
}

Status Load(nlohmann::json& save) {
  save = nullptr;
  if (state.current.empty()) return Status::None;
  const std::string file = SaveFile(state.current);
  std::error_code error;
  if (!std::filesystem::exists(file, error)) return Status::None;
  if (const auto text = ReadFile(file)) save = nlohmann::json::parse(*text, nullptr, false);
  if (save.is_object()) return Status::Ok;
  save = nullptr;
  KeepAside(file);
  return Status::Damaged;
}

bool Save(const nlohmann::json& save) {
  return !state.current.empty() && WriteFile(SaveFile(state.current), save.dump() + "\n");
}

}  // namespace engine::profiles
