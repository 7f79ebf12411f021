// Tells that the screen can't be as the player asked.
#include "game/shared/interface/frame.h"
#include "game/shared/mod_common/dialogs/controls.h"
#include "game/shared/mod_common/dialogs/dialog.h"

namespace common {

using namespace engine;

namespace {

constexpr interface::FrameRules FRAME {
  .w = {.fixed = 400}, .h = {.border = 70, .min = 150, .max = 500}
};

PerLevel<Callback> next;

class ScreenNotice : public Dialog {
 public:
  void Init() override {
    BindButton("dialog_togglescreen_button_center", [this] { Close(); });
  }
  // The frame is fitted to the text as it is drawn, so a longer translation gets a taller window;
  // the width stays at 400.
  void Open(const std::string&) override {
    const Rect text = Object("txt_dialog_togglescreen").Drawn();
    interface::FrameGridSet("dialog_togglescreen", interface::GetParamsForGrid(FRAME, {text.w, text.h}));
  }
  void Close() override {
    Hide();
    // Emptied before it is called, so that the callback may itself show this notice with a new
    // continuation and not lose it.
    std::exchange(*next, {})();
  }
};
REGISTER_DIALOG(ScreenNotice, "togglescreen");

}  // namespace

// One continuation is kept; a second call before the notice is closed replaces it.
void ScreenNoticeShow(Callback then) {
  *next = std::move(then);
  DialogWindowShow("togglescreen");
}

}  // namespace common
