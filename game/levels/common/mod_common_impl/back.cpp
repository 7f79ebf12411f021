#include "game/levels/common/mod_common_impl/back.h"

#include <algorithm>

#include "engine/profiles.h"
#include "game/levels/common/frames/replay.h"
#include "game/levels/common/mod_common_impl/buttons.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/int_window/int_window.h"
#include "game/shared/interface/press.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/menu.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace common_impl {

using namespace common;
using namespace engine;

namespace {

void LeaveRoom(const std::string& room) {
  if (room::Room* shown = room::Current(); shown && Call(shown, &room::Room::Back)) return;
  if (room == "rm_menu") return MenuQuit();
  // From a replay to the others. The key of a phone leaves them all, as the menu button does.
  if (game().story == Story::Scr && room != REPLAY_HUB && port::IsPC()) return GotoRoom(REPLAY_HUB);
  if (std::ranges::count(game().room_names, room)) ButtonMenu_Click();
}

}  // namespace

void AndroidBackPressed() {
  // A player without a profile must answer the question for a name.
  const profiles::Status status = profiles::ListStatus();
  const std::string room = room::GetCurrent();
  if (room == "rm_menu" && (status == profiles::Status::None || status == profiles::Status::Damaged)) return;
  // Something that the player has set off is still seen.
  if (interface::IsLocked()) return interface::LeaveNext(AndroidBackPressed);
  if (interface::GetIntShown()) return;
  if (interface::IsBackForgiven()) return;
  if (LeaveNote()) return;
  if (IsInSubRoom()) return LeaveSubRoom();
  LeaveRoom(room);
}

}  // namespace common_impl
