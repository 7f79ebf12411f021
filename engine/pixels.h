// Rows of pixels in memory, and how one is mixed with another. A pixel has 32 bits, its colours are multiplied with its
// alpha.
#pragma once

#include <SDL.h>

#include <array>
#include <cstring>

#include "engine/geometry.h"

namespace engine {

inline const Uint32* PixelRow(const SDL_Surface& surface, int y) {
  return reinterpret_cast<const Uint32*>(static_cast<const Uint8*>(surface.pixels) + y * surface.pitch);
}
inline Uint32* PixelRow(SDL_Surface& surface, int y) {
  return reinterpret_cast<Uint32*>(static_cast<Uint8*>(surface.pixels) + y * surface.pitch);
}

// What a picture's own colours are multiplied with.
struct Tint {
  Color color = {};
  double alpha = 1;
  bool additive = false;  // light that falls on what is there
};

// The same as the painter needs it.
struct Mix {
  explicit Mix(const Tint& tint);

  // What is opaque stays so.
  bool Hides() const { return factors[3] == 255 && !additive; }
  bool IsPlain() const { return Hides() && (factors[0] & factors[1] & factors[2]) == 255; }

  std::array<uint16_t, 4> factors;  // of blue, green, red and alpha, in shares of 255
  bool additive;
};

void BlendRow(Uint32* below, const Uint32* above, int count, const Mix& mix);

// ---- four pixels at a time, on any processor

using Bytes = uint8_t __attribute__((vector_size(16)));   // four pixels
using Lanes = uint16_t __attribute__((vector_size(16)));  // two pixels, with room to multiply

inline Bytes Load(const Uint32* pixels) {
  Bytes bytes;
  std::memcpy(&bytes, pixels, sizeof bytes);
  return bytes;
}
inline void Store(Uint32* pixels, Bytes bytes) { std::memcpy(pixels, &bytes, sizeof bytes); }

inline Lanes First(Bytes b) {
  return Lanes(__builtin_shufflevector(b, Bytes{}, 0, 16, 1, 17, 2, 18, 3, 19, 4, 20, 5, 21, 6, 22, 7, 23));
}
inline Lanes Second(Bytes b) {
  return Lanes(__builtin_shufflevector(b, Bytes{}, 8, 24, 9, 25, 10, 26, 11, 27, 12, 28, 13, 29, 14, 30, 15, 31));
}
inline Bytes Pack(Lanes first, Lanes second) {
  return __builtin_shufflevector(Bytes(first), Bytes(second), 0, 2, 4, 6, 8, 10, 12, 14, 16, 18, 20, 22, 24, 26, 28,
                                 30);
}

}  // namespace engine
