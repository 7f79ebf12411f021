// The info button and the reset button slide in from the left while a puzzle is on.
#pragma once

#include <string>

#include "engine/bus.h"
#include "engine/platform.h"
#include "game/levels/common/mod_common_impl/cursors.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"

namespace interface {

template <class Message>
class PuzzleButton : public Widget {
 public:
  void Init() override {
    const engine::Object body("obj_" + Name() + "_impl"), focus("spr_" + Name() + "_focus");
    body.OnPress([] { engine::Send(Message{}); });
    body.OnEnter([focus] {
      engine::SetCursor(common_impl::CURSOR_HAND);
      HoverFade(focus, true);
    });
    body.OnLeave([focus] {
      engine::SetCursor(common_impl::CURSOR_DEFAULT);
      HoverFade(focus, false);
    });
  }
};

// Slides both in or out. An explanation that is still open goes with them.
void PuzzleButtonsShow(bool on);

}  // namespace interface
