// The rules as a whole: which of them answers what the core and the interface tell. Every level start loads them anew.
#include "engine/bus.h"
#include "engine/module.h"
#include "engine/platform.h"
#include "game/interface/int_strategy_guide/int_strategy_guide.h"
#include "game/levels/common/mod_common_impl/awards.h"
#include "game/levels/common/mod_common_impl/back.h"
#include "game/levels/common/mod_common_impl/bonus.h"
#include "game/levels/common/mod_common_impl/buttons.h"
#include "game/levels/common/mod_common_impl/cold.h"
#include "game/levels/common/mod_common_impl/collectibles.h"
#include "game/levels/common/mod_common_impl/dialogue.h"
#include "game/levels/common/mod_common_impl/gates.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/levels/common/mod_common_impl/items.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/levels/common/mod_common_impl/puzzle_buttons.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/common/mod_common_impl/search.h"
#include "game/levels/common/mod_common_impl/tutorial.h"
#include "game/shared/interface/messages.h"
#include "game/shared/mod_common/application.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/rooms.h"

namespace common_impl {

using namespace common;
using namespace engine;
using namespace interface;

namespace {

// For rules that need nothing from the message, only the moment it comes. The message type has to
// be spelled out, as in On<PlaceLeft>(HideHints), because the rule gives no clue to it. A lambda
// fits as long as it captures nothing, since only then does it turn into a plain function pointer.
template <class Message>
void On(void (*rule)()) {
  Subscribe<Message>([rule](const Message&) { rule(); });
}
// For rules that take one field of the message. The member pointer names both the message and the
// field, so On(EnterBonusRm, &Event_BonusRoom_Click::room) needs no template argument. Value and
// Param are separate types, which lets the field convert to what the rule takes.
template <class Message, class Value, class Param>
void On(void (*rule)(Param), Value Message::*value) {
  Subscribe<Message>([=](const Message& message) { rule(message.*value); });
}

// Holds no state of its own: Init only makes the subscriptions, and the rules that they call do
// the rest.
struct CommonImpl : Module {
  void Init() override {
    Level();
    Buttons();
    Panels();
  }

  static void Level() {
    On(BindGates, &RoomMade::room);
    On<LevelMade>(MaskInit);
    // Wrapped in a lambda because a function pointer can't carry the argument, nor the default
    // that lets these looks speak through Answer.
    On<LevelMade>([] { BindLooks("obj_int_map_1"); });
    On<LevelOpened>([] {
      SetMorphEventDone();
      SetCollectEventDone();
      Collectibles2Load();
      TellAwards();
    });
    // Keeps the charge of a puzzle that is still on screen when the level is left.
    On<LevelLeft>(SaveSkipCharge);
    On<PlaceLeft>(HideHints);
    // Unlike HideHints above, which runs whenever a place is left, this depends on left.room.
    Subscribe<PlaceLeft>([](const PlaceLeft& left) {
      if (left.room) TutorialLeave();
    });
    On<ItemClosed>(TutorialPass);
    On<BackKey>(AndroidBackPressed);
    Subscribe<KeyPress>([](const KeyPress& press) {
      if (press.key == "escape") AndroidBackPressed();
    });
  }

  static void Buttons() {
    On<Event_ButtonMap_Click>(ButtonMap_Click);
    On<Event_ButtonGuide_Click>(interface::StrategyGuideShow);
    On<Event_ButtonMenu_Click>(ButtonMenu_Click);
    On<Event_ButtonLock_Click>(ButtonLock_Click);
    On<Event_ButtonInfo_Click>(ButtonInfo_Click);
    On<Event_ButtonReset_Click>(ButtonReset_Click);
    On(ButtonSkip_Click, &Event_ButtonSkip_Click::ready);
    On(ButtonHint_Click, &Event_ButtonHint_Click::ready);
    On<Event_Thermometer_Click>(MaskSwitch);
    On(EnterBonusRm, &Event_BonusRoom_Click::room);
  }

  static void Panels() {
    // An open note goes before the item: LeaveNote then returns true, and the item stays until the
    // next press. A covered item is hidden at once, without a look at the notes.
    Subscribe<Event_DeployInv_Close>([](const Event_DeployInv_Close& item) {
      if (item.covered) return HideDeployInv();
      if (!LeaveNote()) LeaveDeployInv();
    });
    // Written out because On passes a single field and this rule needs two.
    Subscribe<Event_Inventory_Drop>([](const Event_Inventory_Drop& drop) { DropItem(drop.item, drop.pressed); });
    On<Event_DialogHo_Show>(DialogHo_Show);
    On<Event_DialogHo_Hide>(DialogHo_Hide);
    On<Event_DialogCharacter_Next>(DialogCharacterContinueClick);
    On<Event_DialogCharacter_Skip>(DialogCharacterSkipClick);
    On(Tutorial_Click, &Event_Tutorial_Click::button);
    On<Event_Tutorial_Pass>(TutorialPass);
    On(TutorialShow, &Event_Tutorial_Show::page);
    Subscribe<Event_PanelNotification_Click>([](const Event_PanelNotification_Click& click) {
      Trace("Notification Panel Clicked. Notification type: " + click.type);
    });
  }
};
REGISTER_MODULE(CommonImpl, "assets/levels/common/mod_common_impl", "common_impl");

}  // namespace
}  // namespace common_impl
