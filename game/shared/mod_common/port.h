// What touch devices need and every platform has: taps are blocked for a moment, exits glow instead of waiting for a
// pointer, and the services of phones are told what happens.
#pragma once

#include <string>
#include <string_view>

#include "engine/object.h"

namespace port {

// False on phones and tablets.
bool IsPC();
// The language of the device, if the game speaks it, else "en".
std::string ios_lang();

// No press reaches the level for so long; then `end` runs. A new block takes the place of the old one and of its end.
void TapDown(double seconds = 0.7, engine::Callback end = {});

// The exits of a room ("grm_") glow by turns, each in its own time, as soon as they are open. A pointer still names
// them.
void GrmLightOn(engine::Object room);
bool ExitsGlow();  // not in the secret level, whose rooms have one way out

// Two fingers may enlarge a search, and nothing else.
void Scale(bool allowed);
// A finger that moves drags the field. Not in puzzles, nor where sliders are moved.
void DragMode(bool on);

// Tells the service how a search or puzzle ("win_van") goes, each thing once in a level.
enum class Usage { Open, Won, Skipped };
void LogEvent(std::string_view event, Usage usage);

// The moment to ask whether the player likes the game. The store decides whether it asks.
void AskForRating();

}  // namespace port
