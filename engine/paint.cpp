#include "engine/paint.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <ranges>
#include <utility>

#include "engine/sampler.h"

namespace engine {
namespace {

// A frame is divided into square tiles. One is painted when it looks different from before, and then without anything
// that others hide.
constexpr int TILE = 16;

int TilesIn(int pixels) { return (pixels + TILE - 1) / TILE; }

// Lets a number change the whole hash.
void Stir(uint64_t& hash, uint64_t number) {
  hash = (hash ^ number) * 0x9e3779b97f4a7c15;
  hash ^= hash >> 32;
}

bool Contains(const SDL_Rect& whole, const SDL_Rect& part) {
  return part.x >= whole.x && part.y >= whole.y && part.x + part.w <= whole.x + whole.w &&
         part.y + part.h <= whole.y + whole.h;
}

}  // namespace

struct Painter::Tile {
  uint64_t look = 0, before = 0;  // hashes of what is seen in it, now and in the last frame
  bool full = false;              // nothing more below is seen
  bool taken = true;              // nothing has changed since the changes were taken

  bool Changed() const { return look != before; }
};

struct Painter::Stroke {
  const Sheet* picture;  // none for a single colour
  SDL_Rect area;
  Mix mix;
  bool plain = true;    // neither turned nor scaled, only copied
  int x = 0, y = 0;     // then where to
  Matrix back = {};     // else from the frame's pixels to its own
  Vec reach = {};       // and how much of it is seen in a tile, to both sides of the middle
  uint64_t look = 0;    // a hash of all this
  SDL_Rect tiles = {};  // that it touches
  size_t covers = 0;    // where their covers begin

  void FindLook() {
    Stir(look, picture ? picture->Number() : 0);
    Stir(look, std::bit_cast<uint64_t>(mix.factors));
    for (const int number : {int{mix.additive}, area.x, area.y, area.w, area.h, x, y}) {
      Stir(look, static_cast<uint64_t>(number));
    }
    for (const double number : {back.a, back.b, back.c, back.d, back.e, back.f}) {
      Stir(look, std::bit_cast<uint64_t>(number));
    }
  }
  Cover CoverOf(const SDL_Rect& tile) const {
    const Cover cover = picture ? picture->CoverOf(From(tile)) : Cover::Whole;
    return cover == Cover::Whole && !(mix.Hides() && Contains(area, tile)) ? Cover::Some : cover;
  }
  void Paint(SDL_Surface& frame, const SDL_Rect& part, Cover cover) const;

 private:
  // All pixels of the picture that are seen in a tile.
  SDL_Rect From(const SDL_Rect& tile) const {
    if (plain) return {tile.x - x, tile.y - y, tile.w, tile.h};
    const Vec middle = back * Vec{tile.x + TILE / 2., tile.y + TILE / 2.}, from = middle - reach, to = middle + reach;
    const int left = static_cast<int>(from.x), top = static_cast<int>(from.y);
    return {left, top, static_cast<int>(to.x) + 1 - left, static_cast<int>(to.y) + 1 - top};
  }
  void PaintColor(SDL_Surface& frame, const SDL_Rect& part, Cover cover) const;
  void PaintShaped(SDL_Surface& frame, const SDL_Rect& part, Cover cover) const;
  void Lay(Uint32* below, const Uint32* above, int count, Cover cover) const;
};

// `part` is covered alike everywhere.
void Painter::Stroke::Paint(SDL_Surface& frame, const SDL_Rect& part, Cover cover) const {
  if (!plain) return PaintShaped(frame, part, cover);
  if (!picture) return PaintColor(frame, part, cover);
  SDL_Rect from{part.x - x, part.y - y, part.w, part.h};
  if (cover == Cover::Some) from = picture->DrawnPart(from);
  const auto above = [&](int row) { return PixelRow(picture->Pixels(), row) + from.x; };
  // The rows lie far apart in memory. They come sooner when they are asked for together.
  for (int row = from.y; row < from.y + from.h; ++row) __builtin_prefetch(above(row));
  for (int row = from.y; row < from.y + from.h; ++row) {
    Lay(PixelRow(frame, row + y) + from.x + x, above(row), from.w, cover);
  }
}

void Painter::Stroke::PaintColor(SDL_Surface& frame, const SDL_Rect& part, Cover cover) const {
  const std::vector<Uint32> white(static_cast<size_t>(part.w), ~0u);
  for (int row = part.y; row < part.y + part.h; ++row) {
    Lay(PixelRow(frame, row) + part.x, white.data(), part.w, cover);
  }
}

void Painter::Stroke::PaintShaped(SDL_Surface& frame, const SDL_Rect& part, Cover cover) const {
  for (int left = part.x; left < part.x + part.w; left += Sampler::MOST) {
    const int count = std::min(part.x + part.w - left, Sampler::MOST);
    Sampler sampler(picture->Pixels(), back, left, count);
    Uint32 colors[Sampler::MOST];
    for (int row = part.y; row < part.y + part.h; ++row) {
      sampler.FindRow(row, colors);
      Lay(PixelRow(frame, row) + left, colors, count, cover);
    }
  }
}

void Painter::Stroke::Lay(Uint32* below, const Uint32* above, int count, Cover cover) const {
  if (cover == Cover::Whole && mix.IsPlain()) {
    std::copy_n(above, count, below);
  } else {
    BlendRow(below, above, count, mix);
  }
}

// ---- what is to be seen

Painter::Painter(SDL_Surface& frame)
    : frame_(frame),
      columns_(TilesIn(frame.w)),
      rows_(TilesIn(frame.h)),
      tiles_(static_cast<size_t>(columns_ * rows_)) {
  BeginBlack();
}
Painter::~Painter() = default;

bool Painter::CanPaint(const SDL_Surface& surface) {
  return surface.format->BytesPerPixel == 4 && surface.format->Rmask == 0xff0000 && surface.format->Bmask == 0xff;
}

// So every tile has a stroke that hides all before it.
void Painter::BeginBlack() { Fill({0, 0, frame_.w, frame_.h}, {Color::Grey(0)}); }

void Painter::Add(const Sheet& picture, const SDL_Rect& clip, const Matrix& shape, const Tint& tint) {
  const int width = picture.Pixels().w, height = picture.Pixels().h;
  const Rect box = Bounds(Corners({0, 0, width * 1., height * 1.}, shape));
  constexpr double LARGEST = 1e5, FLATTEST = 1e-6;
  if (!(box.w < LARGEST && box.h < LARGEST && std::abs(shape.Determinant()) > FLATTEST)) return;
  Stroke stroke{.picture = &picture, .area = {}, .mix = Mix(tint)};
  stroke.x = static_cast<int>(std::lround(box.x));
  stroke.y = static_cast<int>(std::lround(box.y));
  SDL_Rect all{stroke.x, stroke.y, width, height};
  // On whole pixels a picture stays sharp.
  stroke.plain = shape.a > 0 && shape.d > 0 && std::abs(box.w - width) < 1 && std::abs(box.h - height) < 1 &&
                 std::abs(shape.b * width) < .5 && std::abs(shape.c * height) < .5;
  if (!stroke.plain) {
    const Matrix& back = stroke.back = shape.Inverse();
    constexpr double NEIGHBOURS = 1.5;
    stroke.reach = {(std::abs(back.a) + std::abs(back.c)) * TILE / 2 + NEIGHBOURS,
                    (std::abs(back.b) + std::abs(back.d)) * TILE / 2 + NEIGHBOURS};
    // The edge is soft for half a pixel of the picture, which may be many of the frame.
    const int beside = 1 + static_cast<int>((std::abs(shape.a) + std::abs(shape.c)) / 2),
              above = 1 + static_cast<int>((std::abs(shape.b) + std::abs(shape.d)) / 2);
    all = {stroke.x - beside, stroke.y - above, static_cast<int>(box.w) + 1 + 2 * beside,
           static_cast<int>(box.h) + 1 + 2 * above};
  }
  if (SDL_IntersectRect(&all, &clip, &stroke.area)) Add(stroke);
}

void Painter::Fill(const SDL_Rect& area, const Tint& color) {
  Add(Stroke{.picture = nullptr, .area = area, .mix = Mix(color)});
}

void Painter::Add(Stroke stroke) {
  const SDL_Rect frame{0, 0, frame_.w, frame_.h};
  SDL_Rect& area = stroke.area;
  if (!SDL_IntersectRect(&area, &frame, &area)) return;
  const int left = area.x / TILE, top = area.y / TILE;
  stroke.tiles = {left, top, TilesIn(area.x + area.w) - left, TilesIn(area.y + area.h) - top};
  stroke.FindLook();
  strokes_.push_back(stroke);
}

// ---- the frame

Painter::Tile& Painter::TileAt(int column, int row) { return tiles_[static_cast<size_t>(row * columns_ + column)]; }

SDL_Rect Painter::Area(int column, int row, int count) const {
  const int x = column * TILE, y = row * TILE;
  return {x, y, std::min(count * TILE, frame_.w - x), std::min(TILE, frame_.h - y)};
}

void Painter::Finish() {
  for (Stroke& stroke : std::views::reverse(strokes_)) Judge(stroke);
  const auto changed = std::ranges::count_if(tiles_, &Tile::Changed);
  // One core does it with less work, but a large screen would keep it too long. Rows that lie together share much of
  // what they read.
  constexpr int ENOUGH_FOR_ONE = 5000, TOGETHER = 4;
  if (changed > ENOUGH_FOR_ONE) {
    crew_.Share((rows_ + TOGETHER - 1) / TOGETHER, [&](int part) {
      for (int row = part * TOGETHER; row < std::min((part + 1) * TOGETHER, rows_); ++row) PaintRow(row);
    });
  } else if (changed > 0) {
    for (int row = 0; row < rows_; ++row) PaintRow(row);
  }
  for (Tile& tile : tiles_) {
    tile.taken = tile.taken && !tile.Changed();
    tile.before = std::exchange(tile.look, 0);
    tile.full = false;
  }
  strokes_.clear();
  covers_.clear();
  BeginBlack();
}

// What the stroke means for each tile, when all in front of it have been judged.
void Painter::Judge(Stroke& stroke) {
  const SDL_Rect& tiles = stroke.tiles;
  stroke.covers = covers_.size();
  covers_.resize(covers_.size() + static_cast<size_t>(tiles.w * tiles.h));
  Cover* cover = &covers_[stroke.covers];
  for (int row = tiles.y; row < tiles.y + tiles.h; ++row) {
    Tile* tile = &TileAt(tiles.x, row);
    for (SDL_Rect area = Area(tiles.x, row); area.x < stroke.area.x + stroke.area.w; area.x += TILE, ++tile, ++cover) {
      *cover = tile->full ? Cover::Clear : stroke.CoverOf(area);
      if (*cover == Cover::Clear) continue;
      Stir(tile->look, stroke.look);
      tile->full = *cover == Cover::Whole;
    }
  }
}

void Painter::PaintRow(int row) {
  const Tile* const tiles = &TileAt(0, row);
  if (std::none_of(tiles, tiles + columns_, [](const Tile& tile) { return tile.Changed(); })) return;
  for (const Stroke& stroke : strokes_) {
    const SDL_Rect& touched = stroke.tiles;
    if (row < touched.y || row >= touched.y + touched.h) continue;
    const Cover* const covers = &covers_[stroke.covers + static_cast<size_t>((row - touched.y) * touched.w)];
    const auto needed = [&](int column) { return tiles[column].Changed() ? covers[column - touched.x] : Cover::Clear; };
    // Neighbours that are covered alike are painted together.
    const int end = touched.x + touched.w;
    for (int column = touched.x, next; column < end; column = next) {
      const Cover cover = needed(column);
      for (next = column + 1; next < end && needed(next) == cover;) ++next;
      SDL_Rect part = Area(column, row, next - column);
      if (cover != Cover::Clear && SDL_IntersectRect(&part, &stroke.area, &part)) stroke.Paint(frame_, part, cover);
    }
  }
}

std::vector<SDL_Rect> Painter::TakeChanges() {
  std::vector<SDL_Rect> changes;
  for (int row = 0; row < rows_; ++row) {
    for (int column = 0, next; column < columns_; column = next) {
      for (next = column; next < columns_ && !std::exchange(TileAt(next, row).taken, true);) ++next;
      if (next > column) changes.push_back(Area(column, row, next - column));
      next = std::max(next, column + 1);
    }
  }
  return changes;
}

}  // namespace engine
