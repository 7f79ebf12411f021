/*
 * Runs a sliding puzzle on top of PlacePuzzle: a press on a place reads the board, changes it and
 * hands the animation to Moved(), and Opens() supplies the closing show.
 */
#include "game/levels/levelext/rm_base_4/box_lock.h"

namespace levelext {

using namespace common_impl;

BoxLock::BoxLock()
    : PlacePuzzle(
          {.place = "zz_snowpile_4_2",
           .name = "box_4",
           .group = "obj_snowpile_4_mmg",
           .needs = {"use_artssymbol_4_1", "use_artssymbol_4_2"},
           .closes = true},
          {{3, 2, 1, 0, 6, 5}, {1, 2, 3, 0, 5, 6}, {{1, 2}, {2, 3}, {1, 4}, {2, 4}, {3, 4}, {4, 5}, {4, 6}, {5, 6}}}) {}

std::string BoxLock::Piece(int sign) const { return "spr_snowpile_4_element_mmg_" + std::to_string(sign); }
std::string BoxLock::Area(int place) const { return "obj_snowpile_4_mmg_clk_" + std::to_string(place); }

void BoxLock::Bind() {
  PlacePuzzle::Bind();
  for (int place = 1; place <= board.Count(); ++place) {
    OnPress(Area(place), [=, this] {
      const Numbers ways = board.Ways(place);
      // The sign is read before Exchange() empties this place, because MoveTo() still needs it.
      // Five signs on six places leave one free, so front() has no rival: sign 3 on place 1 slides
      // to 4 when 4 is free.
      const int sign = board.On(place);
      if (sign == 0) return;
      if (ways.empty()) return Moved(Nudge(Piece(sign), 4, .3));
      const int free = ways.front();
      board.Exchange(place, free);
      Moved(Together({Sound("levelext/aud_mg_art_move"), MoveTo(sign, free, .3)}));
    });
  }
}

Action BoxLock::Opens() {
  return InTurn({Sound("levelext/aud_mg_art_win"), Wait(.5), FadeOut({"obj_snowpile_4_mmg_clk"})});
}

}  // namespace levelext
