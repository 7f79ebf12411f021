// Items that open to a close-up of their own, where other items are used on them. A chapter lists them as rows.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/callback.h"

namespace common_impl {

// When all needs are done, closing the item gives its results.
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

void ShowDeployInv(std::string_view item);
void HideDeployInv();
// The item that is open ("deploy_inv_manbag"), "" when none is.
std::string GetCurrentInv();

}  // namespace common_impl
