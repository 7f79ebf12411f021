// What the map, menu and inventory-lock buttons set off, and what the map tells: where there is something to do.
#pragma once

#include <set>
#include <string>
#include <string_view>

namespace common_impl {

void ButtonLock_Click();
void ButtonMap_Click();
void ButtonMenu_Click();

// Rooms, by their name without "rm_", in which a step with a hint can be taken now. None when the player wants no such
// help.
std::set<std::string> MapTaskRooms();

// A room that can't be entered for now is marked so on the map.
void LockMapRoom(std::string_view room, bool lock);
bool IsMapRoomLocked(const std::string& room);

}  // namespace common_impl
