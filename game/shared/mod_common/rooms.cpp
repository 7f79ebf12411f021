/*
 * Moves the player between rooms and close-ups, and decides whether a dragged item meets its
 * place. A move sends PlaceLeft and sets the zoom before the room or subroom module changes the
 * scene. The recorded room and the block on closing last for one level; the list of open close-ups
 * belongs to the subroom module, and its last entry is taken as the current one.
 */
#include "game/shared/mod_common/rooms.h"

#include <algorithm>

#include "engine/bus.h"
#include "engine/module.h"
#include "engine/platform.h"
#include "game/shared/interface/int_window/int_window.h"
#include "game/shared/interface/press.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/menu.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_common/save.h"
#include "game/shared/mod_room/mod_room.h"
#include "game/shared/mod_subroom/mod_subroom.h"

namespace common {

using namespace engine;

namespace {

constexpr double TAP_BLOCK = 0.5;

PerLevel<std::string> currentRoom;
PerLevel<bool> closeBlocked;

// An item's own close-up lies over the room, but is no part of it.
bool IsItemOpen() {
  const auto open = Object("obj_int_deploy_inv").Children();
  // Other children of the panel don't count; the prefix tells an item's close-up from them.
  return std::any_of(open.begin(), open.end(), [](Object child) { return child.Name().starts_with("deploy_inv_"); });
}

}  // namespace

// With `record` off, as for the credits, the room is shown but not noted as the place to resume
// in, and its handlers aren't called here. In the front end this holds whatever `record` says. An
// unknown room leaves everything as it was, apart from a line in the trace.
void GotoRoom(std::string_view name, bool record) {
  const std::string room(name);
  if (!Object(room)) return Trace("no room \"" + room + "\"");
  const RunAs level(nullptr);
  if (record && !is_inmenunow()) {
    *currentRoom = room;
    Saved().Current().currentroom = room;
    CallRoomEventHandlers(room);
  }
  CloseSubRoomAll();
  Send(PlaceLeft{.room = true});
  port::GrmLightOn(room);
  port::Scale(true);
  room::Switch(room);
}

std::string GetCurrentRoom() { return *currentRoom; }

void GotoSubRoom(std::string_view name, const SubRoomView& view) {
  const std::string subroom(name);
  if (!Object(subroom)) return Trace("no close-up \"" + subroom + "\"");
  // A close-up that is already in the list isn't opened twice, even if another lies on top of it.
  if (std::ranges::count(GetListSubRoom(), subroom)) return;
  const RunAs level(nullptr);
  Send(PlaceLeft{});
  // A quick second tap would otherwise reach what has just opened.
  port::TapDown(TAP_BLOCK);
  port::Scale(false);
  subroom::Open(subroom, view);
}

static void Close(const PlaceLeft& how) {
  const RunAs level(nullptr);
  Send(how);
  port::TapDown(TAP_BLOCK);
  port::Scale(true);
  subroom::Close();
}

// Closes even while BlockSubroomClose is on; LeaveSubRoom is the one that heeds the block.
void CloseSubRoom() {
  interface::ForgiveBack();
  Close({.byItself = true});
}
void LeaveSubRoom() {
  if (!*closeBlocked) Close({});
}
void BlockSubroomClose(bool on) { *closeBlocked = on; }

// Goes past Close, so no PlaceLeft, tap block or zoom change comes from here. GotoRoom sends its
// own message and sets the zoom itself.
void CloseSubRoomAll() {
  const RunAs level(nullptr);
  subroom::CloseAll();
}

std::vector<std::string> GetListSubRoom() { return subroom::List(); }
bool IsInSubRoom() { return !GetListSubRoom().empty(); }
std::string GetCurrentSubRoom() { return IsInSubRoom() ? GetListSubRoom().back() : ""; }

bool ApplyObj(Object item, Object place, In where) {
  // A window can open in the middle of a drag. Nothing is used behind it.
  if (!interface::WindowOnTop().empty()) return false;
  if (where == In::SubRoom && !IsInSubRoom()) return false;
  // The scenes of the secret level have gates that also take items while a close-up is open.
  const bool strict = Saved().currentprogress != Story::Scr;
  // Overlap alone would also accept a place in the room that is hidden behind a close-up or an
  // open item, so the drop is refused first.
  if (where == In::Room && strict && (IsInSubRoom() || IsItemOpen())) return false;
  return Overlap(item, place);
}

}  // namespace common
