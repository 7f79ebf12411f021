/*
 * Counts down in steps of one second, first the given time and then an extra 30 percent. Show
 * picks up what was saved for the scene, and the count starts when the panel is in place. Tick
 * then saves, draws and either starts the next second or calls the end.
 */
#include "game/interface/int_button_timer/int_button_timer.h"

#include <algorithm>
#include <string>

#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_room/mod_room.h"

namespace interface {

using namespace engine;

namespace {

constexpr double EXTRA = 0.3;  // of the time, in the flask

// A gauge empties downwards.
void Fill(const Object& gauge, double share, Vec size) {
  // Moves the top of the window down as the share falls: at height 138 a share of 1 starts at -69,
  // 0.5 at 0 and 0 at 69, the lower edge.
  gauge.SetCrop({-size.x / 2, size.y / 2 - size.y * share, size.x, size.y});
}

class IntButtonTimer : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Button_Timer;

  void Init() override { Timer().Attach("cmn_timers"); }

  void Show(double seconds, const Callback& end) {
    full_ = seconds;
    end_ = end;
    event_ = "win_" + common::GetObjectName(room::GetCurrent());
    const double most = full_ * (1 + EXTRA), saved = common::Event(event_).own.Get("timer", most);
    // For 60 seconds the most is 78. A saved 0, or a value above 78, starts again at 78.
    left_ = saved > 0 && saved <= most ? saved : most;  // who was too slow may try again
    Draw();
    Body().Show([this] { Run(); });
  }

  void Hide() {
    Timer().StopTimer();
    Body().Hide();
  }

 private:
  Panel Body() const { return {.body = "obj_int_button_timer", .seconds = 0.5}; }
  Object Timer() const { return "tmr_int_button_timer"; }

  void Run() {
    if (left_ > 0) Timer().StartTimer(1, [this] { Tick(); });
  }

  void Tick() {
    left_ = std::max(left_ - 1, 0.);
    // Saved before the end runs, so a scene whose time is over holds 0 and starts afresh next
    // time.
    common::Event(event_).own.Set("timer", left_);
    Draw();
    left_ > 0 ? Run() : end_();
  }

  void Draw() const {
    // The seconds given must be above 0, as both shares divide by them. With 60 given and 78 left,
    // both gauges are full; with 9 left, the time is 0 and the flask is half full.
    const double extra = full_ * EXTRA, time = std::max(left_ - extra, 0.);
    Fill("spr_int_button_timer_time", time / full_, {40, 138});
    Fill("spr_int_button_timer_time_2", std::min(left_ / extra, 1.), {26, 64});
    // The digits count the main time down and then start again with the extra, from 18 in that
    // example.
    const int seconds = static_cast<int>(time > 0 ? time : left_);
    Object("txt_int_button_timer_hours").SetText(std::to_string(seconds / 3600));
    Object("txt_int_button_timer_minuts").SetText(std::to_string(seconds / 60 % 60));
    Object("txt_int_button_timer_seconds").SetText(std::to_string(seconds % 60));
  }

  double full_ = 0, left_ = 0;
  Callback end_;
  std::string event_;
};
REGISTER_WIDGET(IntButtonTimer);

}  // namespace

void ButtonTimerShow(double seconds, Callback end) { Bring(&IntButtonTimer::Show, seconds, end); }
void ButtonTimerHide() { Tell(&IntButtonTimer::Hide); }

}  // namespace interface
