#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/messages.h"

namespace interface {

namespace {

// Opens the options, where the player can also leave the level.
class IntButtonMenu : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_BtnMenu;
  void Init() override { MessageButton<common::Event_ButtonMenu_Click>("obj_int_button_menu"); }
};
REGISTER_WIDGET(IntButtonMenu);

}  // namespace
}  // namespace interface
