// The windows over the game: "options", "profile", "gamemode" ... Each is a class in a folder of its own beside this
// file, with its document and its texts, and is loaded when it is first shown. Open one with DialogWindowShow, tell the
// player something with MessageShow, ask with QuestionShow.
#pragma once

#include <string>
#include <string_view>

#include "engine/module.h"

namespace common {

// `param` is for the window's Open. A window that is shown already is only filled anew. With `fromCursor` it grows out
// of the pointer, otherwise in the middle.
void DialogWindowShow(std::string_view name, std::string_view param = {}, bool fromCursor = false);
void DialogWindowHide(std::string_view name);
bool DialogWindowShown(std::string_view name);

// The text "str_dialog_common_"+type over the button "OK". However the player closes it, `then` comes next.
void MessageShow(std::string_view type, engine::Callback then = {}, bool fromCursor = true);
// The text, with `about` for its %0, over two buttons: "No", and "str_common_"+yes, which goes on with `then`.
void QuestionShow(std::string_view type, engine::Callback then, std::string_view yes = "yes",
                  std::string_view about = {});

// Tells that the screen can't be as the player asked, or was made full unasked.
void ScreenNoticeShow(engine::Callback then = {});

// What every press on a window's control sounds like.
void button_click_sound();

class Dialog : public engine::Module {
 public:
  // Fills the window. Init, which comes before the first Open, binds its controls.
  virtual void Open(const std::string& param) = 0;
  // The back key, and whatever else ends the window without a choice.
  virtual void Close() { Hide(); }

 protected:
  void Hide();
};

#define REGISTER_DIALOG(Class, name) \
  REGISTER_MODULE(Class, "assets/shared/mod_common/dialogs/" name, "wnd_dialog_" name)

}  // namespace common
