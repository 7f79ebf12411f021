// What the map knows of the chapter's rooms: where the player was and is, where there is something to do, and what is
// closed for now. Rooms go by their name without "rm_".
#pragma once

#include <string>
#include <string_view>

#include "game/interface/int_map/int_map.h"

namespace common_impl {

// A room that has opened calls it.
void VisitMapRoom(std::string_view room);
bool IsMapRoomVisited(std::string_view room);

// A room that can't be entered for now is marked so.
void LockMapRoom(std::string_view room, bool lock);

// Once the step is done, the map doesn't show this any more, also after a load in another room: what a room changes
// waits there until the player comes in.
void GoneFromMap(const std::string& step, const std::string& picture);

// With the rooms in which a step with a hint can be taken now, unless the player wants no such help.
interface::MapRooms GetMapRooms();

}  // namespace common_impl
