// Pixels in memory that Cairo draws into and SDL shows.
#pragma once

#include <SDL.h>
#include <cairo.h>

#include <memory>

#include "engine/geometry.h"

namespace engine {

struct FreeSurface {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// Draws with Cairo into a new surface that holds the box from `corner` to the opposite one.
class Canvas {
 public:
  Canvas(Vec corner, Vec opposite);
  ~Canvas();
  Canvas(const Canvas&) = delete;
  Canvas& operator=(const Canvas&) = delete;

  // From units to pixels, before anything is drawn.
  void SetShape(const Matrix& shape);
  cairo_t* Cairo() { return cairo_; }
  // What was drawn, its colours multiplied with their alpha; empty when there was no memory for it.
  Surface Finish();

 private:
  Vec corner_;
  Surface surface_;
  cairo_surface_t* target_;
  cairo_t* cairo_;
};

// The picture as `shape` lays its pixels on the screen, both with colours that are multiplied with their alpha.
// `corner`: where its top left corner lies from that of `from`.
Surface Shaped(SDL_Surface& from, Matrix shape, Vec& corner);

// What is painted in memory is multiplied with its alpha, what the graphics card draws isn't.
void MultiplyByAlpha(SDL_Surface& surface);
void DivideByAlpha(SDL_Surface& surface);

// The corners of the box around a rectangle that `shape` has turned.
struct Box {
  Vec from, to;
};
Box BoxOf(const Rect& area, const Matrix& shape);

}  // namespace engine
