/*
 * Hide notes each visible widget with its input flag before fading it out. Restore empties that
 * list as it brings them back, so calling it twice does no harm.
 */
#include "game/interface/common/hud_guard.h"

#include <utility>

#include "game/shared/interface/motion.h"

namespace interface {

constexpr double FADE = 0.3;

void HudGuard::Hide(std::span<const WidgetId> widgets) {
  for (const WidgetId& id : widgets) {
    const engine::Object widget(id.Name());
    if (!widget.Visible()) continue;
    hidden_.push_back({widget, widget.Input()});
    widget.SetInput(false);
    FadeVisible(widget, false, FADE);
  }
}

void HudGuard::Restore() {
  for (const auto& [widget, input] : std::exchange(hidden_, {})) {
    widget.SetInput(input);
    FadeVisible(widget, true, FADE);
  }
}

}  // namespace interface
