// How much help the player wants, and how many effects the machine bears. Before it helps, a rule asks HelpOn; a room
// says in Init what may rest.
#pragma once

#include <string>
#include <vector>

#include "engine/object.h"
#include "game/shared/mod_common/save.h"

namespace common {

GameMode GetGameMode();

// Whether a help is on: HelpOn(&GamemodeCustom::hint). All are on in the casual and the advanced mode, none in the
// hardcore mode.
bool HelpOn(bool GamemodeCustom::*help);

// Sent when the player's mode has changed or was read from the save: the buttons that recharge follow it.
struct GameModeChanged {};

// Call these after the mode was changed: rooms and widgets follow.
void UpdateGameMode();
void UpdatePerformanceMode();

// These stand still in a room, search or puzzle while the player wants fewer effects. Say it in Init.
void RestWhenReduced(const std::string& room, const std::vector<std::string>& effects);

// Switches the sparkles ("gfx_") below these objects on or off.
void TurnChildGfx(const std::vector<engine::Object>& parents, bool on);

}  // namespace common
