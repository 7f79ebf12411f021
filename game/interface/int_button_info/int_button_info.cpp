#include "game/interface/int_button_info/puzzle_button.h"
#include "game/levels/common/mod_common_impl/puzzle.h"

namespace interface {

namespace {

// Explains the puzzle.
struct IntButtonInfo : PuzzleButton {
  static constexpr WidgetId ID = InterfaceWidget_BtnInfo;
  IntButtonInfo() : PuzzleButton(common_impl::ButtonInfo_Click) {}
};
REGISTER_WIDGET(IntButtonInfo);

}  // namespace
}  // namespace interface
