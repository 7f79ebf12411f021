// The stack of modal windows. A window grows out of `from`, everything below it is shaded and takes no input, and it
// shrinks back when it is hidden. Windows are objects that hang nowhere: "wnd_dialog_options". The game opens its own
// with DialogWindowShow (dialog.h).
#pragma once

#include <string>
#include <string_view>

#include "engine/object.h"

namespace interface {

struct Window {
  std::string name;
  engine::Callback open = {};   // fills the window; runs at once, and again when a shown window is asked for
  engine::Callback close = {};  // what the back key does; without it the window is just hidden
  engine::Vec from = engine::FIELD.Centre();  // where it grows from; it comes to rest in the centre
};

void WindowShow(const Window& window);
// Sent when one opens over what was there:
struct WindowOpens {};
void WindowHide(std::string_view name);
// The window that takes input, "" when none is open.
std::string WindowOnTop();

// The back key: closes the top window or whatever else of the interface is open. False when nothing was.
bool GetIntShown();

}  // namespace interface
