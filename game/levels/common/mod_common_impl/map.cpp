#include "game/levels/common/mod_common_impl/map.h"

#include <algorithm>

#include "engine/module.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/rooms.h"

namespace common_impl {

using namespace common;
namespace {

struct State {
  std::set<std::string> visited, locked;
  std::string player;
};
engine::PerLevel<State> state;

bool CanBeDone(const ProgressEvent& step) {
  return !IsEventDone(step.name) && FindHint(step.name) && AllDone(step.needs);
}

}  // namespace

void VisitMapRoom(std::string_view room) {
  state->visited.emplace(room);
  state->player = room;
}
const std::set<std::string>& VisitedMapRooms() { return state->visited; }
const std::string& PlayerMapRoom() { return state->player; }

std::set<std::string> MapTaskRooms() {
  std::set<std::string> rooms;
  if (!HelpOn(&GamemodeCustom::tasks)) return rooms;
  for (const ProgressEvent& step : game().progress_names_room) {
    if (!step.room.empty() && CanBeDone(step)) rooms.insert(GetObjectName(step.room));
  }
  return rooms;
}

void LockMapRoom(std::string_view room, bool lock) {
  if (lock) {
    state->locked.emplace(room);
  } else {
    state->locked.erase(std::string(room));
  }
}
bool IsMapRoomLocked(const std::string& room) { return state->locked.contains(room); }

}  // namespace common_impl
