// The inner door of the purple cabinet, once the wiring plan hangs beside it: any two tiles of the wire change places
// and turn, until all of them are lit.
#pragma once

#include <vector>

#include "game/levels/common/frames/puzzle.h"
#include "game/levels/level3/rm_conferencehall/wire_tiles.h"

namespace level3 {

class CabinetLock : public common_impl::PuzzleOf<WireTiles> {
 public:
  CabinetLock();

 private:
  void Bind() override;
  void Draw() override;
  void Press(int tile);
  common_impl::Action ToItsPlace(int tile) const;
  common_impl::Action Opens() override;

  std::vector<engine::Vec> places_;
};

}  // namespace level3
