/*
 * Loads the pointer's looks and changes them over the things of a scene, as far as the player's
 * help settings allow.
 */
#include "game/shared/mod_common/cursors.h"

#include "engine/cursor.h"
#include "game/shared/mod_common/mode.h"

namespace common {

// Each look is registered under its Cursor value, which is what ShowCursor is given later. A new
// Cursor needs a row here.
void LoadCursors() {
  using engine::CursorShape;
  struct Row {
    Cursor cursor;
    const char* picture;
    CursorShape otherwise;
  };
  for (const auto& [cursor, picture, otherwise] : {
           // The first entry names Row so that the type of the list can be deduced; the bare
           // braces after it rely on that.
           Row{CURSOR_NULL, "", CursorShape::None},
           {CURSOR_DEFAULT, "assets/cursors/cursor", CursorShape::Arrow},
           {CURSOR_LOUPE, "assets/cursors/cursor_loupe", CursorShape::Move},
           {CURSOR_GET, "assets/cursors/cursor_get", CursorShape::Hand},
           {CURSOR_HAND, "assets/cursors/cursor_hand", CursorShape::Hand},
           {CURSOR_USE, "assets/cursors/cursor_use", CursorShape::Hand},
           {CURSOR_DOWN, "assets/cursors/cursor_down", CursorShape::Up},
           {CURSOR_UP, "assets/cursors/cursor_up", CursorShape::Up},
           {CURSOR_LEFT, "assets/cursors/cursor_left", CursorShape::Up},
           {CURSOR_RIGHT, "assets/cursors/cursor_right", CursorShape::Up},
           {CURSOR_FINGER, "assets/cursors/cursor_finger", CursorShape::Hand},
           {CURSOR_DIALOG_CHARACTER, "assets/cursors/cursor_dialog_character", CursorShape::Help},
       }) {
    engine::LoadCursor(cursor, picture, otherwise);
  }
}

// The default look passes without asking, so a pointer can be put back even when this help is off.
void SetCursor(Cursor cursor) {
  // Who has just chosen to play without help still holds the hand.
  if (cursor == CURSOR_DEFAULT || HelpOn(&GamemodeCustom::cursor)) engine::ShowCursor(cursor);
}

void HandCursor(engine::Object object, Cursor cursor) {
  // The setting is asked when the pointer enters, not when the handler is bound, so a change
  // counts from the next time.
  object.OnEnter([=] { SetCursor(cursor); });
  object.OnLeave([] { SetCursor(CURSOR_DEFAULT); });
}

}  // namespace common
