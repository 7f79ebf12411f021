/*
 * Runs a wait on two timers: "reload" ends it, and "reload_anim" starts itself again and again to
 * move the progress animation along. Reload begins or cancels a wait, Finish plays the closing
 * animation, and the end of that animation clears charging_, which decides what Press is told. The
 * changes between ready, waiting and finishing go through SetLook, which shows the objects of one
 * look and hides the others.
 */
#include "game/interface/common/recharge_button.h"

#include <algorithm>
#include <cmath>

#include "engine/bus.h"
#include "engine/platform.h"
#include "engine/settings.h"
#include "game/interface/int_dialog/int_dialog.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/mode.h"

namespace interface {

using namespace engine;
using common::GameMode;

namespace {

constexpr int RELOAD_ANIM_FRAME_COUNT = 3598;
constexpr double TICK = 0.03;
constexpr int KEY_H = 72, KEY_S = 83;

void Put(const Object& object, bool on) { object.SetActive(on).SetVisible(on); }

}  // namespace

void RechargeButton::Init() {
  const auto press = [this] { Press(!charging_); };
  const Object button = Part("obj", "button"), back = Part("spr", "button_back");
  HoverButton(button, false);
  button.OnPress(press);
  // Stays when the button is dark, so that a press still tells why.
  back.OnPress(press);
  Hover(back);

  Subscribe<common::GameModeChanged>([this](const auto&) {
    SetHardcore(!common::HelpOn(kind_.allowed));
    // What is carried over is the share, not the seconds: with 30 of 60 seconds left, a mode whose
    // whole wait is 30 goes on with 15. In Hardcore the wait just runs on at its old length.
    if (charging_ && common::GetGameMode() != GameMode::Hardcore) Reload(GetTime());
  });
  Subscribe<CheatKey>([this](const CheatKey& typed) {
    if (typed.key == (kind_.name == "hint" ? KEY_H : KEY_S)) Reload(0);
  });
  SetLook(Look::Ready);
}

void RechargeButton::Show() { Body().Show(); }
void RechargeButton::Hide() { Body().Hide(); }

void RechargeButton::Reload(double share) {
  const RunAs itself(GetOwner());
  full_ = FullTime();
  // Less than one whole second counts as no wait: a share of 0.01 of 60 seconds is 0.6, which
  // becomes 0 and makes the button ready.
  const double seconds = std::floor(std::clamp(share, 0., 1.) * full_);  // a damaged save would let it wait for ever
  charging_ = seconds > 0;
  // The end of this animation clears charging_, so one left over from the last wait must not run
  // on into the new one.
  Part("anm", "loader").Stop();
  SetLook(charging_ ? Look::Waiting : Look::Ready);
  if (!charging_) {
    Part("tmr", "reload").StopTimer();
    Part("tmr", "reload_anim").StopTimer();
    return;
  }
  Part("tmr", "reload").StartTimer(seconds, [this] { Finish(); });
  // Only after "reload" has started, since Tick works out its frame from what that timer has left.
  Tick();
}

void RechargeButton::Spend() {
  const RunAs itself(GetOwner());
  Reload(1);
  // Must follow Reload, whose SetLook hides this very animation.
  const Object close = Part("anm", "close");
  Put(close, true);
  close.Play("DoAnim", [close] { Put(close, false); });
}

// While charging_ is set, full_ is at least 1, because Reload got a whole second out of it; so
// this never divides by 0.
double RechargeButton::GetTime() const { return charging_ ? Part("tmr", "reload").TimerSeconds() / full_ : 0; }

// Seconds of a whole wait. Casual players wait half as long, others may have chosen a time of their own.
double RechargeButton::FullTime() const {
  const GameMode mode = common::GetGameMode();
  if (mode == GameMode::Custom && common::HelpOn(kind_.allowed)) return common::Saved().gamemode_custom.*kind_.seconds;
  const bool helped = mode == GameMode::Casual || mode == GameMode::Advanced;
  // Casual and Advanced read the same value, but only Casual halves it: 60 means 30 seconds in
  // Casual and 60 in Advanced. Custom comes here only when its help is switched off, and then
  // reads "adv".
  const double seconds = Config(helped ? "casual" : "adv", kind_.name, 60);
  return mode == GameMode::Casual ? seconds / 2 : seconds;
}

void RechargeButton::Tick() {
  const double run = 1 - GetTime();
  // With a quarter of the wait left, run is 0.75 and the frame is 2698.
  Part("anm", kind_.progress).SetFrame(static_cast<int>(run * RELOAD_ANIM_FRAME_COUNT));
  Part("tmr", "reload_anim").StartTimer(TICK, [this] { Tick(); });
}

// The button counts as ready when its last animation has shown that it is.
void RechargeButton::Finish() {
  Part("tmr", "reload_anim").StopTimer();
  const bool heard = Body().body.Visible() && common::HelpOn(kind_.allowed) && !Object("int_dialog_video").Visible();
  if (heard) common::PlayAudio(common::sfx, "aud_hinton");
  SetLook(Look::Finishing);
  Part("anm", "loader").Play("DoAnim", [this] {
    charging_ = false;
    SetLook(Look::Ready);
  });
}

void RechargeButton::SetLook(Look look) {
  const bool ready = look == Look::Ready;
  Put(Part("obj", "static"), ready);
  Put(Part("anm", "static"), ready);
  Put(Part("obj", "reload"), !ready);
  Put(Part("anm", kind_.progress), look == Look::Waiting);
  Put(Part("anm", "loader"), look == Look::Finishing);
  Put(Part("anm", "close"), false);
  // The excuse is no longer true once the button is ready.
  if (ready) DialogHide(kind_.excuse);
}

void RechargeButton::SetHardcore(bool on) {
  Put(Part("obj", "hardcore"), on);
  Part("obj", "active").SetVisible(!on);
  Part("obj", "button").SetVisible(!on).SetInput(!on);
}

// Part("tmr", "reload") is "tmr_int_button_hint_reload".
Object RechargeButton::Part(const std::string& prefix, const std::string& name) const {
  return prefix + "_" + Name() + "_" + name;
}

Panel RechargeButton::Body() const { return {.body = Part("obj", "impl"), .easeIn = SlowBoth, .easeOut = SlowBoth}; }

}  // namespace interface
