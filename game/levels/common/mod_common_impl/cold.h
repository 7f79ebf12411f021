// The cold of the main story: some steps cool the player down, warm cloths in the rooms warm up again. At the lowest
// step only cloths can be taken, rooms be left, and the thermometer be pressed, which plays on without the cold.
//
// A room that can freeze has an area "obj_<room>_mask_lock" over everything but its cloth and its ways to other rooms.
#pragma once

#include <string_view>

namespace common_impl {

// Cools down once for each key, such as "get_burner".
void MaskMinus(std::string_view key, int steps = 1);
// All the way up again, without a cloth.
void MaskWarm();
// At the lowest step.
bool IsFreezing();
// The wind at the lowest step. Every room calls it that opens.
void HearCold();

// A chapter's load calls it.
void MaskInit();

// Rooms by their name without "rm_": they offer their cloth while they are open.
void MaskWarmClothActivate(std::string_view room);
void MaskWarmClothStop(std::string_view room);
// The press on the cloth of a room, by the room's whole name.
void WarmClotchGet(std::string_view room);

// The press on the thermometer: without the cold, or with it again. The first time it asks.
void MaskSwitch();

}  // namespace common_impl
