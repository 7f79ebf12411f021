/*
 * Gives SwapPuzzle the twelve books, their first and final order, and the looks of a lifted book
 * and of the win; ShowWon() sets up the solved shelf.
 */
#include "game/levels/levelext/rm_surveillanceroom/bookshelf_lock.h"

namespace levelext {

using namespace common_impl;
using engine::Object;
using engine::Prop;

constexpr double LIFTING = .3, LIFTED = 1.1;

BookshelfLock::BookshelfLock()
    : SwapPuzzle({.place = "zz_shelves_4", .name = "bookshelf", .needs = {"use_case_4_1", "use_case_4_2"}},
                 {{10, 3, 4, 6, 9, 2, 1, 12, 5, 7, 8, 11}, {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12}},
                 {.choose = "levelext/aud_mg_shelves_select", .swap = "levelext/aud_mg_shelves_move", .seconds = .3}) {}

std::string BookshelfLock::Piece(int book) const { return "spr_shelves_4_book_" + std::to_string(book); }

void BookshelfLock::Mark(int book, bool lifted) const {
  const Object back(Piece(book));
  const double scale = lifted ? LIFTED : 1;
  back.SetZ(lifted ? 50 : 0);
  // A book that already has the wanted scale is left alone, so marking it twice starts no second
  // animation.
  if (back.ScaleX() != scale) back.AnimateTo(Prop::Scale, scale, LIFTING);
}

Action BookshelfLock::Opens() {
  const std::string eye = "anm_shelves_4_book";
  // The wait is as long as the lifting, so that a book being put down is back at scale 1 before
  // the eye opens.
  return InTurn({Wait(LIFTING), Sound("levelext/aud_mg_shelves_win"), PlayInstead({"obj_shelves_4_mmg"}, eye)});
}

void BookshelfLock::ShowWon() {
  board.Solve();
  Draw();
  // Books count from 1, as in Piece(). Without input they can't be swapped any more.
  for (int book = 1; book <= board.Count(); ++book) Object(Piece(book)).SetInput(false);
}

}  // namespace levelext
