#include "game/shared/mod_common/profile.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/profiles.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/log.h"
#include "game/shared/mod_common/mode.h"

namespace common {

namespace profiles = engine::profiles;

namespace {

std::string savedPlayer;    // whose save is in memory
bool untoldDamage = false;  // a save could not be read, and the player doesn't know yet
bool cannotSave = false;    // and the player knows

void AskForName() { DialogWindowShow("addprofile", "new"); }

// The store has kept the damaged file aside, so the fresh save overwrites nothing.
void TellDamage() {
  untoldDamage = false;
  MessageShow(
      "corrupt",
      [] {
        if (profiles::Names().empty()) return AskForName();
        ProfileSet(profiles::Current());
      },
      false);
}

void Load() {
  const std::string& player = profiles::Current();
  // What has been played since the last save is newer than the file.
  const bool inMemory = player == savedPlayer;
  nlohmann::json data;
  const profiles::Status status = player.empty() ? profiles::Status::None : profiles::Load(data);
  if (status == profiles::Status::None) {
    Saved() = {};
  } else if (!inMemory) {
    Saved() = status == profiles::Status::Ok ? ReadSave(data) : SaveData();
    untoldDamage = status == profiles::Status::Damaged;
  }
  savedPlayer = player;
  if (status != profiles::Status::Ok) SaveProfiles();
}

}  // namespace

void ProfileStart() {
  savedPlayer.clear();
  untoldDamage = false;
  Load();
  cannotSave = false;  // there is no window yet that could have told
}

bool IsProfileLoaded() { return !savedPlayer.empty() && savedPlayer == profiles::Current(); }

void ProfileSet(std::string_view name) {
  const std::string player(name);
  if (player != savedPlayer) SaveProfiles();
  if (!profiles::Select(player)) return;
  LogTrace("[ - ] Установка профиля: профиль установлен.");
  Load();
  ProfileCheck();
}

void ProfileCheck() {
  LogTrace("[ - ] Проверка профилей.");
  const profiles::Status list = profiles::ListStatus();
  if (list == profiles::Status::Damaged) {
    LogTrace("[ - ] Проверка профилей: < profile_list > поврежден.");
    return TellDamage();
  }
  if (untoldDamage) {
    LogTrace("[ - ] Проверка профилей: текущий поврежден.");
    return TellDamage();
  }
  if (list == profiles::Status::None) {
    LogTrace("[ - ] Проверка профилей: нет профилей.");
    UpdateGameMode();  // the main menu greets nobody
    return AskForName();
  }
  LogTrace("[ - ] Проверка профилей: текущий загружен, установка режима игры.");
  UpdateGameMode();
  UpdatePerformanceMode();
}

void SaveProfiles() {
  if (!IsProfileLoaded()) return;
  const bool couldSave = !std::exchange(cannotSave, !profiles::Save(WriteSave(Saved())));
  if (cannotSave && couldSave) MessageShow("nosave", {}, false);
}

void ProgressReset(Story story) {
  const bool won = Saved().Of(story).gamewin;
  Saved().Of(story) = FreshProgress(story);
  Saved().Of(story).gamewin = won;
  Saved().inventory_autohide = false;
}

std::string ProfileNameTrim(std::string_view name) {
  const size_t begin = name.find_first_not_of(' ');
  if (begin == std::string_view::npos) return "";
  return std::string(name.substr(begin, name.find_last_not_of(' ') - begin + 1));
}

}  // namespace common
