// What the map knows of the chapter's rooms: where the player was and is, where there is something to do, and what is
// closed for now. Rooms go by their name without "rm_".
#pragma once

#include <set>
#include <string>
#include <string_view>

namespace common_impl {

// A room that has opened calls it.
void VisitMapRoom(std::string_view room);
const std::set<std::string>& VisitedMapRooms();
const std::string& PlayerMapRoom();

// Rooms in which a step with a hint can be taken now. None when the player wants no such help.
std::set<std::string> MapTaskRooms();

// A room that can't be entered for now is marked so.
void LockMapRoom(std::string_view room, bool lock);
bool IsMapRoomLocked(const std::string& room);

}  // namespace common_impl
