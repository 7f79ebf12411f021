// The pictures in memory. They are read by threads of their own when they are first asked for, and the ones not drawn
// for longest go when there are too many.
#pragma once

#include <SDL.h>

#include <array>
#include <optional>
#include <string>

#include "engine/sheet.h"

namespace engine::pictures {

struct Picture {
  SDL_Texture* texture = nullptr;  // of the graphics card
  std::optional<Sheet> sheet;      // without one
  bool opaque = false;
  int width = 0, height = 0;
  // Whether something is drawn about a point, in shares of the size: 0 to 1.
  double CoverAt(double x, double y) const;
  static constexpr int CELLS = 32;
  std::array<Uint8, CELLS * CELLS> cover{};
  // Of a shaped picture: where its top left corner lies from that of the picture it was made from.
  Vec corner;
};

// For the renderer's lifetime. Without a renderer the pictures are painted in memory.
void Open(SDL_Renderer* renderer);
void Close();

// Before a frame: lets go some of what wasn't drawn for longest, when there is too much. What the last frame used
// stays.
void ForgetOldest();

// Begins to read a picture that will soon be drawn.
void Ask(const std::string& path);
// The picture, or nothing while it is still being read. With `wait` it is there when the call returns.
const Picture* Get(const std::string& path, bool wait);
// The same, turned and scaled as `shape` lays its pixels on the screen. Without a graphics card it is worth its memory
// for what stands still.
const Picture* GetShaped(const std::string& path, const Matrix& shape, bool wait);
// Tells shapes apart in the name of what is kept for them.
std::string ShapeKey(const Matrix& shape);

}  // namespace engine::pictures
