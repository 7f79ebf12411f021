/*
 * Gives the dialogs their buttons, ticks and sliders, found by object names that are built from
 * the control's name. The Bind functions attach hover and press handlers once, while the Set
 * functions only change what is shown and call no handler. A slider works in values from 0 to 1: a
 * press on the bar starts a drag of the knob, and both report through the same callback.
 */
#include "game/shared/mod_common/dialogs/controls.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <vector>

#include "engine/cursor.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/dialogs/dialog.h"

namespace common {

using namespace engine;

namespace {

constexpr Color REST{0.8588, 0.8588, 0.8588}, HIGHLIGHT{0.85, 0.98, 1};

void Tint(const std::vector<std::string>& labels, Color color) {
  for (const std::string& label : labels) Object(label).SetColor(color);
}

// Ticks and knobs light up together with what is written beside them.
void BindHover(const std::string& control, const std::string& focus, const std::vector<std::string>& labels) {
  // The labels start in the resting colour, the same that they get back when the pointer leaves.
  Tint(labels, REST);
  Object(control).OnEnter([=] {
    engine::ShowCursor(common::CURSOR_HAND);
    common::PlayAudio(common::sfx, "aud_guidance");
    interface::HoverFade(focus, true);
    Tint(labels, HIGHLIGHT);
  });
  Object(control).OnLeave([=] {
    engine::ShowCursor(common::CURSOR_DEFAULT);
    interface::HoverFade(focus, false);
    Tint(labels, REST);
  });
}

// The click sounds before the action, whatever the action does.
void BindPress(const std::string& control, const Callback& press) {
  Object(control).OnPress([press] {
    button_click_sound();
    press();
  });
}

std::string BarOf(const std::string& slider) { return "dialog_" + slider + "_scroll"; }
std::string KnobOf(const std::string& slider) { return BarOf(slider) + "_slider"; }
// The way the knob can go, in the same units as its x: 0 at the start of the bar, the bar's width
// at its end.
double Travel(const Object& bar) { return bar.Number("width"); }

}  // namespace

void BindButton(const std::string& name, const Callback& press) {
  interface::HoverButton(name);
  BindPress(name, press);
}

// A disabled button takes no input and is drawn in half grey.
void ButtonEnable(const std::string& name, bool on) { Object(name).SetInput(on).SetColor(Color::Grey(on ? 1 : 0.5)); }

// For "common" these are "dialog_common_button_left" and its two neighbours, so a dialog must name
// its buttons in this way.
void ButtonsSet(const std::string& dialog, Buttons shown) {
  const std::string button = "dialog_" + dialog + "_button_";
  Object(button + "left").SetOn(shown.left);
  Object(button + "center").SetOn(shown.center);
  Object(button + "right").SetOn(shown.right);
}

// Pressing doesn't change the tick itself; `press` has to call CheckSet.
void BindCheck(const std::string& name, const Callback& press) {
  const std::string box = "dialog_" + name + "_check";
  BindHover(box, "spr_" + box + "_focus", {"txt_dialog_" + name});
  BindPress(box, press);
}

void CheckSet(const std::string& name, bool lit) { Object("spr_dialog_" + name + "_check_light").SetVisible(lit); }

// `moved` gets the value at the press and at each step of the drag. `released` is told whether the
// knob was dragged, so a mere press on the bar gives false.
void BindSlider(const std::string& name, const BasicCallback<double>& moved, const BasicCallback<bool>& released) {
  const Object bar(BarOf(name)), knob(KnobOf(name));
  BindHover(bar.Name(), "spr_" + knob.Name() + "_focus", {"txt_dialog_" + name + "_header", "txt_dialog_" + name});

  struct Hold {
    double grip = 0;  // where on the knob the pointer is
    bool moved = false;
  };
  // Shared, because the handlers outlive this call and must see the same grip and flag.
  const auto hold = std::make_shared<Hold>();
  const auto follow = [=] {
    // With the bar at 100, a width of 200, a grip of 5 and the pointer at 205, this is (205 - 100
    // - 5) / 200 = 0.5. Beyond the ends it stays at 0 or 1.
    const double value = std::clamp((Pointer().x - bar.FieldPosition().x - hold->grip) / Travel(bar), 0., 1.);
    SliderSet(name, value);
    moved(value);
  };
  bar.OnPress([=] {
    // A press on the knob keeps its distance to the pointer, so the knob doesn't jump; a press
    // elsewhere on the bar brings the knob to the pointer. The new Hold also clears `moved`.
    const double aside = Pointer().x - knob.FieldPosition().x;
    *hold = {.grip = std::abs(aside) < knob.HitArea().w / 2 ? aside : 0};
    follow();
    // Drag::Report leaves the moving to `follow`, which keeps the knob on the bar.
    knob.SetDrag(Drag::Report).StartDrag();
  });
  knob.OnDrag([=] {
    hold->moved = true;
    follow();
  });
  knob.OnDrop([=] {
    knob.SetDrag(Drag::None);  // the bar takes the next press
    released(hold->moved);
  });
}

// The reverse of the reckoning in BindSlider: 0.5 on a bar 200 wide puts the knob at 100. The
// value isn't clamped here.
void SliderSet(const std::string& name, double value) { Object(KnobOf(name)).SetX(value * Travel(BarOf(name))); }

}  // namespace common
