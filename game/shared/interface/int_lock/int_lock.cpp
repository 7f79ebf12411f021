#include "game/shared/interface/int_lock/int_lock.h"

#include <algorithm>
#include <string>

#include "game/shared/interface/widget.h"

namespace interface {

using namespace engine;

namespace {

// Each lock is a clear sheet over the whole field that takes every press while its input is on.
class IntLock : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Lock;
};
REGISTER_WIDGET(IntLock);

}  // namespace

void Lock(double seconds) {
  const Object sheet("obj_int_lock_timer"), timer("tmr_interface_lock");
  const RunAs everyone(nullptr);  // the lock goes even if the module that asked for it is gone
  if (timer.TimerSeconds() < seconds) timer.StartTimer(seconds, [sheet] { sheet.SetInput(false); });
  sheet.SetInput(true);
}

void LockShow() { Object("obj_int_lock").SetInput(true); }
void LockHide() { Object("obj_int_lock").SetInput(false); }

void CustomLockShow(std::string_view name) {
  const std::string suffix = "_" + std::string(name);
  const Object existing("obj_int_lock" + suffix);
  (existing ? existing : Object("obj_int_lock").Clone(suffix)).SetInput(true);
}

void CustomLockHide(std::string_view name) { Object("obj_int_lock_" + std::string(name)).SetInput(false); }

bool IsLocked() { return std::ranges::any_of(Object("int_lock").Children(), &Object::TakesInput); }

}  // namespace interface
