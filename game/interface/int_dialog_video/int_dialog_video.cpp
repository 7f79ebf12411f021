/*
 * Plays story videos over the room, one at a time, with subtitles and a skip button that comes
 * after a delay. Show fades the frame in and starts either the caller's begin or a chain of
 * numbered parts; Hide fades it out, gives the video back and then shows a dialog that was asked
 * for meanwhile. Skip runs the caller's code and closes nothing by itself, so that code has to
 * lead to Hide. shown_ and leaving_ guard this course: a dialog asked for while another plays is
 * dropped, and one asked for during the fade-out waits.
 */
#include "game/interface/int_dialog_video/int_dialog_video.h"

#include <optional>

#include "engine/bus.h"
#include "engine/cursor.h"
#include "engine/platform.h"
#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/names.h"

namespace interface {

using namespace engine;

namespace {

constexpr double SHOW_ANIM_TIME = 0.6, SKIP_SHOW_ANIM_TIME = 0.3, SUBTITLE_SHOW_ANIM_TIME = 0.3;
constexpr double BEHIND_CONTROLS = -1000;

class IntDialogVideo : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_DialogVideo;

  void Init() override {
    const Object skip("obj_int_dialog_video_skip");
    skip.OnPress([this] { Skip(); });
    HoverButton(skip, false);
    // Who knows the place presses there before the button has come. That counts as soon as skipping is offered.
    Subscribe<PointerPress>([this, skip](const PointerPress&) {
      const bool seen = Root().Alpha() == 1;  // or the press was for what the scene now covers
      // The hit area is measured from the button's own place, so that place is taken off the
      // pointer's position first.
      if (seen && skip.HitArea().Contains(Pointer() - skip.FieldPosition())) wanted_ = true;
    });
    Subscribe<Subtitle>([](const Subtitle& subtitle) {
      if (subtitle.show) Object("txt_int_dialog_video_subtitle").SetText(subtitle.text);
      HoverFade("spr_int_dialog_video_subtitle", subtitle.show, SUBTITLE_SHOW_ANIM_TIME);
    });
  }

  // A video keeps the screen until it has faded out.
  void Show(const VideoDialog& dialog) {
    // shown_ stays true during the fade-out, so such a call is kept here and then returns below.
    // If several come, the last one counts.
    if (leaving_) next_ = dialog;
    if (shown_) return;
    shown_ = true;
    wanted_ = false;
    video_ = dialog.video;
    skip_ = dialog.skip;
    platform::Service("stay_awake", "1");
    Root().SetOn(true);
    // Who skipped a scene has left its line there.
    Object("spr_int_dialog_video_subtitle").StopAnimation(Prop::Alpha).SetAlpha(0);
    video_.SetZ(BEHIND_CONTROLS).SetAlpha(1).SetActive(true).SetVisible(true);
    video_.Attach(Root());
    // The handlers are emptied because a video in parts leaves its own on this area, and a press
    // would otherwise run them for the new video.
    Object("obj_int_dialog_video_input").SetInput(dialog.blockInput).OnPress({}).OnEnter({}).OnLeave({});
    Object("txt_int_dialog_video_continue").SetVisible(dialog.parts > 0);
    Object("obj_int_dialog_video_skip").SetInput(false).SetVisible(dialog.skipDelay == 0).SetAlpha(1);
    // The delay of the video before may still be running and would offer the button too early.
    Object("tmr_int_dialog_video_skip").StopTimer();
    Root().SetAlpha(0).AnimateTo(Prop::Alpha, 1, SHOW_ANIM_TIME, SlowBoth,
                                 [this, delay = dialog.skipDelay] { OfferSkip(delay); });
    // A video in parts is started by PlayPart, and begin isn't called for it.
    if (dialog.parts > 0) return PlayPart(1, dialog.parts);
    dialog.begin();
  }

  void Hide() {
    if (!shown_) return;
    leaving_ = true;
    // The code to skip is dropped with the first step of closing, so a late skip can't run it
    // again.
    skip_ = {};
    platform::Service("stay_awake", "0");
    Object("obj_int_dialog_video_skip").SetInput(false);
    Root().AnimateTo(Prop::Alpha, 0, SHOW_ANIM_TIME, SlowBoth, [this] {
      video_.Stop().Detach();
      video_ = {};
      // Both flags have to be cleared before the waiting dialog is shown, or Show would put it
      // back into next_ and return.
      shown_ = leaving_ = false;
      engine::ShowCursor(common::CURSOR_DEFAULT);
      Root().SetOn(false);
      if (const auto next = std::exchange(next_, {})) Show(*next);
    });
  }

  void Skip() {
    // It is taken out before it runs, so it runs once at most, also when it leads to another skip
    // itself.
    const Callback skip = std::exchange(skip_, {});
    skip();
  }

 private:
  void PlayPart(int number, int parts) {
    const std::string& shown = video_.Name();
    // Everything up to and with the last "_p" is kept: "vid_square_tale_p1" gives
    // "vid_square_tale_p", to which each number is added. It works the same from a later part, as
    // video_ is then "vid_square_tale_p2".
    const std::string name = shown.substr(0, shown.rfind("_p") + 2);
    const Object part(name + std::to_string(number));
    Preload(name + std::to_string(number + 1));
    const std::string sound = "aud_" + common::GetObjectName(part.Name());
    const bool last = number == parts;
    // Runs when the part is over or when it is pressed. The last part isn't detached here: it
    // stays in sight until Hide has faded the frame out.
    const auto next = [=, this] {
      common::StopAudio(sound);
      if (last) return Skip();
      part.Stop().Detach();
      PlayPart(number + 1, parts);
      // PlayPart has already put the new part into video_, so after part 1 this calls the event of
      // "vid_square_tale_p2". The first part has none called here.
      common::CallEventHandler(video_.Name());
    };
    video_ = part;
    part.SetZ(BEHIND_CONTROLS).SetAlpha(1).SetActive(true).SetVisible(true).Attach(Root());
    part.Play("DoAnim", next);
    common::PlayAudio(common::sfx, sound);
    // Set anew with each part, so that a press ends the part that plays now and stops its own
    // sound.
    Object("obj_int_dialog_video_input")
        .OnPress(next)
        .OnEnter([] { engine::ShowCursor(common::CURSOR_HAND); })
        .OnLeave([] { engine::ShowCursor(common::CURSOR_DEFAULT); });
  }

  void OfferSkip(double delay) {
    if (delay == 0) return LetSkip();
    const Object button("obj_int_dialog_video_skip");
    // With the usual delay of 3 the button begins to appear 3.6 seconds after Show, 0.6 of it for
    // the fade-in, and takes presses at 3.9.
    Object("tmr_int_dialog_video_skip").StartTimer(delay, [this, button] {
      button.SetVisible(true).SetAlpha(0).AnimateTo(Prop::Alpha, 1, SKIP_SHOW_ANIM_TIME, SlowBoth,
                                                    [this] { LetSkip(); });
    });
  }

  void LetSkip() {
    Object("obj_int_dialog_video_skip").SetInput(true);
    // An early press on the button's place is made good here, at the first moment when skipping is
    // allowed.
    if (wanted_) Skip();
  }

  Object video_;
  Callback skip_;
  bool shown_ = false;  // from Show until it has faded out, also without a video of its own
  bool leaving_ = false;
  bool wanted_ = false;  // to skip
  // What was asked for during a fade-out; it is taken out when that ends.
  std::optional<VideoDialog> next_;
};
REGISTER_WIDGET(IntDialogVideo);

}  // namespace

void DialogVideoShow(const VideoDialog& dialog) {
  BBTHide();
  Tell(&IntDialogVideo::Show, dialog);
}

void DialogVideoSkip() { Tell(&IntDialogVideo::Skip); }
void DialogVideoHide() { Tell(&IntDialogVideo::Hide); }

}  // namespace interface
