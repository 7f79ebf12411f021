/*
 * Lets the targets of a search hint glow for three seconds by copying one drawn animation for
 * each. A copy is named after its target, so a second hint on the same target finds it and starts
 * it again instead of adding another. Leaving the place or closing the item clears the copies
 * early.
 */
#include "game/interface/int_effects/int_effects.h"

#include "engine/bus.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/rooms.h"

namespace interface {

using namespace engine;

namespace {

constexpr double GLOW_TIME = 3;
constexpr const char *GLOWS = "obj_int_effects_impl", *GLOW = "anm_int_effects_ho_hint";

void DeleteGlows() {
  for (const Object glow : Object(GLOWS).Children()) {
    // The underscore spares the drawn original, whose name is the same without it and which later
    // hints still copy.
    if (glow.Name().starts_with(std::string(GLOW) + "_")) glow.Delete();
  }
}

class IntEffects : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Effects;
  void Init() override {
    Subscribe<common::PlaceLeft>([](const auto&) { DeleteGlows(); });
    Subscribe<ItemClosed>([](const auto&) { DeleteGlows(); });
  }
};
REGISTER_WIDGET(IntEffects);

// On the target, for as long as nobody asks for it again. An item of a panel carries it along.
void Glow(const Object& target) {
  const std::string name = std::string(GLOW) + "_" + target.Name();
  Object glow(name);
  if (!glow) {
    glow = Object(GLOW).Clone("_" + target.Name(), GLOWS);
    glow.SetPosition(target.FieldMiddle()).SetVisible(true);
    if (target.Name().starts_with("itm_")) {
      glow.Attach(target);
      // Now that the glow hangs on the item, its position counts from there, so the field position
      // set above is replaced by the middle of the item's own area.
      glow.SetPosition(target.HitArea().Centre());
    }
  }
  glow.Play();
  // Started anew with each hint, so the three seconds count from the latest one.
  glow.StartTimer(GLOW_TIME, [glow] { glow.Delete(); });
}

}  // namespace

void ShowHoHint(const std::vector<Object>& targets) {
  const RunAs level(nullptr);
  for (const Object& target : targets) Glow(target);
}

}  // namespace interface
