/*
 * Moves panels, pop-ups and highlights by animating one or two properties of scene objects. What
 * has to wait for the end of a movement, such as giving input back or switching an object off, is
 * done in the animation's callback. Panels and highlights can be turned round halfway, since they
 * go on from their present value.
 */
#include "game/shared/interface/motion.h"

#include <string>

#include "engine/cursor.h"
#include "engine/settings.h"
#include "game/shared/mod_common/audio.h"

namespace interface {

using namespace engine;

namespace {

// Buttons are called "btn_x", "obj_x" or, in windows, just "x"; their highlight is "spr_x_focus", "anm_x_focus", of a
// thing in several parts "obj_x_focus" or, of a word, "txt_x_focus".
Object FocusOf(const std::string& button) {
  // "btn_map" is tried as "btn_map" and then as "map". Without an underscore, find gives npos, and
  // npos + 1 is 0, so the whole name is merely tried twice.
  for (const std::string& name : {button, button.substr(button.find('_') + 1)}) {
    const Object moving("anm_" + name + "_focus"), still("spr_" + name + "_focus");
    // The animated highlight also serves with fewer effects when there is no still one.
    if (moving && (GetPerformance() == Performance::FullEffects || !still)) return moving;
    if (still) return still;
    for (const char* kind : {"obj_", "txt_"}) {
      if (const Object other(kind + name + "_focus"); other) return other;
    }
  }
  return {};
}

}  // namespace

// The steps below touch nothing but scene objects, so they outlive the module that asked for them.

void Panel::Show(const Callback& end) const {
  const RunAs level(nullptr);
  const Object moving = moved ? moved : body;
  // A hidden panel starts from its closed value, whatever it was left at.
  const double from = body.Visible() ? moving.Value(property) : closed;
  body.SetOn(true).SetInput(false);
  moving.Animate(property, {{0, easeIn, from}, {seconds, easeIn, open}}, [body = body, end] {
    body.SetInput(true);
    end();
  });
}

void Panel::Hide(const Callback& end) const {
  const RunAs level(nullptr);
  const Object moving = moved ? moved : body;
  // Input goes at once, but the body stays on until it has moved away.
  body.SetInput(false);
  moving.AnimateTo(property, closed, seconds, easeOut, [body = body, end] {
    body.SetOn(false);
    end();
  });
}

void FadeVisible(const Object& object, bool visible, double seconds) {
  const RunAs level(nullptr);
  const double alpha = visible ? 1 : 0;
  if (seconds <= 0) {
    // A fade that still runs is stopped first, or it would go on changing the alpha set here.
    object.StopAnimation(Prop::Alpha).SetAlpha(alpha).SetVisible(visible);
    return;
  }
  object.SetVisible(true);
  object.AnimateTo(Prop::Alpha, alpha, seconds, Linear, [=] { object.SetVisible(visible); });
}

void PopOpen(const Object& object, double seconds, int ease, const Callback& end) {
  // Over 0.3 seconds the object stays clear for 0.15 and then fades in, while the scale grows all
  // the time.
  object.Animate(Prop::Alpha, {{0, SlowEnd, 0}, {seconds / 2, SlowEnd, 0}, {seconds, SlowEnd, 1}});
  object.SetScale(0).AnimateTo(Prop::Scale, 1, seconds, ease, end);
}

void PopClose(const Object& object, double seconds, int ease, const Callback& end) {
  object.AnimateTo(Prop::Alpha, 0, seconds / 2, SlowStart);
  // The end hangs on the scale, which takes twice as long as the fade.
  object.AnimateTo(Prop::Scale, 0, seconds, ease, end);
}

void HoverFade(const Object& focus, bool in, double seconds) {
  const RunAs level(nullptr);
  const double alpha = focus.Alpha();
  const int ease = in ? SlowEnd : SlowStart;
  focus.SetActive(true).SetVisible(true).SetInput(false);
  // At an alpha of 0.25 and 0.3 seconds for the whole way, going in takes 0.225 and going out
  // 0.075.
  focus.AnimateTo(Prop::Alpha, in ? 1.0 : 0.0, seconds * (in ? 1 - alpha : alpha), ease, [focus, in] {
    if (!in) focus.SetActive(false).SetVisible(false);
  });
}

void Hover(const Object& place, const Object& focus, common::Cursor cursor, double seconds) {
  place.OnEnter([=] {
    engine::ShowCursor(cursor);
    HoverFade(focus, true, seconds);
  });
  place.OnLeave([=] {
    engine::ShowCursor(common::CURSOR_DEFAULT);
    HoverFade(focus, false, seconds);
  });
}

void HoverButton(const Object& button, bool sound) {
  button.OnEnter([name = button.Name(), sound] {
    engine::ShowCursor(common::CURSOR_HAND);
    // Looked up anew each time, so the performance setting of the moment decides.
    const Object focus = FocusOf(name);
    if (sound && focus) common::PlayAudio(common::sfx, "aud_guidance");
    HoverFade(focus, true);
  });
  button.OnLeave([name = button.Name()] {
    engine::ShowCursor(common::CURSOR_DEFAULT);
    HoverFade(FocusOf(name), false);
  });
}

}  // namespace interface
