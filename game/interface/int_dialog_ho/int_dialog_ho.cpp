/*
 * Shows the reward of a search in a window that pops open, and closes it once the player has taken
 * it and has had time to see it. Two flags, seen and taken, have to come together, in either
 * order, and the later one closes the window. Event_DialogHo_Hide is sent when the closing begins,
 * not when it ends.
 */
#include "game/interface/int_dialog_ho/int_dialog_ho.h"

#include "engine/bus.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/cursors.h"

namespace interface {

using namespace engine;

namespace {

constexpr double SECONDS = 0.6, SEEN = 1;
constexpr const char *PICTURE = "obj_int_dialog_ho", *BUTTON = "obj_int_dialog_ho_button",
                     *OUTSIDE = "obj_int_dialog_ho_exit", *WINDOW = "obj_int_dialog_ho_root";

Panel Sheet() { return {.body = "obj_int_dialog_ho_impl", .seconds = SECONDS}; }

struct State {
  bool seen = false, taken = false;
};
PerLevel<State> state;

// The reward flies out of the window while it closes.
void Close() {
  Lock(SECONDS);
  Sheet().Hide();
  PopClose(WINDOW, SECONDS, SlowStart);
  Send(Event_DialogHo_Hide{});
}

// Who still presses for the last thing wants to see what he has won. His press waits.
void Take() {
  state->taken = true;
  if (state->seen) Close();
}

class IntDialogHo : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_DialogHo;

  void Init() override {
    for (const char* area : {PICTURE, BUTTON, OUTSIDE}) Object(area).OnPress(Take);
    HoverButton(BUTTON);
    common::HandCursor(PICTURE, common::CURSOR_GET);
    Hover(OUTSIDE, {}, common::CURSOR_DOWN);
  }
  bool Back() override {
    // While the sheet takes no input, Back isn't used up here and is left to others.
    if (!Sheet().body.Input()) return false;
    Take();
    return true;
  }
};
REGISTER_WIDGET(IntDialogHo);

}  // namespace

void DialogHoShow(std::string_view picture) {
  const Object reward(picture);
  // The reward is hung into the picture area and put at its origin. It takes no input itself, so
  // that the press goes to the area, which has the handler.
  reward.Attach(PICTURE);
  reward.SetPosition({}).SetAlpha(1).SetActive(true).SetVisible(true).SetInput(false);
  Lock(SECONDS);
  Sheet().Show();
  PopOpen(WINDOW, SECONDS, SlowEnd);
  *state = {};
  // The window opens for 0.6 seconds and is then seen for 1, so seen is set at 1.6. A press at 0.9
  // sets taken and the window closes at 1.6; a press at 2 closes it at once.
  After(SECONDS + SEEN, [] {
    state->seen = true;
    if (state->taken) Close();
  });
}

}  // namespace interface
