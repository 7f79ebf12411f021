// What the buttons and panels of the interface report. The widget sends its message, messages.cpp says who answers.
#pragma once

#include <string>

namespace common {

struct Event_ButtonGuide_Click {};
struct Event_ButtonHint_Click {
  bool hint_state;  // charged
};
struct Event_ButtonInfo_Click {};
struct Event_ButtonReset_Click {};
struct Event_ButtonSkip_Click {
  bool skip_ready;
};
struct Event_ButtonLock_Click {};
struct Event_ButtonMap_Click {};
struct Event_ButtonMenu_Click {};
struct Event_Tutorial_Click {
  std::string button_id;  // "yes", "no", "skipall"
};
struct Event_DialogHo_Show {};  // everything is found
struct Event_DialogHo_Hide {};  // the player has seen the reward

// Once, at launch.
void SubscribeEvents();

// The player leaves the level: what only the widgets know goes into the save in memory.
void ApplicationClose();

}  // namespace common
