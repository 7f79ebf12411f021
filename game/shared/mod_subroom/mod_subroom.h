// Close-ups ("zz_") belong to their room, whose Init says what it does when one opens or closes:
//   subroom::Define("zz_fountain", {.preOpen = [this] { ... }});
// One without calls needs no Define, and several add up. To open and close them, use common::GotoSubRoom and
// common::CloseSubRoom.
#pragma once

#include <string>
#include <string_view>
#include <vector>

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
void Close();  // the top one, unless it is closing already
void CloseAll();
// The open ones, the top one last. One that is closing doesn't count any more.
std::vector<std::string> List();

}  // namespace subroom
