// The lock of the cabinet's sliding door, once both quarters of its cogwheel are in: two buttons turn its wheel, two
// slide its rail, until three of the pieces lie in their sockets.
#pragma once

#include "game/levels/common/frames/puzzle.h"
#include "game/levels/level2/rm_storeroom_2/cupboard_pieces.h"

namespace level2 {

class CupboardLock : public common_impl::PuzzleOf<CupboardPieces> {
 public:
  CupboardLock();

 private:
  void Bind() override;
  void Draw() override;
  void Turn(int way);
  void Slide(int way);
  common_impl::Action Opens() override;
};

}  // namespace level2
