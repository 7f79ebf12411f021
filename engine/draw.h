// Draws the scene. Only the window uses it.
#pragma once

#include <SDL.h>

#include "engine/geometry.h"

namespace engine {

// A graphics card's renderer, or else pixels in memory.
struct Screen {
  SDL_Renderer* renderer = nullptr;
  SDL_Surface* pixels = nullptr;
};

// `wait`: pictures that aren't read yet are waited for, as for a screenshot; otherwise they come a frame later.
void DrawScene(const Screen& screen, const Matrix& fieldToPixels, bool wait);

// Forgets drawn texts, which belong to the screen.
void ForgetTexts();

}  // namespace engine
