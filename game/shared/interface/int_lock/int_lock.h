// Input locks. While any of them is raised, no press reaches the scene or the widgets. They don't know of one another.
// Prefer the timed lock: it can't be forgotten.
#pragma once

#include <string_view>

namespace interface {

// Blocks input for at least so many seconds from now; a longer lock that runs already stays as it is.
void Lock(double seconds);

// The full lock, until LockHide. It doesn't count: one LockHide lifts it.
void LockShow();
void LockHide();

// A lock of that name, for steps that may overlap with others.
void CustomLockShow(std::string_view name);
void CustomLockHide(std::string_view name);

// Whether any of them is raised.
bool IsLocked();

}  // namespace interface
