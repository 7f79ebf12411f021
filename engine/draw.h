// Draws the scene. Only the window uses it.
#pragma once

#include <SDL.h>

#include "engine/geometry.h"

namespace engine {

// `wait`: pictures that aren't read yet are waited for, as for a screenshot; otherwise they come a frame later.
void DrawScene(SDL_Renderer* renderer, const Matrix& fieldToPixels, bool wait);

// Forgets drawn texts, which belong to the renderer.
void ForgetTexts();

}  // namespace engine
