/*
 * Draws the mask's state on the thermometer button: its lines, the on and off texts and the frost.
 * The saved record is read anew at each call and never written here, so callers change it first
 * and then choose how to show it: MaskUpdate sets all at once, while MaskAnimMinus and
 * MaskAnimPlus move. The widget itself only handles the pointer.
 */
#include "game/interface/int_mask/int_mask.h"

#include "engine/bus.h"
#include "game/interface/int_popup/int_popup.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/save.h"

namespace interface {

using namespace engine;

namespace {

constexpr int LINES = 5;
constexpr double FROST = 0.3, SHAKE = 0.3, LIGHT_UP = 1.2;  // the lines come as the flying cloth arrives

const common::Mask& Record() { return common::Saved().Of(common::Story::Std).mask; }
Object Line(int number) { return "spr_int_button_thermometer_line_" + std::to_string(number); }

void SetLines() {
  for (int line = 1; line <= LINES; ++line)
    Line(line).StopAnimation(Prop::Alpha).SetAlpha(line <= Record().index ? 1 : 0);
}

void SetFrost(bool on, double seconds) {
  const double to = on ? 1 : 0;
  for (const Object part : {Object("anm_int_mask_back"), Object("spr_int_mask_light")})
    part.AnimateTo(Prop::Alpha, to, seconds);
}

struct IntMask : Widget {
  static constexpr WidgetId ID = InterfaceWidget_Mask;

  void Init() override {
    const Object button("spr_int_button_thermometer"), light("spr_int_txt_add");
    button.OnPress([] { Send(Event_Thermometer_Click{}); });
    button.OnEnter([=] {
      PopupShow(Record().gamemode_mask ? "str_mask_on" : "str_mask_off");
      common::SetCursor(common::CURSOR_HAND);
      light.SetAlpha(1);
    });
    button.OnLeave([=] {
      PopupHide();
      common::SetCursor(common::CURSOR_DEFAULT);
      light.SetAlpha(0);
    });
  }
};
REGISTER_WIDGET(IntMask);

}  // namespace

void MaskUpdate(bool freezing) {
  const bool on = Record().gamemode_mask;
  Object("txt_int_mask_on").SetAlpha(on ? 1 : 0);
  Object("txt_int_mask_off").SetAlpha(on ? 0 : 1);
  SetLines();
  SetFrost(freezing, 0);
}

// The lines jump to the new index, while the frost fades.
void MaskAnimMinus(bool freezing) {
  SetLines();
  SetFrost(freezing, FROST);
  if (Record().gamemode_mask) MaskShake();
}

void MaskAnimPlus() {
  for (int line = 2; line <= LINES; ++line)
    Line(line).Animate(Prop::Alpha, {{0, Linear, 0}, {LIGHT_UP, Linear, 0}, {LIGHT_UP + FROST, Linear, 1}});
  SetFrost(false, FROST);
  MaskShake();
}

void MaskShake() {
  std::vector<Key> keys;
  // The count of keys so far gives the time: 0, 0.3, 0.6 and so on to 1.5 seconds. It starts and
  // ends at angle 0, so the thermometer comes to rest upright.
  for (const double angle : {0., -.1, .1, -.1, .1, 0.}) keys.push_back({SHAKE * keys.size(), SlowBoth, angle});
  Object("obj_int_thermometer").Animate(Prop::Angle, keys);
}

}  // namespace interface
