// What the windows are made of: buttons, tick boxes and sliders, bound to the objects of a window's document by their
// names. Bind them in Init, set them in Open.
#pragma once

#include <string>

#include "engine/object.h"

namespace common {

// Lights up under the pointer, clicks, then does its work.
void BindButton(const std::string& name, const engine::Callback& press);
// Without use for now: dark and deaf.
void ButtonEnable(const std::string& name, bool on);

// The three buttons of a window, "dialog_"+dialog+"_button_left", "_center", "_right", and which of them are there now.
struct Buttons {
  bool left = false, center = false, right = false;
};
void ButtonsSet(const std::string& dialog, Buttons shown);

// A tick box "options_cursor": the area "dialog_"+name+"_check", the light "spr_dialog_"+name+"_check_light", the label
// "txt_dialog_"+name. A press only reports; CheckSet lights it.
void BindCheck(const std::string& name, const engine::Callback& press);
void CheckSet(const std::string& name, bool lit);

// A slider "options_mus": the bar "dialog_"+name+"_scroll", whose data-width is the way of its knob. Its value is 0 at
// the left and 1 at the right. `moved` hears every new value; `released` hears true after a drag, false after a press.
void BindSlider(const std::string& name, const engine::BasicCallback<double>& moved,
                const engine::BasicCallback<bool>& released = {});
void SliderSet(const std::string& name, double value);

}  // namespace common
