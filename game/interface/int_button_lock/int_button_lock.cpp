/*
 * Shows whether the inventory hides by itself and sends a message when the player presses to
 * change that. The button reads the setting but doesn't write it.
 */
#include "engine/bus.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_common/save.h"

namespace interface {

using namespace engine;

namespace {

// Pins the inventory: pinned it stays, loose it comes and goes by itself.
class IntButtonLock : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_BtnLock;

  void Init() override {
    const Object button("obj_int_button_lock");
    button.OnPress([this] {
      Send(Event_ButtonLock_Click{});
      // Reads the setting after the message is sent, so a change made while it is handled shows at
      // once.
      Load();
    });
    if (port::IsPC()) Hover(button, "spr_int_button_lock_focus");
  }

  void Load() override {
    // "on" stands for hiding by itself, which is the loose state, not the pinned one.
    const char* look = common::Saved().inventory_autohide ? "on" : "off";
    Object("spr_int_button_lock").SetPicture(std::string("assets/interface/resources/button_lock/lock_") + look);
  }
};
REGISTER_WIDGET(IntButtonLock);

}  // namespace
}  // namespace interface
