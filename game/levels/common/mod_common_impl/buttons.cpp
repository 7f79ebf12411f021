#include "game/levels/common/mod_common_impl/buttons.h"

#include <algorithm>

#include "engine/module.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/interface/int_map/int_map.h"
#include "game/levels/common/mod_common_impl/audio.h"
#include "game/levels/common/mod_common_impl/closeup.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace common_impl {

namespace {

engine::PerLevel<std::set<std::string>> lockedRooms;

bool CanBeDone(const common::ProgressEvent& step) {
  return !common::IsEventDone(step.name) && FindHint(step.name) && std::ranges::all_of(step.needs, common::IsEventDone);
}

}  // namespace

void ButtonLock_Click() {
  bool& autohide = common::Saved().inventory_autohide;
  autohide = !autohide;
  PlayAudio(sfx, autohide ? "common/audio/aud_inv_lock" : "common/audio/aud_inv_unlock");
  interface::InventoryOpen(!autohide);
}

void ButtonMap_Click() {
  PlayAudio(sfx, "common/audio/aud_openmap");
  common::CloseSubRoomAll();
  HideDeployInv();
  if (auto* map = interface::Loaded<interface::IntMap>()) map->Show();
}

void ButtonMenu_Click() {
  PlayAudio(sfx, "common/audio/aud_click_menu");
  // A scene whose reward is on the screen is over: who leaves now resumes in the room before it.
  const room::Room* shown = room::Current();
  const bool won = engine::Object("obj_int_dialog_ho_impl").Visible() && shown && !shown->exitroom.empty();
  if (won) common::Saved().Current().currentroom = shown->exitroom;
  common::DialogWindowShow("options", "game", true);
}

std::set<std::string> MapTaskRooms() {
  std::set<std::string> rooms;
  if (!common::HelpOn(&common::GamemodeCustom::tasks)) return rooms;
  for (const common::ProgressEvent& step : common::game().progress_names_room) {
    if (!step.room.empty() && CanBeDone(step)) rooms.insert(common::GetObjectName(step.room));
  }
  return rooms;
}

void LockMapRoom(std::string_view room, bool lock) {
  lock ? void(lockedRooms->emplace(room)) : void(lockedRooms->erase(std::string(room)));
}
bool IsMapRoomLocked(const std::string& room) { return lockedRooms->contains(room); }

}  // namespace common_impl
