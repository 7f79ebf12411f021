// The strategy guide: a book that lies over the game, which stands still meanwhile. It opens at the page where it was
// closed. Its leaves and pictures are guide_book.h's.
#pragma once

namespace interface {

void StrategyGuideShow();
void StrategyGuideHide();

}  // namespace interface
