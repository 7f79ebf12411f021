// What the interface tells the rules above it: Send(Event_ButtonMap_Click{}). Which rule answers stands in
// mod_common_impl.cpp, so that no widget knows the rules.
#pragma once

#include <string>

namespace interface {

struct Event_ButtonMap_Click {};
struct Event_ButtonGuide_Click {};
struct Event_ButtonMenu_Click {};
struct Event_ButtonLock_Click {};
struct Event_ButtonInfo_Click {};
struct Event_ButtonReset_Click {};
struct Event_ButtonSkip_Click {
  bool ready;
};
struct Event_ButtonHint_Click {
  bool ready;
};
struct Event_Thermometer_Click {};

// An open item: the player wants it closed, or makes something else cover it; it has opened; it begins to close.
struct Event_DeployInv_Close {
  bool covered = false;
};
struct ItemOpened {
  std::string item;
};
struct ItemClosed {
  std::string item;
};
// Something begins its flight into the inventory.
struct ItemFlies {};
// The player has an item more, or less.
struct InventoryChanged {};
// An item of the inventory was let go.
struct Event_Inventory_Drop {
  std::string item;
  bool pressed = false;  // and not dragged: another item that it lies on is taken next
};

// A search: everything is found; the player has taken the reward.
struct Event_DialogHo_Show {};
struct Event_DialogHo_Hide {};

// A talk: on to the next phrase, or past the rest.
struct Event_DialogCharacter_Next {};
struct Event_DialogCharacter_Skip {};

// The tutorial: an answer ("yes", "no", "skipall", "empty"); the player did what it asks without one; a sign has come
// that a page explains.
struct Event_Tutorial_Click {
  std::string button;
};
struct Event_Tutorial_Pass {};
struct Event_Tutorial_Show {
  std::string page;
};

// What a notification tells of was pressed: "achievement" or "coin".
struct Event_PanelNotification_Click {
  std::string type;
};

// A side trip to a room where awards, toys or photos are kept.
struct Event_BonusRoom_Click {
  std::string room;
};

}  // namespace interface
