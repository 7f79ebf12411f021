#include "engine/bus.h"
#include "game/interface/common/puzzle_button.h"
#include "game/shared/interface/messages.h"

namespace interface {

namespace {

// Puts the puzzle back to its start.
struct IntButtonReset : PuzzleButton {
  static constexpr WidgetId ID = InterfaceWidget_BtnReset;
  IntButtonReset() : PuzzleButton([] { engine::Send(Event_ButtonReset_Click{}); }) {}
};
REGISTER_WIDGET(IntButtonReset);

}  // namespace
}  // namespace interface
