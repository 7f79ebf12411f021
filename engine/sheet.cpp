/*
 * Examines a picture once, when the sheet is made, so that later questions about its parts need
 * not read pixels again. Each small cell gets two flags, and these are then joined into larger
 * overlapping squares. CoverOf steps over a part in squares and errs only towards Cover::Some;
 * DrawnPart trims empty cells from the edges of a part.
 */
#include "engine/sheet.h"

#include <algorithm>
#include <atomic>

#include "engine/pixels.h"

namespace engine {
namespace {

// In pixels. Wherever a part of the size of a square lies, the one that begins with its first cell holds it.
constexpr int CELL = 4, SQUARE = 16, CELLS_OF_SQUARE = SQUARE / CELL + 1;

constexpr uint8_t DRAWN = 1, SEEN_THROUGH = 2;

uint64_t NextNumber() {
  static std::atomic<uint64_t> last = 0;  // pictures are read by several threads
  return ++last;
}

uint8_t LookAt(const SDL_Surface& picture, int left, int top) {
  // A single pixel that isn't zero shows in `any`. The top byte of `all` stays 255 only if every
  // alpha is 255. Cells cut by the picture's edge are judged by the pixels they have.
  Uint32 any = 0, all = ~0u;
  for (int y = top; y < std::min(top + CELL, picture.h); ++y) {
    for (int x = left; x < std::min(left + CELL, picture.w); ++x) {
      any |= PixelRow(picture, y)[x];
      all &= PixelRow(picture, y)[x];
    }
  }
  return static_cast<uint8_t>((any ? DRAWN : 0) | (all >> 24 < 255 ? SEEN_THROUGH : 0));
}

// Adds to each cell what is in the next ones of its line.
std::vector<uint8_t> Joined(const std::vector<uint8_t>& cells, int lines, int length, int lineStep, int step) {
  std::vector<uint8_t> joined(cells.size());
  for (int line = 0; line < lines; ++line) {
    for (int at = 0; at < length; ++at) {
      uint8_t sum = 0;
      for (int next = at; next < std::min(at + CELLS_OF_SQUARE, length); ++next) {
        sum |= cells[static_cast<size_t>(line * lineStep + next * step)];
      }
      joined[static_cast<size_t>(line * lineStep + at * step)] = sum;
    }
  }
  return joined;
}

}  // namespace

Sheet::Sheet(Surface pixels)
    : pixels_(std::move(pixels)),
      number_(NextNumber()),
      columns_((pixels_->w + CELL - 1) / CELL),
      rows_((pixels_->h + CELL - 1) / CELL) {
  cells_.reserve(static_cast<size_t>(columns_ * rows_));
  for (int row = 0; row < rows_; ++row) {
    for (int column = 0; column < columns_; ++column) cells_.push_back(LookAt(*pixels_, column * CELL, row * CELL));
  }
  // Joining along the rows and then down the columns covers 5 by 5 cells with two short passes.
  // Five are needed because 16 pixels that start at pixel 3 end at 18, in the fifth cell.
  squares_ = Joined(Joined(cells_, rows_, columns_, columns_, 1), columns_, rows_, 1, columns_);
}

Cover Sheet::CoverOf(const SDL_Rect& part) const {
  const int left = std::max(part.x, 0), top = std::max(part.y, 0), right = std::min(part.x + part.w, pixels_->w),
            bottom = std::min(part.y + part.h, pixels_->h);
  if (left >= right || top >= bottom) return Cover::Clear;
  // What lies beyond the picture is clear, so a part that was cut can't be Whole any more.
  uint8_t look = right - left < part.w || bottom - top < part.h ? SEEN_THROUGH : 0;
  // The last squares end with the part.
  const int lastX = std::max(right - SQUARE, left), lastY = std::max(bottom - SQUARE, top);
  for (int y = top; y < bottom; y += SQUARE) {
    const uint8_t* const squares = &squares_[static_cast<size_t>(std::min(y, lastY) / CELL * columns_)];
    for (int x = left; x < right; x += SQUARE) look |= squares[std::min(x, lastX) / CELL];
    if (look == (DRAWN | SEEN_THROUGH)) return Cover::Some;
  }
  return !(look & DRAWN) ? Cover::Clear : look & SEEN_THROUGH ? Cover::Some : Cover::Whole;
}

SDL_Rect Sheet::DrawnPart(const SDL_Rect& part) const {
  // The part isn't cut to the picture here and must lie inside it, as cells are indexed directly.
  // With x 5 and w 10 the cells 1 to 3 are searched, pixels 4 to 15, and the intersection at the
  // end brings that back to 5 to 14.
  int left = part.x / CELL, top = part.y / CELL, right = (part.x + part.w - 1) / CELL + 1,
      bottom = (part.y + part.h - 1) / CELL + 1;
  const auto clear = [this](int fromColumn, int toColumn, int fromRow, int toRow) {
    for (int row = fromRow; row < toRow; ++row) {
      for (int column = fromColumn; column < toColumn; ++column) {
        if (cells_[static_cast<size_t>(row * columns_ + column)] & DRAWN) return false;
      }
    }
    return true;
  };
  while (top < bottom && clear(left, right, top, top + 1)) ++top;
  while (top < bottom && clear(left, right, bottom - 1, bottom)) --bottom;
  while (left < right && clear(left, left + 1, top, bottom)) ++left;
  while (left < right && clear(right - 1, right, top, bottom)) --right;
  SDL_Rect drawn{left * CELL, top * CELL, (right - left) * CELL, (bottom - top) * CELL};
  SDL_IntersectRect(&drawn, &part, &drawn);
  return drawn;
}

}  // namespace engine
