/*
 * Moves the save between memory and the profile store, and remembers whose save is in memory. Load
 * and Write note damage and failed writes in state that lasts for the run; ProfileCheck and
 * TellUnsaved turn these notes into windows later. A change of player runs in a fixed order,
 * write, select, load, check, which keeps one player's progress out of another's file.
 */
#include "game/shared/mod_common/profile.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/bus.h"
#include "engine/module.h"
#include "engine/profiles.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/log.h"
#include "game/shared/mod_common/mode.h"

namespace common {

namespace profiles = engine::profiles;

namespace {

struct State {
  std::string savedPlayer;    // whose save is in memory
  bool untoldDamage = false;  // a save could not be read, and the player doesn't know yet
  bool cannotSave = false, knowsUnsaved = false;
};
engine::PerRun<State> state;

void AskForName() { DialogWindowShow("addprofile", "new"); }

// The store has kept the damaged file aside, so the fresh save overwrites nothing.
void TellDamage() {
  // Cleared before the window opens: its callback can lead through ProfileSet back to
  // ProfileCheck, which would otherwise tell of the same damage again.
  state->untoldDamage = false;
  MessageShow(
      "corrupt",
      [] {
        if (profiles::Names().empty()) return AskForName();
        ProfileSet(profiles::Current());
      },
      false);
}

void Write() {
  // Without this test, the progress in memory could land in the file of another player who has
  // become current.
  if (!IsProfileLoaded()) return;
  state->cannotSave = !profiles::Save(WriteSave(Saved()));
  // A write that succeeds clears this, so a later failure is told anew. While writes go on failing
  // it keeps its value.
  state->knowsUnsaved &= state->cannotSave;
}

void Load() {
  // Taken first, because the Write below does nothing unless this name matches the current player.
  state->savedPlayer = profiles::Current();
  nlohmann::json data;
  profiles::Status status = profiles::Load(data);
  // A save that can be read but holds no progress counts as damaged; a missing key turns into null
  // here, which is empty too. The file is put aside before Write replaces it with a fresh save.
  if (status == profiles::Status::Ok && data["progress"].empty()) {
    profiles::KeepSaveAside();
    status = profiles::Status::Damaged;
  }
  Saved() = status == profiles::Status::Ok ? ReadSave(data) : SaveData();
  state->untoldDamage = status == profiles::Status::Damaged;
  if (status != profiles::Status::Ok) Write();
  engine::Send(PlayerChanged{});
}

}  // namespace

void ProfileStart() { Load(); }

// An empty name doesn't count as loaded, even when the current name is empty as well.
bool IsProfileLoaded() { return !state->savedPlayer.empty() && state->savedPlayer == profiles::Current(); }

void ProfileSet(std::string_view name) {
  const std::string player(name);
  // This must come before Select: once the other player is current, Write would refuse and the
  // latest progress would be lost.
  if (player != state->savedPlayer) SaveProfiles();
  if (!profiles::Select(player)) return;
  LogTrace("[ - ] Установка профиля: профиль установлен.");
  // What has been played since the last save is newer than the file.
  player == state->savedPlayer ? Write() : Load();
  ProfileCheck();
}

void ProfileDelete(std::string_view name) {
  if (!profiles::Delete(name)) return MessageShow("nosave", {}, false);
  // Load puts the deleted player's progress out of memory. ProfileSet then finds the same name in
  // savedPlayer and doesn't load a second time.
  if (name == state->savedPlayer) Load();
  profiles::Names().empty() ? ProfileCheck() : ProfileSet(profiles::Current());
}

void ProfileCheck() {
  LogTrace("[ - ] Проверка профилей.");
  const profiles::Status list = profiles::ListStatus();
  if (list == profiles::Status::Damaged) {
    LogTrace("[ - ] Проверка профилей: < profile_list > поврежден.");
    return TellDamage();
  }
  if (state->untoldDamage) {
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
  TellUnsaved();
}

void SaveProfiles() {
  Write();
  TellUnsaved();
}

void TellUnsaved() {
  // Holds back while the window "common" is up; the next SaveProfiles tries again.
  if (!state->cannotSave || state->knowsUnsaved || DialogWindowShown("common")) return;
  MessageShow(
      "nosave", [] { state->knowsUnsaved = true; }, false);
}

void ProgressReset(Story story) {
  // The whole story is overwritten next, so the win is taken out before and put back after.
  const bool won = Saved().Of(story).gamewin;
  Saved().Of(story) = FreshProgress(story);
  Saved().Of(story).gamewin = won;
  Saved().inventory_autohide = false;
}

std::string ProfileNameTrim(std::string_view name) {
  const size_t begin = name.find_first_not_of(' ');
  if (begin == std::string_view::npos) return "";
  // For "  ab " begin is 2 and the last letter is at 3, so 3 - 2 + 1 = 2 characters are kept.
  return std::string(name.substr(begin, name.find_last_not_of(' ') - begin + 1));
}

}  // namespace common
