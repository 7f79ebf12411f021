/*
 * Keeps what the player wanted while a lock took the input, and does it once the lock is gone.
 * KeepNext arms a single slot, the lock sheets or KeepPress fill it, and DoNext empties it; a
 * later press replaces an earlier one. Apart from that, a counter remembers for a moment that
 * something closed by itself.
 */
#include "game/shared/interface/press.h"

#include <cmath>
#include <optional>
#include <utility>

#include "engine/engine.h"
#include "engine/module.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/mod_interface.h"

namespace interface {

using namespace engine;

namespace {

struct Next {
  bool waits = false, opens = false;
  std::optional<Vec> press = {};
  Callback leave = {};
};
PerLevel<Next> next;
PerLevel<int> forgiving;  // how many things have just closed by themselves

bool IsNear(Vec one, Vec other) {
  constexpr double HAND = 30;  // which is never quite still
  return std::hypot(one.x - other.x, one.y - other.y) < HAND;
}

}  // namespace

void PressAgain() {
  const bool held = PointerIsDown();  // then the player himself lets go
  PointerDown();
  if (!held) PointerUp();
}

bool IsButton(const Object& thing) {
  const std::string& name = thing.Name();
  if (thing.Within("int_deploy_inv")) return name == "spr_int_deploy_inv_close";  // all else may be its place
  return thing.Within(originhub) || name.starts_with("obj_int_frame_subroom_button_") || name.starts_with("grm_");
}

void KeepNext() {
  *next = {.waits = true};
  for (const Object sheet : {"obj_int_lock", "obj_int_lock_timer"}) {
    sheet.OnPress([first = Pointer()] {
      // The second press of a double click falls near the first and is dropped. A shift of 18 and
      // 24 is exactly 30, which no longer counts as near.
      if (!IsNear(Pointer(), first)) next->press = Pointer();
    });
  }
}

bool KeepPress() {
  if (!next->waits || !ObjectAt(Pointer()).Within("int_lock")) return false;
  next->press = Pointer();
  return true;
}

void KeepNextOrLeave() {
  KeepNext();
  // Set after KeepNext, which starts the slot afresh and would clear it.
  next->opens = true;
}

void LeaveNext(Callback leave) {
  if (next->opens) next->leave = std::move(leave);
}

void ForgiveBack() {
  constexpr double MOMENT = 1.1;  // half a second of it is seen to close
  // A count, since these moments can overlap: with closings at 0 and 0.5 seconds, the back key is
  // forgiven until 1.6.
  ++*forgiving;
  After(MOMENT, [] { --*forgiving; });
}
bool IsBackForgiven() { return *forgiving > 0; }

void DoNext() {
  // Put off, because the callback that calls this may itself hold the lock until it is dropped.
  After(0, [] {
    if (IsLocked()) return;
    // Emptied before anything is done, so that what follows can arm the slot again.
    const Next wanted = std::exchange(*next, {});
    if (wanted.leave) return wanted.leave();
    if (wanted.press && IsNear(*wanted.press, Pointer())) PressAgain();
  });
}

}  // namespace interface
