/*
 * Answers presses on the inventory's lock, the map button and the menu button, and fades the
 * interface out and in for scenes such as talks.
 */
#include "game/levels/common/mod_common_impl/buttons.h"

#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/interface/int_map/int_map.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/levels/common/mod_common_impl/map.h"
#include "game/levels/common/mod_common_impl/tutorial.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/menu.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/save.h"

namespace common_impl {

using namespace common;
using engine::Object;

void ButtonLock_Click() {
  // A reference into the save, so the flip is kept there. Once autohide is true the inventory
  // closes, once it is false it opens.
  bool& autohide = Saved().inventory_autohide;
  autohide = !autohide;
  PlayAudio(sfx, autohide ? "aud_inv_lock" : "aud_inv_unlock");
  interface::InventoryOpen(!autohide);
}

void ButtonMap_Click() {
  PlayAudio(sfx, "aud_openmap");
  interface::BBTHide();
  TutorialPass();
  CloseSubRoomAll();
  HideDeployInv();
  interface::MapShow(GetMapRooms());
}

void ButtonMenu_Click() {
  PlayAudio(sfx, "aud_click_menu");
  // The secret level is left at once, without the options window.
  if (game().story == Story::Scr) return LeaveSecretLevel();
  DialogWindowShow("options", "game", true);
}

void InterfaceSetVisible(bool on) {
  constexpr double FADE = 0.3;
  for (const Object widget :
       {"int_inventory", "int_button_hint", "int_button_map", "int_button_menu", "int_button_guide", "int_mask"}) {
    // Input changes at once while the fade still runs, so a widget on its way out takes no more
    // presses. During loading the fade lasts 0 seconds.
    interface::FadeVisible(widget.SetInput(on), on, IsLoading() ? 0 : FADE);
  }
}

}  // namespace common_impl
