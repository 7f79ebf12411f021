/*
 * Connects presses in the man bag's close-up to the board of a sliding puzzle. Pressing a chip
 * chooses its slot, and pressing a lit slot moves the chip there; both report through Moved. Draw
 * then derives highlights and input from the board alone, so the picture keeps no state of its
 * own.
 */
#include "game/levels/level1/items/manbag_lock.h"

#include <algorithm>

#include "game/levels/common/mod_common_impl/tutorial.h"

namespace level1 {

using namespace common_impl;
using engine::Object;

// The board gets the start, the goal and the tracks. In the start {0, 3, 1, 0, 2} slot 2 holds
// chip 3, slot 3 chip 1 and slot 5 chip 2. The events in .needs are the two that make the bag
// whole.
ManBagLock::ManBagLock()
    : PlacePuzzle({.place = "inv_manbag", .name = "manbag", .needs = {"use_manbagpart_1", "use_manbagpart_2"}},
                  {{0, 3, 1, 0, 2}, {1, 2, 3, 0, 0}, {{1, 2}, {2, 3}, {1, 4}, {3, 4}, {4, 5}}}) {}

std::string ManBagLock::Piece(int chip) const { return "spr_deploy_*_chip_" + std::to_string(chip); }
std::string ManBagLock::Area(int slot) const { return "obj_deploy_*_" + std::to_string(slot); }

void ManBagLock::Bind() {
  PlacePuzzle::Bind();
  for (int chip = 1; chip <= CHIPS; ++chip) {
    OnPress(Piece(chip), [=, this] {
      // The board remembers the chosen slot, not the chip, so the chip's present place is looked
      // up at each press.
      board.Choose(board.PlaceOf(chip));
      Moved(Sound("level1/aud_mg_manbag_click"));
    });
  }
  for (int slot = 1; slot <= board.Count(); ++slot) {
    OnPress(Area(slot), [=, this] {
      if (std::ranges::count(board.Ways(board.Chosen()), slot) == 0) return;
      // The exchange comes first: board.On(slot) then names the chip that has just arrived, and
      // this is the piece to be moved.
      board.Exchange(board.Chosen(), slot);
      Moved(Together({Sound("level1/aud_mg_manbag_move"), MoveTo(board.On(slot), slot, .5)}));
    });
  }
  // A place that is too far away. One that a moving chip is about to open gets the press later.
  Object(Own("obj_deploy_*_grooves")).OnPress([this] {
    // While a chip is still sliding the press is ignored here instead of being reported as a
    // touch.
    for (int chip = 1; chip <= CHIPS; ++chip) {
      if (Object(Own(Piece(chip))).Animating(engine::Prop::Position)) return;
    }
    Touched();
  });
}

void ManBagLock::Draw() {
  PlacePuzzle::Draw();
  for (int chip = 1; chip <= CHIPS; ++chip) {
    Object(Own(Piece(chip)) + "_add").SetAlpha(board.PlaceOf(chip) == board.Chosen() ? 1 : 0);
  }
  const Numbers ways = board.Ways(board.Chosen());
  for (int slot = 1; slot <= board.Count(); ++slot) {
    // Only slots within reach take input. Closed ones are invisible and refuse presses.
    const bool open = std::ranges::count(ways, slot) > 0;
    Object(Own(Area(slot))).SetInput(open).SetAlpha(open ? 1 : 0);
  }
}

Action ManBagLock::Opens() {
  return InTurn({Sound("level1/aud_mg_manbag_win"), Wait(.5), FadeOut({"obj_deploy_manbag_mmg"}),
                 Change({"spr_deploy_manbag_cap"}, {"spr_deploy_manbag_open"})});
}

void ManBagLock::Entered(bool first) {
  if (first) return TutorialShow("tutorial_page_11");
  // On later visits page 12 is asked for only if page 11 was shown; TutorialShow itself drops it
  // once it has been seen.
  if (IsTutorialShown("tutorial_page_11")) TutorialShow("tutorial_page_12");
}

}  // namespace level1
