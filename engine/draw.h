// Draws the scene. Only the window uses it.
#pragma once

#include <SDL.h>

#include "engine/geometry.h"

namespace engine {

class Painter;

// A graphics card's renderer, or without one a painter.
struct Screen {
  SDL_Renderer* renderer = nullptr;
  Painter* painter = nullptr;
};

// `wait`: pictures that aren't read yet are waited for, as for a screenshot; otherwise they come a frame later.
void DrawScene(const Screen& screen, const Matrix& fieldToPixels, bool wait);

// Forgets drawn texts, which belong to the screen.
void ForgetTexts();

}  // namespace engine
