// What reaches the game from outside: the back key and Escape, a changed screen, the end of the application.
#pragma once

namespace common {

// Once, at launch.
void SubscribeEvents();

// The player leaves the level: what only the widgets know goes into the save in memory.
void ApplicationClose();

}  // namespace common
