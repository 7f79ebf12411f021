#include "game/shared/interface/int_window/int_window.h"

#include <algorithm>
#include <vector>

#include "engine/bus.h"
#include "engine/cursor.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/cursors.h"

namespace interface {

using namespace engine;

namespace {

class IntWindow : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Window;
};
REGISTER_WIDGET(IntWindow);

constexpr double SECONDS = 0.3;

PerLevel<std::vector<Window>> stack;  // the last one is on top

auto Find(std::string_view name) {
  return std::find_if(stack->begin(), stack->end(), [name](const Window& window) { return window.name == name; });
}

// A window that another one covers stands in its shade and takes no input.
void Shade(const Object& window, bool on) {
  window.SetInput(false);
  window.AnimateTo(Prop::Color, on ? 0.5 : 1, SECONDS, Linear, [window, on] { window.SetInput(!on); });
}

void ShowBackdrop(bool on) {
  const Object backdrop("spr_int_window_blackback");
  if (!backdrop.Visible()) backdrop.SetAlpha(0);
  backdrop.SetOn(true).AnimateTo(Prop::Alpha, on ? 0.6 : 0, SECONDS, Linear, [backdrop, on] {
    if (!on) backdrop.SetOn(false);
  });
}

void Push(const Window& window) {
  Send(WindowOpens{});
  ShowCursor(common::CURSOR_DEFAULT);  // an item on the pointer hides it
  if (stack->empty()) {
    ShowBackdrop(true);
  } else {
    Shade(stack->back().name, true);
  }
  stack->push_back(window);

  const Object object(window.name);
  object.SetOn(true).SetInput(false).SetColor({}).Attach("int_window_hub");
  object.SetPosition(window.from).MoveTo(FIELD.Centre(), SECONDS);
  PopOpen(object, SECONDS, Linear, [object] { object.SetInput(true); });
}

// Below the windows, the first of these that is open, or has something of its own on the pointer, takes the back key.
constexpr WidgetId BACK_KEY[] = {
    InterfaceWidget_Inventory, InterfaceWidget_ItemPanel,   InterfaceWidget_StrategyGuide, InterfaceWidget_Dialog_Task,
    InterfaceWidget_Dialog,    InterfaceWidget_Puzzle_Help, InterfaceWidget_DialogHo,      InterfaceWidget_Deploy_Inv,
    InterfaceWidget_Diary,     InterfaceWidget_Map,         InterfaceWidget_Dialog_Hint,   InterfaceWidget_Tutorial};

// The credits and the bonus rooms lie over widgets that stay as they are, without input.
bool CloseIfOpen(const WidgetId& id) {
  auto* widget = engine::Loaded<Widget>(id.Name());
  return widget && widget->Root().TakesInput() && Call(widget, &Widget::Back);
}

}  // namespace

void WindowShow(const Window& window) {
  if (!Object("int_window_hub")) return;
  const RunAs level(nullptr);  // a window stays usable when the module that opened it is gone
  if (const auto shown = Find(window.name); shown == stack->end()) {
    Push(window);
  } else {
    shown->close = window.close;
  }
  window.open();
}

void WindowHide(std::string_view name) {
  const auto found = Find(name);
  if (found == stack->end()) return;
  const RunAs level(nullptr);
  const Window window = *found;
  const bool top = &*found == &stack->back();
  stack->erase(found);
  if (stack->empty()) {
    ShowBackdrop(false);
  } else if (top) {
    Shade(stack->back().name, false);
  }

  const Object object(window.name);
  object.SetInput(false).StopAnimation(Prop::Color);  // it may just be leaving the shade
  object.MoveTo(window.from, SECONDS);
  PopClose(object, SECONDS, Linear, [object] { object.Detach(); });
}

std::string WindowOnTop() { return stack->empty() ? "" : stack->back().name; }

bool GetIntShown() {
  if (CloseIfOpen(InterfaceWidget_Pause)) return true;
  if (!stack->empty()) {
    const Window top = stack->back();
    top.close ? top.close() : WindowHide(top.name);
    return true;
  }
  return std::any_of(std::begin(BACK_KEY), std::end(BACK_KEY), CloseIfOpen);
}

}  // namespace interface
