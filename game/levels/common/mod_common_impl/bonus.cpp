/*
 * Hides the interface and remembers the open gates before sending the player to a bonus room, then
 * undoes both on the way out, with `hud` and `below` carrying what was there from one call to the
 * other.
 */
#include "game/levels/common/mod_common_impl/bonus.h"

#include "engine/module.h"
#include "game/interface/common/hud_guard.h"
#include "game/levels/common/mod_common_impl/gates.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/mod_common/rooms.h"

namespace common_impl {

using namespace common;
using namespace interface;

namespace {

// Windows and messages aren't among them: they must always be able to show.
constexpr WidgetId HIDDEN[] = {
    InterfaceWidget_BtnMenu,       InterfaceWidget_BtnHint,      InterfaceWidget_BtnSkip,
    InterfaceWidget_BtnInfo,       InterfaceWidget_BtnReset,     InterfaceWidget_Inventory,
    InterfaceWidget_TaskPanel,     InterfaceWidget_DialogHo,     InterfaceWidget_ItemPanel,
    InterfaceWidget_collectibles2, InterfaceWidget_collectibles, InterfaceWidget_achievements,
    InterfaceWidget_morph,         InterfaceWidget_Mask,         InterfaceWidget_BtnGuide,
    InterfaceWidget_BtnMap,        InterfaceWidget_Map,          InterfaceWidget_Deploy_Inv,
    InterfaceWidget_Dialog_Hint,   InterfaceWidget_Dialog_Task,  InterfaceWidget_Diary,
};

constexpr double ROOM_COMES = 0.6;

engine::PerLevel<HudGuard> hud;
engine::PerLevel<std::vector<engine::Object>> below;  // the way to the close-up that the player came from

}  // namespace

void EnterBonusRm(std::string_view room) {
  // A second entry while the interface is hidden would overwrite the remembered gates, so it is
  // refused, as is a room that has no object.
  if (!engine::Object(room) || hud->IsHiding()) return;
  *below = OpenedGates();
  hud->Hide(HIDDEN);
  GotoRoom(room, false);
}

void ExitBonusRm() {
  hud->Restore();
  if (below->empty()) return;
  // Lock gets the same 0.6 seconds as the wait before the gates open again, so the two must keep
  // one length.
  Lock(ROOM_COMES);
  engine::After(ROOM_COMES, [] { OpenAgain(*below); });
}

}  // namespace common_impl
