#include "engine/bus.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"

namespace interface {

namespace {

// Opens the options, where the player can also leave the level.
class IntButtonMenu : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_BtnMenu;
  void Init() override {
    HoverButton("obj_int_button_menu");
    engine::Object("obj_int_button_menu").OnPress([] { engine::Send(Event_ButtonMenu_Click{}); });
  }
};
REGISTER_WIDGET(IntButtonMenu);

}  // namespace
}  // namespace interface
