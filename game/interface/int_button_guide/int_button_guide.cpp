#include "engine/bus.h"
#include "engine/platform.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"

namespace interface {

using namespace engine;

namespace {

// Opens the strategy guide.
class IntButtonGuide : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_BtnGuide;
  void Init() override {
    const Object button("obj_int_button_guide");
    HoverButton(button);
    button.OnPress([] { platform::Name() == "ios" ? LaunchGuide() : Send(Event_ButtonGuide_Click{}); });
  }
  // A level without the guide has no use for its button.
  void Load() override { Object("obj_int_button_guide").SetOn(FindModule("int_strategy_guide")); }

 private:
  // There the guide is an application of its own.
  static void LaunchGuide() {
    platform::Service("usage_event", "206");
    platform::Service("launch_application", "guide");
    platform::Service("usage_event", "201");
  }
};
REGISTER_WIDGET(IntButtonGuide);

}  // namespace
}  // namespace interface
