/*
 * Opens an item's own close-up and closes it again, and tells others so with ItemOpened and
 * ItemClosed. ShowDeployInv keeps in `below` the gates of the close-ups that it shuts.
 * LeaveDeployInv opens these again after the item is closed, while HideDeployInv alone leaves them
 * shut.
 */
#include "game/levels/common/mod_common_impl/item_close_up.h"

#include "engine/bus.h"
#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/interface/int_deploy_inv/int_deploy_inv.h"
#include "game/levels/common/mod_common_impl/cold.h"
#include "game/levels/common/mod_common_impl/gates.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/levels/common/mod_common_impl/tutorial.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace common_impl {

using namespace common;
constexpr std::string_view CLOSE_UP = "deploy_";

// The way to the close-up that an open item covers.
static engine::PerLevel<std::vector<engine::Object>> below;

void ShowDeployInv(std::string_view name) {
  if (!GetCurrentInv().empty()) return LeaveDeployInv();
  const engine::RunAs level(nullptr);
  const std::string item(name);
  TutorialPass();
  interface::BBTHide();
  HideHints();
  CloseNotes();
  CallRoomEventHandlers(item);
  *below = OpenedGates();
  // Only after the gates were noted: OpenedGates reads the list of open close-ups, which this call
  // clears.
  CloseSubRoomAll();
  interface::DeployInvShow(std::string(CLOSE_UP) + item, [item] { engine::Send(ItemOpened{item}); });
}

void HideDeployInv() {
  const std::string closeUp = GetCurrentInv();
  if (closeUp.empty()) return;
  const engine::RunAs level(nullptr);
  // "deploy_inv_manbag" gives "inv_manbag", the name under which ShowDeployInv announced it.
  const std::string item = closeUp.substr(CLOSE_UP.size());
  interface::DeployInvHide();
  engine::Send(ItemClosed{item});
  room::Autosave();
}

void LeaveDeployInv() {
  if (GetCurrentInv().empty()) return;
  HideDeployInv();
  if (!IsFreezing()) OpenAgain(*below);
}

std::string GetCurrentInv() { return interface::DeployInvCurrent(); }

}  // namespace common_impl
