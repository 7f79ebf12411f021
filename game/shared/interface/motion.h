// Movements that widgets share: panels that come and go, buttons that light up, things that grow out of a point. They
// start from where the object is, so that a change of mind never jumps.
#pragma once

#include <string_view>

#include "engine/object.h"

namespace interface {

inline constexpr double MOUSE_OVER_ANIM_TIME = 0.3;

// A panel that fades or slides in and out, and takes input only while it stands open:
//   Panel panel{.body = "obj_int_map_impl"};
//   Panel panel{.body = "obj_int_taskpanel_impl", .property = engine::Prop::Y, .closed = 777, .open = 685, .seconds =
//   0.6};
struct Panel {
  engine::Object body;        // switched on and off as a whole
  engine::Object moved = {};  // what moves, when it isn't the body
  engine::Prop property = engine::Prop::Alpha;
  double closed = 0, open = 1;
  double seconds = 0.3;
  int easeIn = engine::SlowEnd, easeOut = engine::SlowStart;

  void Show(engine::Callback end = {}) const;
  void Hide(engine::Callback end = {}) const;
};

// Fades an object in, or out and then hides it.
void FadeVisible(const engine::Object& object, bool visible, double seconds = 0.6, engine::Callback end = {});

// Grows an object from nothing to its size, or back; it is clear while it is small. Where it goes meanwhile is the
// caller's.
void PopOpen(const engine::Object& object, double seconds, int ease = engine::Linear, engine::Callback end = {});
void PopClose(const engine::Object& object, double seconds, int ease = engine::Linear, engine::Callback end = {});

// A highlight under the pointer. Half of the way takes half of the time.
void HoverFade(const engine::Object& focus, bool in, double seconds = MOUSE_OVER_ANIM_TIME);

// A button's feedback: the hand cursor, the highlight and the soft sound. The highlight is "spr_" or, with full
// effects, "anm_" + name + "_focus"; `name` is by default the button's name without its kind prefix.
void HoverButton(const engine::Object& button, std::string_view name = {}, bool sound = true);

}  // namespace interface
