#include "game/levels/common/mod_common_impl/puzzle.h"
#include "game/shared/interface/puzzle_button.h"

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
