/*
 * Queues notices and shows them one at a time on a sign that slides along X from -128 to 128. Show
 * only appends to the queue while the sign is visible; otherwise it starts the slide at once. The
 * four seconds of reading time begin when the slide in has ended, and then Hide runs. The end of
 * each Hide takes the next notice, so the queue empties itself.
 */
#include "game/interface/int_panel_notification/int_panel_notification.h"

#include <deque>

#include "engine/bus.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"

namespace interface {

using namespace engine;

namespace {

constexpr double DELAY_TIME = 4, SHOW_TIME = 0.6, SHOW_POSITION = 128, HIDE_POSITION = -128;
constexpr const char *SIGN = "int_panel_notification_impl_root", *STORAGE = "int_panel_notification_storage_impl";

// It takes presses only while it stands still.
class IntPanelNotification : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_PanelNotification;

  void Init() override {
    for (const std::string type : {"achievement", "coin"}) {
      const Object button("btn_int_panel_notification_" + type + "_goto");
      HoverButton(button, false);
      button.OnPress([this, type] {
        Hide();
        Send(Event_PanelNotification_Click{type});
      });
    }
  }

  void Show(const Notification& notification) {
    waiting_.push_back(notification);
    if (!Root().Visible()) ShowNext();
  }

  void Hide() {
    // Presses, the timer and callers from outside all end up here. A sign without input is moving
    // or gone, so a second Hide can't start another slide or take a notice too early.
    if (!Root().Input()) return;
    Timer().StopTimer();
    Slide().Hide([this] {
      // The old body has to be back in storage before ShowNext attaches another, or both would lie
      // on the sign.
      for (const Object& body : Object(SIGN).Children()) body.Attach(STORAGE);
      if (!waiting_.empty()) ShowNext();
    });
  }

 private:
  void ShowNext() {
    // A copy, because pop_front destroys the element.
    const Notification next = waiting_.front();
    waiting_.pop_front();
    Object("obj_int_panel_notification_" + next.type).Attach(SIGN);
    Object("txt_int_panel_notification_" + next.type).SetText(next.text, next.params);
    Slide().Show([this] { Timer().StartTimer(DELAY_TIME, [this] { Hide(); }); });
  }

  Object Timer() const { return "tmr_int_panel_notification"; }
  Panel Slide() const {
    return {.body = Root(),
            .moved = SIGN,
            .property = Prop::X,
            .closed = HIDE_POSITION,
            .open = SHOW_POSITION,
            .seconds = SHOW_TIME};
  }

  std::deque<Notification> waiting_;
};
REGISTER_WIDGET(IntPanelNotification);

}  // namespace

void PanelNotificationShow(const Notification& notification) { Tell(&IntPanelNotification::Show, notification); }
void PanelNotificationHide() { Tell(&IntPanelNotification::Hide); }

}  // namespace interface
