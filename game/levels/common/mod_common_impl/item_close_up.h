// Items that open to a close-up of their own, "deploy_inv_<item>", where other items are used on them. A chapter lists
// them as rows. What a close-up shows of the story it takes up at the place "inv_<item>" (events.h).
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/callback.h"

namespace common_impl {

// When all needs are done, closing the item gives its results: what the player forgot to take comes along.
struct DeployInventory {
  std::string item;  // "inv_manbag"
  std::vector<std::string> needs, results;
  engine::BasicCallback<std::string_view> give = {};  // called for each result that isn't done
};
void AddDeployInventory(DeployInventory row);

// A sound that plays while an item is open, from an event on.
struct DeploySound {
  std::string item, event, path;
};
void AddDeploySound(DeploySound row);

// A press on the item: opens it, or closes the one that is open.
void ShowDeployInv(std::string_view item);
void HideDeployInv();
// The item that is open ("deploy_inv_manbag"), "" when none is.
std::string GetCurrentInv();

// Sent when an item has opened and when it begins to close, for what goes on inside it.
struct ItemOpened {
  std::string item;
};
struct ItemClosed {
  std::string item;
};

}  // namespace common_impl
