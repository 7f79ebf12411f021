/*
 * Sends the info message when its button is pressed; the button's behaviour comes from
 * PuzzleButton, which takes the action as its argument.
 */
#include "engine/bus.h"
#include "game/interface/common/puzzle_button.h"
#include "game/shared/interface/messages.h"

namespace interface {

namespace {

// Explains the puzzle.
struct IntButtonInfo : PuzzleButton {
  static constexpr WidgetId ID = InterfaceWidget_BtnInfo;
  IntButtonInfo() : PuzzleButton([] { engine::Send(Event_ButtonInfo_Click{}); }) {}
};
REGISTER_WIDGET(IntButtonInfo);

}  // namespace
}  // namespace interface
