// The player's save between memory and disk. Rooms needn't care: the game saves by itself (mod_room.h). Windows call
// ProfileSet when a player is chosen or has just been made.
#pragma once

#include <string>
#include <string_view>

#include "game/shared/mod_common/save.h"

namespace common {

// Makes a player current and reads the save, after the earlier player's has been written. A new player starts afresh.
// If the save is damaged, the player is told.
void ProfileSet(std::string_view name);

// Sent as soon as the save in memory is another one's:
struct PlayerChanged {};

// Takes a player and the save away, and goes on with the next one.
void ProfileDelete(std::string_view name);

// Looks after the current player: asks for a name when there is none, tells of damaged files, sets the saved modes.
void ProfileCheck();

// Writes the save in memory. Nothing is written while no player's save is in memory.
void SaveProfiles();
// Tells the player that saving fails, until the message has been read. A new level takes an unread one away.
void TellUnsaved();

// Starts a story anew. That it was once won is kept.
void ProgressReset(Story story);

// For the game's start: reads the save of whoever played last.
void ProfileStart();
bool IsProfileLoaded();

// Without the blanks at both ends.
std::string ProfileNameTrim(std::string_view name);

}  // namespace common
