#include "game/shared/interface/int_lock/int_lock.h"

#include <algorithm>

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

struct Full {
  Full() { sheet.SetInput(true); }
  ~Full() { sheet.SetInput(false); }
  Full(const Full&) = delete;
  Full& operator=(const Full&) = delete;

  const Object sheet = "obj_int_lock";
};
PerLevel<std::weak_ptr<Full>> full;

}  // namespace

void Lock(double seconds) {
  const Object sheet("obj_int_lock_timer"), timer("tmr_interface_lock");
  const RunAs everyone(nullptr);  // the lock goes even if the module that asked for it is gone
  if (timer.TimerSeconds() < seconds) timer.StartTimer(seconds, [sheet] { sheet.SetInput(false); });
  sheet.SetInput(true);
}

FullLock LockShow() {
  auto raised = full->lock();
  if (!raised) *full = raised = std::make_shared<Full>();
  return raised;
}

bool IsLocked() { return std::ranges::any_of(Object("int_lock").Children(), &Object::TakesInput); }

}  // namespace interface
