#include "game/levels/common/mod_common_impl/puzzle.h"
#include "game/shared/interface/puzzle_button.h"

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
