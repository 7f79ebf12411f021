/*
 * Mixes the four picture pixels around each place, weighted by nearness, to find the colours of a
 * frame row. The constructor turns the matrix into fixed-point steps and, when the picture isn't
 * turned, lists beforehand which picture columns the frame columns need. FindRow then takes one of
 * two paths: the upright one mixes two whole rows and reads its places from that list, the other
 * follows a slanted line through the picture.
 */
#include "engine/sampler.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

using Longs = uint64_t __attribute__((vector_size(16)));

constexpr int BEHIND_POINT = 24;

int64_t ToFixed(double number) { return std::llround(number * (1 << BEHIND_POINT)); }
// The shift rounds down below zero too, and Share counts upwards from there: -.25 gives the whole
// number -1 and a share of 192.
int Whole(int64_t place) { return static_cast<int>(place >> BEHIND_POINT); }
// How near a place is to the next pixel, in shares of 256.
uint16_t Share(int64_t place) { return static_cast<uint16_t>(place >> (BEHIND_POINT - 8) & 255); }

// What runs over in between falls away again.
Lanes Between(Lanes from, Lanes to, Lanes shares) { return ((from << 8) + (to - from) * shares + 128) >> 8; }

// Between two neighbours, for two places at once.
Lanes Across(Lanes first, Lanes second, Lanes shares) {
  // Each input holds a pixel and its right neighbour. The shuffle puts both left ones together and
  // both right ones, so that a single Between serves two places.
  return Between(Lanes(__builtin_shufflevector(Longs(first), Longs(second), 0, 2)),
                 Lanes(__builtin_shufflevector(Longs(first), Longs(second), 1, 3)), shares);
}

Lanes Shares(int64_t first, int64_t second) {
  const uint16_t a = Share(first), b = Share(second);
  return Lanes{a, a, a, a, b, b, b, b};
}

}  // namespace

Sampler::Sampler(const SDL_Surface& picture, const Matrix& back, int left, int columns)
    : picture_(picture),
      back_(back),
      left_(left),
      columns_(columns),
      step_{ToFixed(back.a), ToFixed(back.b)},
      upright_(back.b == 0 && back.c == 0 && back.a > 0 && back.a < 2) {
  if (!upright_) return;
  Fixed x = PlaceOf(left, 0).x;
  first_ = Whole(x);
  for (int column = 0; column < columns; column += 4) {
    for (const int pair : {column / 2, column / 2 + 1}) {
      const Fixed next = x + step_.x;
      pairs_[static_cast<size_t>(pair)] = {Whole(x) - first_, Whole(next) - first_, Shares(x, next)};
      // The last place needs its right neighbour too, hence the 2. With a step of 1.5 from .25,
      // the places .25, 1.75, 3.25 and 4.75 give the pairs 0, 1 and 3, 4, and count_ is 6.
      count_ = Whole(next) - first_ + 2;
      x = next + step_.x;
    }
  }
}

Sampler::Place Sampler::PlaceOf(int x, int y) const {
  // Places count from the middle of the picture's first pixel, so half a pixel is taken off. Only
  // column 0 is rounded and whole steps are added, so samplers with different `left` agree on a
  // column.
  const Vec start = back_ * Vec{.5, y + .5} - Vec{.5, .5};
  return {ToFixed(start.x) + step_.x * x, ToFixed(start.y) + step_.y * x};
}

void Sampler::FindRow(int y, Uint32* colors) {
  const Place place = PlaceOf(left_, y);
  upright_ ? FindUpright(place.y, colors) : FindTurned(place, colors);
}

// All places lie between the same two rows of the picture. Those are mixed first.
void Sampler::FindUpright(Fixed y, Uint32* colors) {
  Columns rooms[2];
  const Uint32 *above = ColumnsOf(Whole(y), rooms[0]), *below = ColumnsOf(Whole(y) + 1, rooms[1]);
  std::array<Uint64, 2 * MOST + 8> mixed;  // with 16 bits for each colour
  const Lanes share = Lanes{} + Share(y);
  for (int column = 0; column < count_; column += 4) {
    if (column % 16 == 0) __builtin_prefetch(below + picture_.pitch / 4 + column);  // for the next row
    const Bytes a = Load(above + column), b = Load(below + column);
    const Lanes four[]{Between(First(a), First(b), share), Between(Second(a), Second(b), share)};
    std::memcpy(&mixed[static_cast<size_t>(column)], four, sizeof four);
  }
  const auto two = [&](const Pair& pair) {
    Lanes first, second;
    std::memcpy(&first, &mixed[static_cast<size_t>(pair.first)], sizeof first);
    std::memcpy(&second, &mixed[static_cast<size_t>(pair.second)], sizeof second);
    return Across(first, second, pair.shares);
  };
  for (int column = 0; column < columns_; column += 4) {
    const Pair* pairs = &pairs_[static_cast<size_t>(column / 2)];
    Store(colors + column, Pack(two(pairs[0]), two(pairs[1])));
  }
}

// Those that are needed of a row of the picture.
const Uint32* Sampler::ColumnsOf(int row, Columns& room) const {
  const bool inside = row >= 0 && row < picture_.h;
  // FindUpright loads four pixels at a time and may read up to three past count_. The picture's
  // own row serves only when those exist too; otherwise a copy with clear pixels around it does.
  if (inside && first_ >= 0 && first_ + count_ + 3 <= picture_.w) return PixelRow(picture_, row) + first_;
  std::fill_n(room.data(), count_ + 3, 0u);
  const int from = std::max(first_, 0), to = std::min(first_ + count_, picture_.w);
  if (inside && from < to) std::copy_n(PixelRow(picture_, row) + from, to - from, room.data() + from - first_);
  return room.data();
}

void Sampler::FindTurned(Place place, Uint32* colors) const {
  // The loop rounds the columns up to a multiple of four, hence the 3. When both ends of a
  // straight line are inside, so is all between them, and pixels can be read unchecked.
  const Place end{place.x + step_.x * (columns_ + 3), place.y + step_.y * (columns_ + 3)};
  if (IsInside(place) && IsInside(end)) {
    FindTurned(place, colors, [this](int column, int row) {
      Uint64 two;
      std::memcpy(&two, PixelRow(picture_, row) + column, sizeof two);
      return two;
    });
  } else {
    FindTurned(place, colors, [this](int column, int row) {
      const auto pixel = [&](int x) -> Uint64 {
        return x >= 0 && row >= 0 && x < picture_.w && row < picture_.h ? PixelRow(picture_, row)[x] : 0;
      };
      return pixel(column) | pixel(column + 1) << 32;
    });
  }
}

// `neighbours` finds a pixel and the one to its right.
template <class Neighbours>
void Sampler::FindTurned(Place place, Uint32* colors, const Neighbours& neighbours) const {
  const auto down = [&](Place at) {
    const int x = Whole(at.x), y = Whole(at.y);
    return Between(First(Bytes(Longs{neighbours(x, y), 0})), First(Bytes(Longs{neighbours(x, y + 1), 0})),
                   Lanes{} + Share(at.y));
  };
  const auto two = [&] {
    const Place first = place, second = first + step_;
    place = second + step_;
    return Across(down(first), down(second), Shares(first.x, second.x));
  };
  for (int column = 0; column < columns_; column += 4) {
    // Each call moves `place` on, so the two stand in declarations of their own, which fixes their
    // order.
    const Lanes first = two(), second = two();
    Store(colors + column, Pack(first, second));
  }
}

// So are all neighbours of a place.
bool Sampler::IsInside(Place place) const {
  const int x = Whole(place.x), y = Whole(place.y);
  return x >= 0 && y >= 0 && x < picture_.w - 1 && y < picture_.h - 1;
}

}  // namespace engine
