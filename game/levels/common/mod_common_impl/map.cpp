/*
 * Keeps which rooms of the level were visited or are locked and where the player was last, and
 * makes from it what the map shows. GetMapRooms works on a copy and finds the player's room and
 * the tasks anew on each call, so steps done since the last one need no update here.
 */
#include "game/levels/common/mod_common_impl/map.h"

#include <algorithm>

#include "engine/module.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_room/mod_room.h"

namespace common_impl {

using namespace common;
namespace {

engine::PerLevel<interface::MapRooms> state;  // but for the tasks

// A step without a hint record is no task for the map, even when its needs are met.
bool CanBeDone(const ProgressEvent& step) {
  return !IsEventDone(step.name) && FindHint(step.name) && AllDone(step.needs);
}

// Searches and puzzles aren't on the map. They lie in the room that their way out leads to.
std::string PlayerRoom() {
  const std::string shown = room::GetCurrent(), kind = GetObjectPrefix(shown);
  if (kind != "ho" && kind != "mg") return state->player;
  const auto things = engine::Object(shown).Children();
  // The first "grm_" child decides: with the target "rm_shed" the player is in "shed". Without
  // such a child, the room visited last stands.
  const auto out = std::ranges::find_if(things, [](const auto& thing) { return thing.Name().starts_with("grm_"); });
  return out == things.end() ? state->player : GetObjectName(out->Data("target"));
}

}  // namespace

void VisitMapRoom(std::string_view room) {
  state->visited.emplace(room);
  state->player = room;
}
bool IsMapRoomVisited(std::string_view room) { return state->visited.contains(std::string(room)); }

void LockMapRoom(std::string_view room, bool lock) {
  if (lock) {
    state->locked.emplace(room);
  } else {
    state->locked.erase(std::string(room));
  }
}

void GoneFromMap(const std::string& step, const std::string& picture) {
  AddSubscriber(step, [=] {
    if (IsEventDone(step)) engine::Object(picture).Delete();  // of a puzzle it is also told that it is only begun
  });
}

interface::MapRooms GetMapRooms() {
  interface::MapRooms rooms = *state;
  rooms.player = PlayerRoom();
  // With this help turned off, `tasks` stays as it is in `state`, where nothing fills it.
  if (!HelpOn(&GamemodeCustom::tasks)) return rooms;
  for (const ProgressEvent& step : game().progress_names_room) {
    if (!step.room.empty() && CanBeDone(step)) rooms.tasks.insert(GetObjectName(step.room));
  }
  return rooms;
}

}  // namespace common_impl
