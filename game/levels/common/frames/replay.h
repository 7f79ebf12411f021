// A search, and a puzzle of a room of its own, can be played again in the secret level: by the same class, with the
// same document under names that end with "_scr". So their code writes `*` for the short name of the place,
// "spr_*_wine".
#pragma once

#include <string>
#include <string_view>

#include "engine/object.h"

namespace common_impl {

// Where the replays are chosen.
inline constexpr const char* REPLAY_HUB = "rm_mysteryroom";

// Sent when a replay is won: the room of the replays takes over.
struct ReplayWon {
  std::string scene;  // "ho_storehos_scr"
};

// "spr_*_wine" in the place "ho_shiphos_scr" is "spr_shiphos_scr_wine".
std::string OwnName(std::string_view name, std::string_view place);

// All ways out of a room lead to this one.
void LeadWaysTo(const std::string& target, engine::Object room);

}  // namespace common_impl
