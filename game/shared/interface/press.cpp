#include "game/shared/interface/press.h"

#include <cmath>
#include <optional>
#include <utility>

#include "engine/engine.h"
#include "engine/module.h"
#include "game/shared/interface/int_lock/int_lock.h"

namespace interface {

using namespace engine;

namespace {

struct Next {
  bool opens = false;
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
  PointerDown();
  PointerUp();
}

void KeepNext(Moving what) {
  *next = {.opens = what == Moving::Opens};
  for (const Object sheet : {"obj_int_lock", "obj_int_lock_timer"}) {
    sheet.OnPress([first = Pointer()] {
      if (!IsNear(Pointer(), first)) next->press = Pointer();
    });
  }
}

void LeaveNext(Callback leave) {
  if (next->opens) next->leave = std::move(leave);
}

void ForgiveBack() {
  constexpr double MOMENT = 1.1;  // half a second of it is seen to close
  ++*forgiving;
  After(MOMENT, [] { --*forgiving; });
}
bool IsBackForgiven() { return *forgiving > 0; }

void DoNext() {
  After(0, [] {
    const Next wanted = std::exchange(*next, {});
    if (IsLocked()) return;
    if (wanted.leave) return wanted.leave();
    if (wanted.press && IsNear(*wanted.press, Pointer())) PressAgain();
  });
}

}  // namespace interface
