/*
 * Sets up the safe's four-digit code and its enlarged view. Entered() crops the keypad and doubles
 * its size, Left() undoes both, and Opens() plays the win sound and waits half a second before the
 * door changes.
 */
#include "game/levels/level1/rm_office/safe_lock.h"

namespace level1 {

using namespace common_impl;
using engine::Object;

constexpr engine::Rect WINDOW{-224, -222, 454, 443}, WHOLE{-2000, -2000, 4000, 4000};

SafeLock::SafeLock()
    : CodePuzzle({.place = "zz_safe", .name = "safe", .needs = {"use_ultravioletlamp"}},
                 {{5, 6, 8, 4}, 10, CodeBoard::Judged::WhenComplete},
                 {.click = "level1/aud_mg_safe_click", .wrong = "level1/aud_mg_safe_wrong"}) {}

// A button is seen only while it is lit.
std::string SafeLock::Button(int button) const { return Light(button); }
std::string SafeLock::Light(int button) const { return "spr_safe_mmg_button_" + std::to_string(button); }

void SafeLock::Entered(bool /*first*/) {
  Enable({"spr_safe_door_close"});
  Object("obj_safe_root_crop").SetCrop(WINDOW);
  Object("obj_safe_root_scale").SetScale(2).SetPicture("assets/levels/level1/rm_office/zz_safe/back");
}

// Has to reset the crop, the scale and the picture that Entered() sets, or the enlarged view would
// outlast the puzzle.
void SafeLock::Left() {
  Object("obj_safe_root_crop").SetCrop(WHOLE);
  Object("obj_safe_root_scale").SetScale(1).SetPicture("");
}

Action SafeLock::Opens() {
  return InTurn({Sound("level1/aud_mg_safe_win"), Wait(.5), Change({"spr_safe_door_close"}, {"spr_safe_door_open"})});
}

}  // namespace level1
