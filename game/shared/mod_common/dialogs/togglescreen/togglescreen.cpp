#include "game/shared/interface/frame.h"
#include "game/shared/mod_common/dialogs/controls.h"
#include "game/shared/mod_common/dialogs/dialog.h"

namespace common {

using namespace engine;

namespace {

constexpr interface::FrameRules FRAME {
  .w = {.fixed = 400}, .h = {.border = 70, .min = 150, .max = 500}
};

struct Notice {
  bool wide = false;
  Callback then;
};
PerLevel<Notice> notice;

class ScreenNotice : public Dialog {
 public:
  void Init() override {
    BindButton("dialog_togglescreen_button_center", [this] { Close(); });
  }
  void Open(const std::string&) override {
    const Object words("txt_dialog_togglescreen");
    const Rect text = words.SetText(notice->wide ? "str_dialog_widescreen" : "str_dialog_fullscreen").Drawn();
    interface::FrameGridSet("dialog_togglescreen", interface::GetParamsForGrid(FRAME, {text.w, text.h}));
  }
  void Close() override {
    Hide();
    notice->then();
  }
};
REGISTER_DIALOG(ScreenNotice, "togglescreen");

}  // namespace

void ScreenNoticeShow(bool wide, Callback then) {
  *notice = {.wide = wide, .then = std::move(then)};
  DialogWindowShow("togglescreen");
}

}  // namespace common
