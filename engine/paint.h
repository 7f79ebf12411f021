// Draws pictures into memory, for machines without a graphics card. SDL could do it too, but turned pictures get torn
// edges there, and scaled or half-clear ones take too long.
#pragma once

#include <SDL.h>

#include "engine/geometry.h"

namespace engine {

// What a picture's own colours are multiplied with.
struct Tint {
  Color color;
  double alpha = 1;
  bool additive = false;  // light that falls on what is there
};

// Both have 32 bits a pixel, and the colours of `picture` are multiplied with their alpha. `shape` leads from its
// pixels to those of the target, of which none outside `clip` is touched.
void Paint(SDL_Surface& target, const SDL_Rect& clip, const SDL_Surface& picture, const Matrix& shape,
           const Tint& tint = {});

// The same for one colour.
void PaintOver(SDL_Surface& target, const SDL_Rect& area, const Tint& color);

}  // namespace engine
