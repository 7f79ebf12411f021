// The info button and the reset button, which slide in from the left while a puzzle is on.
#pragma once

#include "game/shared/interface/widget.h"

namespace interface {

class PuzzleButton : public Widget {
 public:
  explicit PuzzleButton(void (*press)()) : press_(press) {}
  void Init() override;

 private:
  void (*const press_)();
};

// Slides both in or out. An explanation that is still open goes with them.
void PuzzleButtonsShow(bool on);

}  // namespace interface
