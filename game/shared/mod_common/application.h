// What reaches the game from outside: a changed screen, the end of the application.
#pragma once

namespace common {

// Sent when the player leaves the level, before it is saved.
struct LevelLeft {};

// Once, at launch.
void SubscribeEvents();

// The player leaves the level: what only the widgets know goes into the save in memory.
void ApplicationClose();

}  // namespace common
