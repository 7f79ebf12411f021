// The pointer's looks, for engine::SetCursor. The game's start loads them once.
#pragma once

namespace common_impl {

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

void LoadCursors();

}  // namespace common_impl
