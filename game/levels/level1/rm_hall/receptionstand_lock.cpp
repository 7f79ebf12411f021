/*
 * Describes the lock to CodePuzzle: nine buttons, the order in which they must be pressed, the
 * names of buttons and lights, and what plays at the end.
 */
#include "game/levels/level1/rm_hall/receptionstand_lock.h"

namespace level1 {

using namespace common_impl;

// Button 4 comes first and button 3 last. The events in .needs are finished by Hall::StandDoor().
ReceptionStandLock::ReceptionStandLock()
    : CodePuzzle({.place = "zz_receptionstand",
                  .name = "stand",
                  .needs = {"use_cabinetpart_1", "use_cabinetpart_2", "use_design"}},
                 {{4, 7, 1, 5, 2, 8, 6, 9, 3}, 9, CodeBoard::Judged::AtOnce},
                 {.click = "level1/aud_mg_receptionstand_click", .wrong = "level1/aud_mg_receptionstand_wrong"}) {}

std::string ReceptionStandLock::Button(int button) const {
  return "obj_recerptionstand_mmg_clk_" + std::to_string(button);
}
std::string ReceptionStandLock::Light(int button) const { return "spr_receptionstand_light_" + std::to_string(button); }

// The lock and the board fade before the door's animation starts, so they don't hang in front of
// it.
Action ReceptionStandLock::Opens() {
  return InTurn({FadeOut({"spr_receptionstand_mmg_lock_3"}), FadeOut({"obj_receptionstand_mmg"}),
                 Sound("level1/aud_mg_receptionstand_win"), Play("anm_receptionstand_open_1")});
}

}  // namespace level1
