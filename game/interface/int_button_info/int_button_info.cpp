#include "game/interface/int_button_info/puzzle_button.h"
#include "game/interface/int_dialog/int_dialog.h"
#include "game/shared/mod_common/messages.h"

namespace interface {

using namespace engine;

namespace {

class IntButtonInfo : public PuzzleButton<common::Event_ButtonInfo_Click> {
 public:
  static constexpr WidgetId ID = InterfaceWidget_BtnInfo;
};
REGISTER_WIDGET(IntButtonInfo);

constexpr double OUTSIDE = -110, MOVE_ANIM_TIME = 0.6;

}  // namespace

void PuzzleButtonsShow(bool on) {
  for (const WidgetId& id : {InterfaceWidget_BtnInfo, InterfaceWidget_BtnReset}) {
    const std::string name(id.Name());
    const Panel panel{.body = "obj_" + name + "_impl",
                      .moved = name + "_impl",
                      .property = Prop::X,
                      .closed = OUTSIDE,
                      .open = 0,
                      .seconds = MOVE_ANIM_TIME};
    on ? panel.Show() : panel.Hide();
  }
  if (!on) DialogHide();
}

}  // namespace interface
