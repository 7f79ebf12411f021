/*
 * Gives a turning puzzle of three parts its pictures, click areas, sounds and ending, while the
 * base class TurnPuzzle is handed the rules as a table.
 */
#include "game/levels/level3/rm_prisonwing/figure_lock.h"

#include "game/shared/mod_common/events.h"

namespace level3 {

using namespace common_impl;

constexpr int HEAD = 1, SIDES = 3;

// Sides count from 0 in the code and from 1 in the sprite names: part 1, side 0 is
// spr_securitydesk_mmg_part_1_1, the picture that PrisonWing::Soldier shows when the head is put
// on.
static std::string Picture(int part, int side) {
  return "spr_securitydesk_mmg_part_" + std::to_string(part) + "_" + std::to_string(side + 1);
}

FigureLock::FigureLock()
    : TurnPuzzle({.place = "zz_securitydesk",
                  .name = "figure",
                  .needs = {"use_figurinepart_3_1", "use_figurinepart_3_2", "use_figurinepart_3_3"}},
                 {{SIDES, 0, 1}, {SIDES, 1, 2}, {SIDES, 0, 2}}) {}

std::string FigureLock::Area(int part) const { return "obj_securitydesk_mmg_" + std::to_string(part) + "_clk"; }

Action FigureLock::Turn(int part, int from, int to) const {
  return Together(
      {Sound("level3/aud_mg_figurine_prisonwing_click"), FadeOut({Picture(part, from)}), FadeIn({Picture(part, to)})});
}

void FigureLock::Place(int part, int state) const {
  // Any side may be showing, so all are hidden before one is shown.
  for (int side = 0; side < SIDES; ++side) Hide({Picture(part, side)});
  // Until the head has been put on, none of its sides may appear.
  const bool isThere = part != HEAD || common::IsEventDone("use_figurinepart_3_3");
  if (isThere) Show({Picture(part, state)});
}

Action FigureLock::Opens() {
  return Together({Sound("level3/aud_mg_figurine_prisonwing_win"), Play("anm_securitydesk_open_3")});
}

}  // namespace level3
