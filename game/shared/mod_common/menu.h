// The front end: how it starts, and what its buttons do.
#pragma once

#include <string>
#include <vector>

#include "game/shared/mod_common/level.h"

namespace common {

// The driver of the front end calls it with its rooms.
void MenuLoad(Entry entry, const std::vector<std::string>& rooms);
// The secret level was entered from the extras, and its menu button leads back there.
void LeaveSecretLevel();
bool is_inmenunow();

// The main menu calls this first whenever it opens. At launch it sees to the screen, the sound device and the player's
// profile, with a window for each trouble; later it does nothing.
void StartChecks();

void MenuPlay();
void MenuOptions();
void MenuProfile();
void MenuCredits();
void MenuQuit();

}  // namespace common
