// Side trips to the rooms where awards, toys and photos are kept. Whatever of the interface is on the screen goes for
// so long and comes back as it was; the player resumes in the room before.
#pragma once

#include <string_view>

namespace common_impl {

// "rm_achievements", "rm_collectibles" or "rm_collectibles2".
void EnterBonusRm(std::string_view room);
// Such a room calls it as it closes.
void ExitBonusRm();

}  // namespace common_impl
