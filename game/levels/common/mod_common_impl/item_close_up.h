// Items that open to a close-up of their own, "deploy_inv_<item>", where other items are used on them. A chapter lists
// what can be done there in its ChapterItems (frames/chapter_items.h).
#pragma once

#include <string>
#include <string_view>

#include "game/shared/interface/messages.h"

namespace common_impl {

// A press on the item: opens it, or closes the one that is open.
void ShowDeployInv(std::string_view item);
void HideDeployInv();
// The same, and back to the close-up over which it was opened.
void LeaveDeployInv();
// The item that is open ("deploy_inv_manbag"), "" when none is.
std::string GetCurrentInv();

// Sent when an item has opened and when it begins to close, for what goes on inside it.
using interface::ItemClosed, interface::ItemOpened;

}  // namespace common_impl
