// Finds the colours of a turned or scaled picture, for some columns of the frame and row after row.
#pragma once

#include <array>

#include "engine/pixels.h"

namespace engine {

class Sampler {
 public:
  static constexpr int MOST = 256;  // columns

  // `back` leads from the frame's pixels to those of the picture.
  Sampler(const SDL_Surface& picture, const Matrix& back, int left, int columns);

  // Beyond the picture everything is clear. `colors` has room for MOST.
  void FindRow(int y, Uint32* colors);

 private:
  // A number with so many bits behind the point that it doesn't matter from where places are counted.
  using Fixed = int64_t;
  struct Place {
    Fixed x, y;
    Place operator+(Place other) const { return {x + other.x, y + other.y}; }
  };
  // For two columns of the frame: the picture's columns to the left, and how near the next ones are.
  struct Pair {
    int first, second;
    Lanes shares;
  };
  using Columns = std::array<Uint32, 2 * MOST + 8>;

  Place PlaceOf(int x, int y) const;
  void FindTurned(Place place, Uint32* colors) const;
  template <class Neighbours>
  void FindTurned(Place place, Uint32* colors, const Neighbours& neighbours) const;
  void FindUpright(Fixed y, Uint32* colors);
  const Uint32* ColumnsOf(int row, Columns& room) const;
  bool IsInside(Place place) const;

  const SDL_Surface& picture_;
  const Matrix back_;
  const int left_, columns_;
  const Place step_;
  // When the picture isn't turned, each row of the frame has its places in the same columns of the picture.
  const bool upright_;
  int first_ = 0, count_ = 0;
  std::array<Pair, MOST / 2> pairs_;
};

}  // namespace engine
