#include "game/interface/int_effects/int_effects.h"

#include "game/shared/interface/widget.h"

namespace interface {

using namespace engine;

namespace {

class IntEffects : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Effects;
};
REGISTER_WIDGET(IntEffects);

constexpr double GLOW_TIME = 3;

// On the target, for as long as nobody asks for it again. An item of a panel carries it along.
void Glow(const Object& target) {
  const std::string name = "anm_int_effects_ho_hint_" + target.Name();
  Object glow(name);
  if (!glow) {
    glow = Object("anm_int_effects_ho_hint").Clone("_" + target.Name(), "obj_int_effects_impl");
    glow.SetPosition(target.FieldMiddle()).SetVisible(true);
    if (target.Name().starts_with("itm_")) {
      glow.Attach(target);
      glow.SetPosition(target.HitArea().Centre());
    }
  }
  glow.Play();
  glow.StartTimer(GLOW_TIME, [glow] { glow.Delete(); });
}

}  // namespace

void ShowHoHint(const std::vector<Object>& targets) {
  const RunAs level(nullptr);
  for (const Object& target : targets) Glow(target);
}

}  // namespace interface
