// Stand-ins for rules that are being written. A real definition takes their place by itself; the file goes when none is
// missing.
#include "game/levels/common/mod_common_impl/closeup.h"
#include "game/levels/common/mod_common_impl/search.h"
#include "game/shared/interface/task_panel.h"

#define WEAK __attribute__((weak))

namespace common_impl {
WEAK void AddDeployInventory(DeployInventory) {}
WEAK void ShowDeployInv(std::string_view) {}
WEAK void HideDeployInv() {}
WEAK std::string GetCurrentInv() { return {}; }
WEAK void InitHo(std::string_view) {}
WEAK void HoTaskFind(std::string_view, std::string_view, bool) {}
WEAK void SetMarkedTask(std::string_view, std::string_view) {}
WEAK void UnmarkTask(std::string_view, std::string_view) {}
WEAK bool IsUnmarkedTask(std::string_view, std::string_view) { return false; }
WEAK void HoHintShow() {}
WEAK bool MiniHoHintShow() { return false; }
}  // namespace common_impl

namespace interface {
WEAK void TaskPanelShow(const std::vector<PanelTask>&) {}
WEAK void TaskPanelHide() {}
WEAK void HideTextPanel(std::string_view) {}
WEAK void ShowTextPanel(std::string_view) {}
}  // namespace interface
