#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/messages.h"

namespace interface {

namespace {

class IntButtonGuide : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_BtnGuide;
  void Init() override { MessageButton<common::Event_ButtonGuide_Click>("obj_int_button_guide"); }
  // A level without the guide has no use for its button.
  void Load() override { engine::Object("obj_int_button_guide").SetOn(engine::FindModule("int_strategy_guide")); }
};
REGISTER_WIDGET(IntButtonGuide);

}  // namespace
}  // namespace interface
