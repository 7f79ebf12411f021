// Code to run later. A Callback remembers the module whose code made it: it runs in that module's name, and it does
// nothing once that module is unloaded. Pass a lambda wherever a Callback is asked for.
#pragma once

#include <functional>
#include <memory>
#include <utility>

namespace engine {

// One loaded module, as far as ownership goes. Empty: the engine itself or the level as a whole.
struct OwnerToken {
  bool loaded = true;
};
using Owner = std::shared_ptr<OwnerToken>;

// The module whose code is running now.
const Owner& CurrentOwner();

// While it lives, what is made belongs to `owner`. Code that acts for the whole level on a module's call, such as a
// room switch, begins with RunAs(nullptr): its steps then outlive the caller.
class RunAs {
 public:
  explicit RunAs(Owner owner);
  ~RunAs();
  RunAs(const RunAs&) = delete;
  RunAs& operator=(const RunAs&) = delete;

 private:
  Owner before_;
};

template <class... Args>
class BasicCallback {
 public:
  BasicCallback() = default;
  BasicCallback(std::nullptr_t) {}
  template <class F>
  requires std::is_invocable_v<F&, Args...> &&
      (!std::is_same_v<std::remove_cvref_t<F>, BasicCallback>)BasicCallback(F code)
      : code_(std::move(code)), owner_(CurrentOwner()) {}

  explicit operator bool() const { return code_ && (!owner_ || owner_->loaded); }

  void operator()(Args... args) const {
    if (!*this) return;
    const auto code = code_;  // the code may replace or delete the object that holds this callback
    RunAs as(owner_);
    code(args...);
  }

 private:
  std::function<void(Args...)> code_;
  Owner owner_;
};

using Callback = BasicCallback<>;

}  // namespace engine
