// A picture for the painter. It knows where it is clear, so that nothing needs to be painted there, and where it is
// opaque, so that nothing below is seen. Its pixels never change.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/surface.h"

namespace engine {

enum class Cover { Clear, Some, Whole };

class Sheet {
 public:
  // The colours are multiplied with their alpha.
  explicit Sheet(Surface pixels);

  const SDL_Surface& Pixels() const { return *pixels_; }
  // Another one for every sheet there ever was, unlike its address.
  uint64_t Number() const { return number_; }
  // How a part of the picture covers what is below it. Beyond the edges all is clear.
  Cover CoverOf(const SDL_Rect& part) const;
  // Where something is drawn in a part, roughly.
  SDL_Rect DrawnPart(const SDL_Rect& part) const;

 private:
  Surface pixels_;
  uint64_t number_;
  int columns_, rows_;
  std::vector<uint8_t> cells_;    // what is in each small cell of the picture
  std::vector<uint8_t> squares_;  // the same for the larger square that begins with the cell
};

}  // namespace engine
