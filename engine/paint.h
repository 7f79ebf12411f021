// Paints a frame into memory, for machines without a graphics card. SDL could do it too, but turned pictures get torn
// edges there, and scaled or half-clear ones take too long.
#pragma once

#include <SDL.h>

#include <vector>

#include "engine/geometry.h"

namespace engine {

// What a picture's own colours are multiplied with.
struct Tint {
  Color color = {};
  double alpha = 1;
  bool additive = false;  // light that falls on what is there
};

// Add what is to be seen from back to front, then call Finish, which does the work on all cores. Pictures and target
// have 32 bits a pixel, and the colours of a picture are multiplied with their alpha.
class Painter {
 public:
  explicit Painter(SDL_Surface& target);
  ~Painter();
  Painter(const Painter&) = delete;
  Painter& operator=(const Painter&) = delete;

  // `shape` leads from the picture's pixels to those of the target, of which none outside `clip` is touched. The
  // picture must live until Finish.
  void Add(const SDL_Surface& picture, const SDL_Rect& clip, const Matrix& shape, const Tint& tint = {});
  // One colour.
  void Fill(const SDL_Rect& area, const Tint& color);
  void Finish();

 private:
  struct Stroke;

  SDL_Surface& target_;
  std::vector<Stroke> strokes_;
};

// Ends the threads that help to paint; the next frame brings them back.
void SendHelpersHome();

}  // namespace engine
