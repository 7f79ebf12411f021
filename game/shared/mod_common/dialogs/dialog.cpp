/*
 * Brings in windows by name and passes their opening and closing to the window interface. A window
 * is loaded and has its Init run when it is first shown; after that the loaded one is found again
 * under its "wnd_dialog_" name, and Init doesn't run again while it stays loaded.
 */
#include "game/shared/mod_common/dialogs/dialog.h"

#include "game/shared/interface/int_window/int_window.h"
#include "game/shared/mod_common/audio.h"

namespace common {

using namespace engine;

namespace {

std::string WindowOf(std::string_view name) { return "wnd_dialog_" + std::string(name); }

Dialog* Load(std::string_view name) {
  if (auto* loaded = Loaded<Dialog>(WindowOf(name))) return loaded;
  const RunAs level(nullptr);
  auto* dialog = dynamic_cast<Dialog*>(LoadModule("assets/shared/mod_common/dialogs/" + std::string(name)));
  if (dialog) Call(dialog, &Dialog::Init);
  return dialog;
}

}  // namespace

void DialogWindowShow(std::string_view name, std::string_view param, bool fromCursor) {
  Dialog* dialog = Load(name);
  if (!dialog) return;
  // The callbacks may run after this call is over, so they carry a copy of the parameter, not the
  // view.
  interface::WindowShow({.name = WindowOf(name),
                         .open = [dialog, param = std::string(param)] { Call(dialog, &Dialog::Open, param); },
                         .close = [dialog] { Call(dialog, &Dialog::Close); },
                         .from = fromCursor ? Pointer() : FIELD.Centre()});
}

void DialogWindowHide(std::string_view name) { interface::WindowHide(WindowOf(name)); }

bool DialogWindowShown(std::string_view name) { return Object(WindowOf(name)).InScene(); }

void Dialog::Hide() { interface::WindowHide(Name()); }

void button_click_sound() { common::PlayAudio(common::sfx, "aud_click_menu"); }

}  // namespace common
