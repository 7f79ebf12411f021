/*
 * Gives the base SwapPuzzle its object names, its mark for a chosen sign and its winning scene.
 * Numbers from 1 to SIGNS become names in Piece() and Area(), and Mark() uses Piece() for both the
 * sign and its light.
 */
#include "game/levels/level2/rm_room/laserdoor_lock.h"

#include "game/levels/common/frames/story_room.h"
#include "game/shared/mod_common/rooms.h"

namespace level2 {

using namespace common_impl;
using engine::Object;

constexpr int SIGNS = 8;
constexpr double CLOSING = .6;

LaserDoorLock::LaserDoorLock()
    : SwapPuzzle({.place = "zz_laserdoor", .name = "laserdoor", .needs = {"use_trihedron", "use_design_2"}},
                 {{1, 7, 8, 2, 5, 6, 4, 3}, {8, 3, 4, 7, 2, 6, 5, 1}},
                 {.choose = "level2/aud_mg_laserdoor_click", .swap = "level2/aud_mg_laserdoor_move"}) {}

std::string LaserDoorLock::Piece(int sign) const { return "spr_laserdoor_mmg_part_" + std::to_string(sign); }
std::string LaserDoorLock::Area(int place) const { return "obj_laserdoor_mmg_part_" + std::to_string(place); }

void LaserDoorLock::Mark(int sign, bool chosen) const {
  Object(Piece(sign)).SetZ(chosen ? 2 : 0);
  Object(Piece(sign) + "_light").SetAlpha(chosen ? 1 : 0);
}

// Who closes the game before the rays are out comes back to the box, which then opens by itself.
static Action ComesBackTo(const std::string& zz) {
  return Do([zz] { LeadToCloseUp("rm_room", zz); });
}

Action LaserDoorLock::Opens() {
  Names lights;
  for (int sign = 1; sign <= SIGNS; ++sign) lights.push_back(Piece(sign) + "_light");
  // The way back is set first and cleared last, so leaving at any step between still leads to the
  // box. CLOSING lets the sub-room go before the rays do.
  return InTurn({ComesBackTo("zz_laserdoor"), Sound("aud_guidance"), FadeIn(lights), Wait(.6),
                 Sound("level2/aud_mg_laserdoor_win"), Do(common::CloseSubRoom), Wait(CLOSING),
                 PlayInstead({"anm_room_light_blue"}, "anm_room_light_out"), ComesBackTo("")});
}

}  // namespace level2
