/*
 * Keeps two SDL cursors for each number, one from a picture and one of the system, and shows one
 * of them for the current number. Loading, switching and a changed setting all go through
 * UpdateCursor, which alone decides.
 */
#include "engine/cursor.h"

#include <SDL.h>
#include <SDL_image.h>

#include <map>

#include "engine/document.h"
#include "engine/settings.h"

namespace engine {
namespace {

struct Cursor {
  SDL_Cursor* picture = nullptr;
  SDL_Cursor* system = nullptr;
  bool hidden = false;
};
std::map<int, Cursor> cursors;  // stays empty without a window
int current = 0;

SDL_SystemCursor SystemShape(CursorShape shape) {
  switch (shape) {
    case CursorShape::Hand:
    case CursorShape::Up:
      return SDL_SYSTEM_CURSOR_HAND;
    case CursorShape::Move:
      return SDL_SYSTEM_CURSOR_SIZEALL;
    default:
      return SDL_SYSTEM_CURSOR_ARROW;
  }
}

SDL_Cursor* PictureCursor(std::string_view path) {
  const PictureDef picture = FindPicture(path);
  SDL_Surface* surface = IMG_Load((FileOfAsset(picture.path) + ".png").c_str());
  // Null makes UpdateCursor fall back on the system's cursor.
  if (!surface) return nullptr;
  // The point that clicks is the picture's origin: an area that begins at x = -8 puts it 8 pixels
  // from the left edge.
  SDL_Cursor* cursor =
      SDL_CreateColorCursor(surface, static_cast<int>(-picture.area.x), static_cast<int>(-picture.area.y));
  SDL_FreeSurface(surface);
  return cursor;
}

void Free(const Cursor& cursor) {
  SDL_FreeCursor(cursor.picture);
  SDL_FreeCursor(cursor.system);
}

}  // namespace

void LoadCursor(int number, std::string_view picture, CursorShape otherwise) {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  Cursor& cursor = cursors[number];
  // A new number has two nulls here, which SDL_FreeCursor ignores.
  Free(cursor);
  cursor = {PictureCursor(picture), SDL_CreateSystemCursor(SystemShape(otherwise)), otherwise == CursorShape::None};
  if (number == current) UpdateCursor();
}

void ShowCursor(int number) {
  if (number == current) return;
  // Kept even if nothing is loaded under it yet; LoadCursor then shows it when it comes.
  current = number;
  UpdateCursor();
}

int CurrentCursor() { return current; }

void UpdateCursor() {
  const auto found = cursors.find(current);
  if (found == cursors.end()) return;
  const Cursor& cursor = found->second;
  SDL_ShowCursor(cursor.hidden ? SDL_DISABLE : SDL_ENABLE);
  SDL_SetCursor(cursor.picture && !SystemCursor() ? cursor.picture : cursor.system);
}

void DropCursors() {
  for (const auto& [number, cursor] : cursors) Free(cursor);
  cursors.clear();
  current = 0;
}

}  // namespace engine
