#include "game/interface/int_button_info/puzzle_button.h"
#include "game/levels/common/mod_common_impl/puzzle.h"

namespace interface {

namespace {

// Puts the puzzle back to its start.
struct IntButtonReset : PuzzleButton {
  static constexpr WidgetId ID = InterfaceWidget_BtnReset;
  IntButtonReset() : PuzzleButton(common_impl::ButtonReset_Click) {}
};
REGISTER_WIDGET(IntButtonReset);

}  // namespace
}  // namespace interface
