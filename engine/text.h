// Texts as they are drawn: Vollkorn, with <color=#rrggbb>..</color> inside. A text stands about its origin: up and down
// alike, sideways by its alignment.
#pragma once

#include "engine/node.h"

struct SDL_Surface;

namespace engine {

// The words that are shown.
std::string Words(const TextState& text);

Rect MeasureText(const TextState& text);

// The same area as MeasureText, `scale` pixels for a unit. The caller owns the surface.
SDL_Surface* RenderText(const TextState& text, double scale);

// Where the caret of a text entry stands, from the text's left edge.
double CaretPlace(const TextState& text);

}  // namespace engine
