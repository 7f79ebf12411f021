// The message window: a text in a frame of its height, over one button or two.
#include "engine/bus.h"
#include "engine/platform.h"
#include "game/shared/interface/frame.h"
#include "game/shared/mod_common/dialogs/controls.h"
#include "game/shared/mod_common/dialogs/dialog.h"

namespace common {

using namespace engine;

namespace {

constexpr const char* NAME = "common";
constexpr interface::FrameRules FRAME {
  .w = {.fixed = 494}, .h = {.border = 130, .min = 262, .max = 500}
};

// What the window is to show and do. MessageShow and QuestionShow fill it, Open and Answer read
// it.
struct Question {
  std::string type, yes = {};  // without `yes` it is only a message
  std::string about = {};      // stands for %0
  Callback then;
};
PerLevel<Question> asked;

// One window serves both forms: an empty `yes` leaves the centre button alone, otherwise left
// means yes and right means no.
class MessageDialog : public Dialog {
 public:
  void Init() override {
    BindButton("dialog_common_button_left", [this] { Answer(true); });
    BindButton("dialog_common_button_center", [this] { Answer(true); });
    BindButton("dialog_common_button_right", [this] { Answer(false); });
    Subscribe<KeyPress>([this](const KeyPress& pressed) {
      // Return answers only a plain message; a question, which has no centre button, wants a
      // press.
      if (pressed.key == "return" && Object("dialog_common_button_center").TakesInput()) Answer(true);
    });
  }
  void Open(const std::string&) override {
    const bool question = !asked->yes.empty();
    ButtonsSet(NAME, {.left = question, .center = !question, .right = question});
    Object("txt_dialog_common_button_left").SetText("str_common_" + asked->yes);
    // The text is set first, because the frame is fitted to the size at which it is drawn.
    const Rect text = Object("txt_dialog_common").SetText("str_dialog_common_" + asked->type, {asked->about}).Drawn();
    interface::FrameGridSet("dialog_common", interface::GetParamsForGrid(FRAME, {text.w, text.h}));
  }
  // Closing a plain message counts as yes, so its `then` still runs; closing a question counts as
  // no.
  void Close() override { Answer(asked->yes.empty()); }

 private:
  void Answer(bool yes) {
    // Copied, because `then` may show another message, which overwrites `asked` while the callback
    // is still running.
    const Callback then = asked->then;
    // Hidden before `then` runs, so that a window opened by it isn't hidden at once.
    Hide();
    if (yes) then();
  }
};
REGISTER_DIALOG(MessageDialog, "common");

}  // namespace

// The whole Question is replaced, so no `yes` of an earlier one is left to turn this into a
// question. It must be filled before the window shows, since Open reads it.
void MessageShow(std::string_view type, Callback then, bool fromCursor) {
  *asked = {.type = std::string(type), .then = std::move(then)};
  DialogWindowShow(NAME, {}, fromCursor);
}

void QuestionShow(std::string_view type, Callback then, std::string_view yes, std::string_view about) {
  *asked = {.type = std::string(type), .yes = std::string(yes), .about = std::string(about), .then = std::move(then)};
  DialogWindowShow(NAME, {}, true);
}

}  // namespace common
