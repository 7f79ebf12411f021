/*
 * Fades a line of text in and out, one text at a time. The free functions hand their requests to
 * the widget, whose shown_ flag says whether a text is up and whose timer says how long the player
 * has had to read it. Closing comes from a press, from leaving a place, from an opening window or
 * from BBTHide, and ends in Hide.
 */
#include "game/interface/int_blackbartext/int_blackbartext.h"

#include "engine/bus.h"
#include "engine/platform.h"
#include "game/shared/interface/int_window/int_window.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/rooms.h"

namespace interface {

using namespace engine;

namespace {

constexpr double FADE = 0.3, READING = 1.5;

class IntBlackBarText : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_BlackBarText;

  void Init() override {
    Subscribe<common::PlaceLeft>([this](const common::PlaceLeft& left) {
      if (!left.byItself) Hide();
    });
    Subscribe<WindowOpens>([this](const auto&) { Hide(); });  // it would lie over the window's buttons
    // Who has read it and goes on needn't press it away. It takes no press from what it covers.
    Subscribe<PointerPress>([this](const PointerPress&) {
      const double left = Object("tmr_int_blackbartext").TimerSeconds();
      // A timer still at its full 1.5 seconds was started in this same moment, so the press that
      // asked for the text doesn't close it.
      const bool justAsked = left == READING,
                 on = Object("obj_int_blackbartext_transpanent").HitArea().Contains(Pointer());
      // After 1.5 seconds a press anywhere closes the text; before that it must hit the bar.
      if (left == 0 || (on && !justAsked)) Hide();
    });
  }

  // A text that is shown makes way first.
  void Show(const std::string& text) {
    Object("tmr_int_blackbartext").StartTimer(READING);
    if (!shown_) return FadeIn(text);
    FadeOut([this, text] { FadeIn(text); });
  }

  void Hide() {
    // Clears the flag first, so a second call doesn't start the fade again.
    if (!std::exchange(shown_, false)) return;
    FadeOut({});
  }

 private:
  void FadeIn(const std::string& text) {
    shown_ = true;
    Object("txt_int_blackbartext").SetText(text);
    Object("obj_int_blackbartext_impl").SetAlpha(0).AnimateTo(Prop::Alpha, 1, FADE, SlowBoth);
  }

  void FadeOut(Callback end) {
    Object("obj_int_blackbartext_impl").AnimateTo(Prop::Alpha, 0, FADE, SlowBoth, std::move(end));
  }

  bool shown_ = false;
};
REGISTER_WIDGET(IntBlackBarText);

}  // namespace

void BBTShow(std::string_view text) { Tell(&IntBlackBarText::Show, std::string(text)); }

void BBTHide() { Tell(&IntBlackBarText::Hide); }

bool BBTIsShown() { return Object("obj_int_blackbartext_impl").Alpha() > 0; }

}  // namespace interface
