// Texts as they are drawn: Vollkorn, with <color=#rrggbb>..</color> inside. A text stands about its origin: up and down
// alike, sideways by its alignment.
#pragma once

#include "engine/node.h"
#include "engine/surface.h"

namespace engine {

// The words that are shown.
std::string Words(const TextState& text);

Rect MeasureText(const TextState& text);

// The text as `shape` lays it on the screen. `corner`: where its top left corner lies from the text's origin.
Surface RenderText(const TextState& text, const Matrix& shape, Vec& corner);

// Where the caret of a text entry stands, from the text's left edge.
double CaretPlace(const TextState& text);

}  // namespace engine
