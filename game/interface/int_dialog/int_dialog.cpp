#include "game/interface/int_dialog/int_dialog.h"

#include <string>

#include "engine/bus.h"
#include "engine/platform.h"
#include "game/shared/interface/frame.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/audio.h"

namespace interface {

using namespace engine;

namespace {

class IntDialog : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Dialog;
  void Init() override {
    for (const char* sheet : {"obj_dialog_transpanent", "obj_int_dialog_edge_sheet"})
      Object(sheet).OnPress([] { DialogHide(); });
    // Any press after the one that brought it sends it away.
    Subscribe<PointerPress>([](const PointerPress&) {
      if (Object("obj_int_dialog_impl").Alpha() == 1) DialogHide();
    });
  }
  bool Back() override {
    const bool shown = DialogIsShown();
    DialogHide();
    return shown;
  }
};
REGISTER_WIDGET(IntDialog);

constexpr const char *MIDDLE = "obj_int_dialog_middle", *EDGE = "obj_int_dialog_edge";
constexpr double READING = 5;  // then it no longer covers the picture
// As wide as its picture; a long text makes it higher.
constexpr FrameRules FRAME{.w = {.fixed = 494}, .h = {.border = 100, .min = 262, .max = 500}};

Panel Box() { return {.body = "obj_int_dialog_impl", .easeOut = SlowEnd}; }

bool Shows(std::string_view text) {
  return DialogIsShown() && Object(MIDDLE).Visible() && Object("txt_int_dialog").Text() == text;
}

void Open(std::string_view sheet) {
  for (const char* each : {MIDDLE, EDGE}) Object(each).SetOn(each == sheet);
  Object("obj_int_dialog_impl").SetAlpha(0);  // another text comes in like the first
  Box().Show();
  common::PlayAudio(common::sfx, "aud_hint_txt_sfx");
}

}  // namespace

void DialogShow(std::string_view text) {
  if (Shows(text)) return;  // a second press on the button has sent it away
  const Object words("txt_int_dialog"), sheet("obj_dialog_transpanent");
  const Rect drawn = words.SetText(text).Drawn();
  const Vec size = FrameGridSet("int_dialog", GetParamsForGrid(FRAME, {drawn.w, drawn.h}));
  sheet.SetHitArea({-size.x / 2, -size.y / 2, size.x, size.y});
  Open(MIDDLE);
  Object("tmr_int_dialog").StartTimer(READING, [said = std::string(text)] { DialogHide(said); });
}

void DialogHide() {
  if (DialogIsShown()) Box().Hide();
}

void DialogHide(std::string_view text) {
  if (Shows(text)) DialogHide();
}

void DialogHelpShow(std::string_view text) {
  Object("txt_int_dialog_edge").SetText(text);
  Open(EDGE);
}

bool DialogIsShown() { return Object("obj_int_dialog_impl").Visible(); }
bool DialogShowsHelp() { return DialogIsShown() && Object(EDGE).Visible(); }

}  // namespace interface
