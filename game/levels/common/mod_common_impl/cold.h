// The cold of the main story: some steps cool the player down, warm cloths in the rooms warm up again. At the lowest
// step only cloths can be taken, and the thermometer's button, which ends it all.
#pragma once

#include <string_view>

namespace common_impl {

// Cools down once for each key, such as "get_burner".
void MaskMinus(std::string_view key, int steps = 1);
// At the lowest step.
bool IsFreezing();

// A chapter's load calls it.
void MaskInit();

// Rooms by their name without "rm_": they offer their cloth while they are open.
void MaskWarmClothActivate(std::string_view room);
void MaskWarmClothStop(std::string_view room);
// The press on the cloth of a room, by the room's whole name.
void WarmClotchGet(std::string_view room);

}  // namespace common_impl
