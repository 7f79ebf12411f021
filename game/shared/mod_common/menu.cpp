/*
 * Builds the front end, picks its first room and answers its buttons. A load at launch raises a
 * flag in the per-level state; the first StartChecks takes it down and starts a chain of screen,
 * sound and profile checks, where a notice window gets the next check as its callback. The way out
 * of the secret level leaves a mark in the save in memory, and the next load uses it up to open
 * the extras.
 */
#include "game/shared/mod_common/menu.h"

#include "engine/cursor.h"
#include "engine/module.h"
#include "engine/platform.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/log.h"
#include "game/shared/mod_common/profile.h"
#include "game/shared/mod_common/rooms.h"

namespace common {

using namespace engine;

namespace {

struct State {
  bool inMenu = false;
  bool checksWait = false;  // for the main menu
};
PerLevel<State> state;

void CheckSound() {
  LogTrace("[ 2 ] Проверка аудиоустройства.: " + std::string(platform::SoundDevice() ? "false" : "true"));
  if (platform::SoundDevice()) return ProfileCheck();
  MessageShow("noaudio", ProfileCheck, false);
}

// Some phones get the game in two files, and must wait for the second.
const char* FirstRoom() {
  const std::string file = platform::Service("expansion_file");
  return file == "download" || file == "error" ? "rm_obb" : "rm_intro";
}

}  // namespace

void MenuLoad(Entry entry, const std::vector<std::string>& rooms) {
  const RunAs everyone(nullptr);
  const bool launch = entry == Entry::Launch;
  *state = {.inMenu = true, .checksWait = launch};
  interface::WidgetsAdd(interface::Hud::FrontEnd);
  InitLevelModules("menu", rooms);
  engine::ShowCursor(common::CURSOR_DEFAULT);
  // The mark is read and cleared in one go, so the load after this one opens the main menu again.
  // It comes before the test for launch: while it is set, rm_extra wins over FirstRoom.
  const bool fromSecretLevel = std::exchange(Saved().is_scr, false);
  const Object room = fromSecretLevel ? "rm_extra" : launch ? FirstRoom() : "rm_menu";
  GotoRoom(room ? room.Name() : "rm_menu");
  LoadCheats();
  // At launch this is left to ProfileCheck, at the end of the chain.
  if (!launch) TellUnsaved();
}

void LeaveSecretLevel() {
  Saved().Current().currentroom.clear();
  SaveProfiles();
  // Set after the write, so that write can't carry it; the mark travels to the front end with the
  // save in memory.
  Saved().is_scr = true;
  LevelSwitch("menu");
}

bool is_inmenunow() { return state->inMenu; }

void StartChecks() {
  if (!std::exchange(state->checksWait, false)) return;
  const RunAs everyone(nullptr);
  LogTrace("[ 2 ] Проверка на автоматическую смену фуллскрина.");
  if (platform::ForcedFullScreen()) return ScreenNoticeShow(CheckSound);
  CheckSound();
}

void MenuPlay() {
  const Progress& story = Saved().Of(Story::Std);
  // A story begun or won brings up the choice first. Otherwise the standard story becomes the
  // current one before the mode is asked for.
  if (story.gamestart || story.gamewin) return DialogWindowShow("playchoice", {}, true);
  Saved().currentprogress = Story::Std;
  DialogWindowShow("gamemode", "newgame", true);
}
void MenuOptions() { DialogWindowShow("options", "menu", true); }
void MenuProfile() { DialogWindowShow("profile", {}, true); }
void MenuCredits() { GotoRoom("rm_credits", false); }
void MenuQuit() { QuestionShow("quit", platform::Quit); }

}  // namespace common
