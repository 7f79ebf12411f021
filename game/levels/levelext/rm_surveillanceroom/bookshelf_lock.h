// The bookshelf: twelve books, any two of which change places, until their backs make a picture. Two of them the player
// brings. When it is right, a lid slides away below.
#pragma once

#include "game/levels/common/frames/puzzle_families.h"

namespace levelext {

class BookshelfLock : public common_impl::SwapPuzzle {
 public:
  BookshelfLock();

  // After a load the books stand as they were left.
  void ShowWon();

 private:
  std::string Piece(int book) const override;
  void Mark(int book, bool lifted) const override;
  common_impl::Action Opens() override;
};

}  // namespace levelext
