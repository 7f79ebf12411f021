// Stand-ins for rules that are being written. A real definition takes their place by itself; the file goes when none is
// missing.
#include "game/levels/common/mod_common_impl/closeup.h"

#define WEAK __attribute__((weak))

namespace common_impl {
WEAK void AddDeployInventory(DeployInventory) {}
WEAK void ShowDeployInv(std::string_view) {}
WEAK void HideDeployInv() {}
WEAK std::string GetCurrentInv() { return {}; }
}  // namespace common_impl
