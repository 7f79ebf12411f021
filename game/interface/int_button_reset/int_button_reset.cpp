#include "game/interface/int_button_info/puzzle_button.h"
#include "game/shared/mod_common/messages.h"

namespace interface {

namespace {

class IntButtonReset : public PuzzleButton<common::Event_ButtonReset_Click> {
 public:
  static constexpr WidgetId ID = InterfaceWidget_BtnReset;
};
REGISTER_WIDGET(IntButtonReset);

}  // namespace
}  // namespace interface
