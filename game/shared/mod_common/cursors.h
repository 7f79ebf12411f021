// The pointer's looks. The interface sets them with engine::ShowCursor. Over the things of a scene they tell what can
// be done, so there it is common::SetCursor, which asks whether the player wants that.
#pragma once

#include "engine/object.h"

namespace common {

enum Cursor {
  CURSOR_NULL,
  CURSOR_DEFAULT,
  CURSOR_LOUPE,
  CURSOR_GET,
  CURSOR_HAND,
  CURSOR_USE,
  CURSOR_DOWN,
  CURSOR_UP,
  CURSOR_LEFT,
  CURSOR_RIGHT,
  CURSOR_FINGER,
  CURSOR_DIALOG_CHARACTER
};

// Once, when the game starts.
void LoadCursors();

void SetCursor(Cursor cursor);
// The hand, or another look, over a thing to take or press.
void HandCursor(engine::Object object, Cursor cursor = CURSOR_HAND);

}  // namespace common
