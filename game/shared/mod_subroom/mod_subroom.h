// Close-ups ("zz_") belong to their room, whose Init says what it does when one opens or closes:
//   subroom::Define("zz_fountain", {.preOpen = [this] { ... }});
// One without calls needs no Define. To open and close them, use common::GotoSubRoom and common::CloseSubRoom.
#pragma once

#include <string_view>

#include "engine/callback.h"
#include "game/shared/mod_common/rooms.h"

namespace subroom {

struct Calls {
  engine::Callback preOpen = {};   // it begins to grow: set it up
  engine::Callback open = {};      // it takes presses from now on
  engine::Callback preClose = {};  // it begins to shrink
  engine::Callback close = {};     // it is gone
};
void Define(std::string_view subroom, Calls calls);

// For the game core. The level start calls Init.
void Init();
void Open(std::string_view subroom, const common::SubRoomView& view);
// The top one. False when none is open, or when it is closing already.
bool Close();
void CloseAll();

}  // namespace subroom
