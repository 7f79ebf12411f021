// Presses that reach nothing at first. While something is seen to move, the player often reaches for the next thing
// before anything can answer; that isn't lost:
//   KeepNext();
//   lid.Play("DoAnim", [lock = LockShow()] { DoNext(); });
#pragma once

#include "engine/callback.h"
#include "engine/object.h"

namespace interface {

// The press is made again, on what lies under the pointer now.
void PressAgain();

// Whoever presses a button, a cross or a way out with something in hand means that, not a place for what he holds.
bool IsButton(const engine::Object& thing);

// From now on the last press that a lock takes is kept. A double click is no such press.
void KeepNext();
// The same for what opens. It can already be left: LeaveNext does that in place of the press, and nothing at other
// times.
void KeepNextOrLeave();
void LeaveNext(engine::Callback leave);
// The press of somebody with something in hand, which no lock sees: true while it has to wait.
bool KeepPress();
// Something has closed by itself. A back key within a moment was still meant for it, and does nothing else.
void ForgiveBack();
bool IsBackForgiven();
// Does it, if nothing else has begun by then, and the pointer still waits there.
void DoNext();

}  // namespace interface
