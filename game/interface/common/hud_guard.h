// Takes widgets away while something else fills the screen, and brings them back as they were: what wasn't there before
// doesn't come.
#pragma once

#include <span>
#include <vector>

#include "game/shared/interface/widget.h"

namespace interface {

class HudGuard {
 public:
  void Hide(std::span<const WidgetId> widgets);
  void Restore();
  bool IsHiding() const { return !hidden_.empty(); }

 private:
  struct Before {
    engine::Object widget;
    bool input;
  };
  std::vector<Before> hidden_;
};

}  // namespace interface
