// Input locks. While any of them lasts, no press reaches the scene or the widgets. None can be forgotten: each is given
// a time, or lives in the callback that ends what it waits for.
//   Lock(0.5);
//   door.Play("DoAnim", [lock = LockShow()] { ... });
#pragma once

#include <memory>

namespace interface {

// At least so many seconds from now; a longer lock that runs already stays as it is.
void Lock(double seconds);

// As long as any copy of any answer lives. A callback takes its copy with it, be it told or dropped.
using FullLock = std::shared_ptr<const void>;
[[nodiscard]] FullLock LockShow();

// Whether any of them lasts.
bool IsLocked();

}  // namespace interface
