// What the pointer looks like. The game numbers its cursors: LoadCursor brings each once, ShowCursor changes to one.
#pragma once

#include <string_view>

namespace engine {

// What the system shows when there is no such picture, or the player wants the system's own.
enum class CursorShape { None, Arrow, Hand, Help, Move, Up };

void LoadCursor(int number, std::string_view picture, CursorShape otherwise);
void ShowCursor(int number);
int CurrentCursor();

// For the engine itself: the player wants others, or the window goes.
void UpdateCursor();
void DropCursors();

}  // namespace engine
