// Movements that widgets share: panels that come and go, buttons that light up, things that grow out of a point. They
// start from where the object is, so that a change of mind never jumps.
#pragma once

#include "engine/object.h"
#include "game/shared/mod_common/cursors.h"

namespace interface {

inline constexpr double MOUSE_OVER_ANIM_TIME = 0.3;

// A panel that fades or slides in and out, and takes input only while it stands open:
//   Panel panel{.body = "obj_int_map_impl"};
//   Panel panel{.body = "obj_int_taskpanel", .property = engine::Prop::Y, .closed = 777, .open = 685, .seconds = 0.6};
struct Panel {
  engine::Object body;        // switched on and off as a whole
  engine::Object moved = {};  // what moves, when it isn't the body
  engine::Prop property = engine::Prop::Alpha;
  double closed = 0, open = 1;
  double seconds = 0.3;
  int easeIn = engine::SlowEnd, easeOut = engine::SlowStart;

  void Show(const engine::Callback& end = {}) const;
  void Hide(const engine::Callback& end = {}) const;
};

// Fades an object in, or out and then hides it.
void FadeVisible(const engine::Object& object, bool visible, double seconds = 0.6);

// Grows an object from nothing to its size, or back; it is clear while it is small. Moving it is left to the caller.
void PopOpen(const engine::Object& object, double seconds, int ease = engine::Linear, const engine::Callback& end = {});
void PopClose(const engine::Object& object, double seconds, int ease = engine::Linear,
              const engine::Callback& end = {});

// A highlight under the pointer. Half of the way takes half of the time.
void HoverFade(const engine::Object& focus, bool in, double seconds = MOUSE_OVER_ANIM_TIME);

// A place to press: over it the pointer changes and the highlight comes.
void Hover(const engine::Object& place, const engine::Object& focus = {}, common::Cursor cursor = common::CURSOR_HAND,
           double seconds = MOUSE_OVER_ANIM_TIME);

// A button's feedback: the hand cursor, the highlight and a soft sound. The highlight of "btn_x", "obj_x" or "x" is
// "spr_x_focus", with full effects "anm_x_focus", or "txt_x_focus".
void HoverButton(const engine::Object& button, bool sound = true);

}  // namespace interface
