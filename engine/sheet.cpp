#include "engine/sheet.h"

#include <algorithm>
#include <atomic>

#include "engine/pixels.h"

namespace engine {
namespace {

constexpr int CELL = 4;  // pixels
constexpr int IN_BYTE = 4, IN_WORD = 29;
constexpr uint64_t DRAWN = 0x5555555555555555, SEEN_THROUGH = DRAWN << 1;

int CellsIn(int pixels) { return (pixels + CELL - 1) / CELL; }

uint64_t NextNumber() {
  static std::atomic<uint64_t> last = 0;  // pictures are read by several threads
  return ++last;
}

}  // namespace

Sheet::Sheet(Surface pixels)
    : pixels_(std::move(pixels)),
      number_(NextNumber()),
      stride_(CellsIn(pixels_->w) / IN_BYTE + 1),
      cells_(static_cast<size_t>(stride_ * CellsIn(pixels_->h)) + sizeof(uint64_t)) {
  for (int y = 0; y < pixels_->h; ++y) {
    const Uint32* row = PixelRow(*pixels_, y);
    for (int column = 0; column * CELL < pixels_->w; ++column) {
      Uint32 any = 0, all = ~0u;
      for (const Uint32* pixel = row + column * CELL; pixel < row + std::min((column + 1) * CELL, pixels_->w);
           ++pixel) {
        any |= *pixel;
        all &= *pixel;
      }
      const int bits = (any != 0 ? 1 : 0) + (all >> 24 < 255 ? 2 : 0);
      cells_[static_cast<size_t>(y / CELL * stride_ + column / IN_BYTE)] |=
          static_cast<uint8_t>(bits << column % IN_BYTE * 2);
    }
  }
}

Cover Sheet::CoverOf(const SDL_Rect& part) const {
  const int left = std::max(part.x, 0), top = std::max(part.y, 0), right = std::min(part.x + part.w, pixels_->w),
            bottom = std::min(part.y + part.h, pixels_->h);
  if (left >= right || top >= bottom) return Cover::Clear;
  const int first = left / CELL, count = CellsIn(right) - first;
  if (count > IN_WORD) return Cover::Some;
  uint64_t cells = 0;
  const uint8_t* at = &cells_[static_cast<size_t>(top / CELL * stride_ + first / IN_BYTE)];
  for (int row = top / CELL; row * CELL < bottom; ++row, at += stride_) {
    uint64_t more;
    std::memcpy(&more, at, sizeof more);
    cells |= more;
  }
  cells = cells >> first % IN_BYTE * 2 << (64 - 2 * count);  // those to the left and right fall away
  if ((cells & DRAWN) == 0) return Cover::Clear;
  const bool inside = right - left == part.w && bottom - top == part.h;
  return inside && (cells & SEEN_THROUGH) == 0 ? Cover::Whole : Cover::Some;
}

}  // namespace engine
