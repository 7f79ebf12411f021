#include "engine/paint.h"

#include <algorithm>
#include <atomic>
#include <cmath>
#include <condition_variable>
#include <cstring>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

namespace engine {
namespace {

// ---- four pixels at a time

using Bytes = uint8_t __attribute__((vector_size(16)));   // four pixels
using Lanes = uint16_t __attribute__((vector_size(16)));  // two pixels, with room to multiply
using Longs = uint64_t __attribute__((vector_size(16)));

Bytes Load(const Uint32* pixels) {
  Bytes bytes;
  std::memcpy(&bytes, pixels, sizeof bytes);
  return bytes;
}
void Store(Uint32* pixels, Bytes bytes) { std::memcpy(pixels, &bytes, sizeof bytes); }

Lanes First(Bytes b) {
  return Lanes(__builtin_shufflevector(b, Bytes{}, 0, 16, 1, 17, 2, 18, 3, 19, 4, 20, 5, 21, 6, 22, 7, 23));
}
Lanes Second(Bytes b) {
  return Lanes(__builtin_shufflevector(b, Bytes{}, 8, 24, 9, 25, 10, 26, 11, 27, 12, 28, 13, 29, 14, 30, 15, 31));
}
Bytes Pack(Lanes first, Lanes second) {
  return __builtin_shufflevector(Bytes(first), Bytes(second), 0, 2, 4, 6, 8, 10, 12, 14, 16, 18, 20, 22, 24, 26, 28,
                                 30);
}

// The product of two shares of 255, rounded.
Lanes Times(Lanes a, Lanes b) {
  const Lanes product = a * b + 128;
  return (product + (product >> 8)) >> 8;
}

Lanes Over(Lanes below, Lanes above) {
  const Lanes alpha = __builtin_shufflevector(above, above, 3, 3, 3, 3, 7, 7, 7, 7);
  return above + Times(below, 255 - alpha);
}
Lanes Plus(Lanes below, Lanes above) {
  const Lanes sum = below + above;
  return sum > 255 ? Lanes{} + 255 : sum;
}

struct Mix {
  Lanes factors;
  bool plain, additive;
};

Mix MixOf(const Tint& tint) {
  const auto share = [&](double level) {
    return static_cast<uint16_t>(std::lround(std::clamp(level * tint.alpha, 0., 1.) * 255));
  };
  const uint16_t b = share(tint.color.b), g = share(tint.color.g), r = share(tint.color.r), a = share(1);
  const Lanes factors{b, g, r, a, b, g, r, a};
  return {factors, (b & g & r & a) == 255, tint.additive};
}

inline Bytes Blend(Bytes below, Bytes above, const Mix& mix) {
  Lanes first = First(above), second = Second(above);
  if (!mix.plain) {
    first = Times(first, mix.factors);
    second = Times(second, mix.factors);
  }
  return mix.additive ? Pack(Plus(First(below), first), Plus(Second(below), second))
                      : Pack(Over(First(below), first), Over(Second(below), second));
}

void BlendRow(Uint32* below, const Uint32* above, int count, const Mix& mix) {
  for (; count >= 4; count -= 4, below += 4, above += 4) {
    const Bytes pixels = Load(above);
    const auto halves = Longs(pixels);
    if ((halves[0] | halves[1]) != 0) Store(below, Blend(Load(below), pixels, mix));
  }
  if (count == 0) return;
  const size_t bytes = static_cast<size_t>(count) * sizeof(Uint32);
  Uint32 last[4]{}, over[4]{};
  std::memcpy(last, below, bytes);
  std::memcpy(over, above, bytes);
  Store(last, Blend(Load(last), Load(over), mix));
  std::memcpy(below, last, bytes);
}

// ---- rows of pictures

const Uint32* Row(const SDL_Surface& surface, int y) {
  return reinterpret_cast<const Uint32*>(static_cast<const Uint8*>(surface.pixels) + y * surface.pitch);
}
Uint32* Row(SDL_Surface& surface, int y) { return const_cast<Uint32*>(Row(std::as_const(surface), y)); }

// Places between pixels are numbers with 16 bits behind the point.
constexpr int ONE = 1 << 16;

struct Place {
  int x, y;
  Place operator+(Place step) const { return {x + step.x, y + step.y}; }
};

// The pixels around a place: two neighbours of a row and the two below them.
struct Around {
  Longs above, below;  // in their first halves
};

// What runs over in between falls away again.
inline Lanes Down(Around pixels, int y) {
  const Lanes from = First(Bytes(pixels.above)), to = First(Bytes(pixels.below));
  return ((from << 8) + (to - from) * static_cast<uint16_t>(y >> 8 & 255) + 128) >> 8;
}
// Then left and right, for two places at once.
inline Lanes Across(Lanes first, Lanes second, int firstX, int secondX) {
  const auto from = Lanes(__builtin_shufflevector(Longs(first), Longs(second), 0, 2)),
             to = Lanes(__builtin_shufflevector(Longs(first), Longs(second), 1, 3));
  const auto a = static_cast<uint16_t>(firstX >> 8 & 255), b = static_cast<uint16_t>(secondX >> 8 & 255);
  return ((from << 8) + (to - from) * Lanes{a, a, a, a, b, b, b, b} + 128) >> 8;
}

// True when the four pixels around a place all lie in the picture.
bool IsInside(const SDL_Surface& picture, Place at) {
  return static_cast<unsigned>(at.x >> 16) < static_cast<unsigned>(picture.w - 1) &&
         static_cast<unsigned>(at.y >> 16) < static_cast<unsigned>(picture.h - 1);
}

inline Around FindInside(const SDL_Surface& picture, Place at) {
  Uint64 above, below;
  const Uint32* row = Row(picture, at.y >> 16) + (at.x >> 16);
  std::memcpy(&above, row, sizeof above);
  std::memcpy(&below, row + picture.pitch / 4, sizeof below);
  return {Longs{above, 0}, Longs{below, 0}};
}

// Beyond the picture everything is clear.
Around FindAtEdge(const SDL_Surface& picture, Place at) {
  const int column = at.x >> 16, row = at.y >> 16;
  const auto pixel = [&](int x, int y) -> Uint64 {
    return x >= 0 && y >= 0 && x < picture.w && y < picture.h ? Row(picture, y)[x] : 0;
  };
  return {Longs{pixel(column, row) | pixel(column + 1, row) << 32, 0},
          Longs{pixel(column, row + 1) | pixel(column + 1, row + 1) << 32, 0}};
}

// The picture's colours at four places in a row.
template <Around (*find)(const SDL_Surface&, Place)>
Bytes Sample(const SDL_Surface& picture, Place at, Place step) {
  const Place second = at + step, third = second + step, fourth = third + step;
  const Around a = find(picture, at), b = find(picture, second), c = find(picture, third), d = find(picture, fourth);
  const Longs all = a.above | a.below | b.above | b.below | c.above | c.below | d.above | d.below;
  if (all[0] == 0) return Bytes{};
  return Pack(Across(Down(a, at.y), Down(b, second.y), at.x, second.x),
              Across(Down(c, third.y), Down(d, fourth.y), third.x, fourth.x));
}

// In a picture that isn't turned, all places of a target's row lie between the same two rows. Those are mixed once.
class MixedRow {
 public:
  // The places from `x` to `last`, all of them inside.
  MixedRow(const SDL_Surface& picture, int y, int x, int last) : pixels_(Room(picture.w)) {
    const Uint32 *above = Row(picture, y >> 16), *below = Row(picture, (y >> 16) + 1);
    const auto share = static_cast<uint16_t>(y >> 8 & 255);
    const auto mix = [&](Lanes from, Lanes to) { return ((from << 8) + (to - from) * share + 128) >> 8; };
    for (int column = x >> 16; column <= (last >> 16) + 1; column += 4) {
      const int four = std::min(column, picture.w - 4);
      const Bytes a = Load(above + four), b = Load(below + four);
      const Lanes mixed[]{mix(First(a), First(b)), mix(Second(a), Second(b))};
      std::memcpy(pixels_ + four, mixed, sizeof mixed);
    }
  }
  Bytes Sample(int x, int step) const {
    const int second = x + step, third = second + step, fourth = third + step;
    const Lanes a = Find(x), b = Find(second), c = Find(third), d = Find(fourth);
    const auto all = Longs(a | b | c | d);
    if ((all[0] | all[1]) == 0) return Bytes{};
    return Pack(Across(a, b, x, second), Across(c, d, third, fourth));
  }

 private:
  static Uint64* Room(int width) {
    static thread_local std::vector<Uint64> room;
    if (room.size() < static_cast<size_t>(width)) room.resize(static_cast<size_t>(width));
    return room.data();
  }
  Lanes Find(int x) const {
    Lanes both;
    std::memcpy(&both, pixels_ + (x >> 16), sizeof both);
    return both;
  }

  Uint64* pixels_;  // with 16 bits for each colour
};

// Columns of the target, from the first to the one behind the last.
struct Span {
  int from, to;
};

// Where a value that grows by `step` a column lies between two others.
Span Within(Span span, double start, double step, double least, double most) {
  if (step == 0) return start > least && start < most ? span : Span{0, 0};
  double from = (least - start) / step, to = (most - start) / step;
  if (from > to) std::swap(from, to);
  return {std::max<int>(span.from, static_cast<int>(std::ceil(std::clamp(from, -1e6, 1e6)))),
          std::min<int>(span.to, static_cast<int>(std::floor(std::clamp(to, -1e6, 1e6))) + 1)};
}

// ---- all cores paint together

// Parts of a frame, taken by whoever has time.
struct Job {
  const std::function<void(int)>& paint;
  const int parts;
  std::atomic<int> next = 0, left = parts;

  void Work() {
    for (int part = next++; part < parts; part = next++) {
      paint(part);
      if (--left == 0) left.notify_one();
    }
  }
};

class Crew {
 public:
  Crew() {
    const int cores = static_cast<int>(std::thread::hardware_concurrency());
    for (int helper = 1; helper < std::min(cores, 4); ++helper) helpers_.emplace_back([this] { Help(); });
  }
  ~Crew() {
    Give(nullptr);
    for (std::thread& helper : helpers_) helper.join();
  }

  // Nobody waits for a helper who hasn't begun: the others then do everything.
  void Paint(int parts, const std::function<void(int)>& paint) {
    const std::shared_ptr<Job> job(new Job{paint, parts});
    Give(job);
    job->Work();
    for (int left = job->left; left > 0; left = job->left) job->left.wait(left);
  }

 private:
  void Give(std::shared_ptr<Job> job) {
    {
      const std::lock_guard lock(mutex_);
      job_ = std::move(job);
      ++given_;
    }
    wake_.notify_all();
  }
  void Help() {
    std::unique_lock lock(mutex_);
    for (int seen = 0;;) {
      wake_.wait(lock, [&] { return given_ != seen; });
      seen = given_;
      const auto job = job_;
      if (!job) return;
      lock.unlock();
      job->Work();
      lock.lock();
    }
  }

  std::mutex mutex_;
  std::condition_variable wake_;
  std::shared_ptr<Job> job_;
  int given_ = 0;
  std::vector<std::thread> helpers_;
};
std::unique_ptr<Crew> crew;

}  // namespace

void SendHelpersHome() { crew.reset(); }

// ---- the frame

struct Painter::Stroke {
  const SDL_Surface* picture;  // none for a single colour
  SDL_Rect area;
  Mix mix;
  bool plain = false, covers = false;
  int x = 0, y = 0;  // of a picture that is only copied
  Matrix back = {};  // of any other: from the target's pixels to its own

  void PaintRow(SDL_Surface& target, int row) const {
    if (!picture) return FillRow(target, row);
    if (!plain) return PaintShaped(target, row);
    Uint32* below = Row(target, row) + area.x;
    const Uint32* above = Row(*picture, row - y) + area.x - x;
    covers ? void(std::copy_n(above, area.w, below)) : BlendRow(below, above, area.w, mix);
  }

  // Nothing painted there before will be seen.
  bool Hides(const SDL_Rect& part) const {
    SDL_Rect common;
    if (!covers || !SDL_IntersectRect(&area, &part, &common) || !SDL_RectEquals(&common, &part)) return false;
    if (plain) return true;
    const double right = part.x + part.w - 1, bottom = part.y + part.h - 1;
    return HasAllOf({part.x * 1., part.y * 1.}) && HasAllOf({right, part.y * 1.}) && HasAllOf({part.x * 1., bottom}) &&
           HasAllOf({right, bottom});
  }

 private:
  // At its edge a shaped picture is half clear.
  bool HasAllOf(Vec pixel) const {
    constexpr double ROUNDING = .1;
    const Vec at = back * (pixel + Vec{.5, .5}) - Vec{.5, .5};
    return at.x > ROUNDING && at.y > ROUNDING && at.x < picture->w - 1 - ROUNDING && at.y < picture->h - 1 - ROUNDING;
  }
  void FillRow(SDL_Surface& target, int row) const {
    const Uint32 white[]{~0u, ~0u, ~0u, ~0u};
    for (int done = 0; done < area.w; done += 4) {
      BlendRow(Row(target, row) + area.x + done, white, std::min(4, area.w - done), mix);
    }
  }
  void PaintShaped(SDL_Surface& target, int row) const {
    const auto fixed = [](double number) { return static_cast<int>(std::lround(number * ONE)); };
    const Vec start = back * Vec{.5, row + .5} - Vec{.5, .5};
    const Span seen =
        Within(Within({area.x, area.x + area.w}, start.x, back.a, -1, picture->w), start.y, back.b, -1, picture->h);
    if (seen.from >= seen.to) return;
    static thread_local std::vector<Uint32> line;
    line.resize(static_cast<size_t>(area.w) + 3);
    const Place step{fixed(back.a), fixed(back.b)};
    Place at{fixed(start.x + back.a * seen.from), fixed(start.y + back.b * seen.from)};
    int column = seen.from;
    const auto next = [&](Bytes pixels) {
      Store(&line[static_cast<size_t>(column - seen.from)], pixels);
      column += 4;
      at = at + step + step + step + step;
    };
    const auto fourInside = [&] {
      return IsInside(*picture, at) && IsInside(*picture, {at.x + 3 * step.x, at.y + 3 * step.y});
    };
    while (column < seen.to && !fourInside()) next(Sample<FindAtEdge>(*picture, at, step));
    if (column < seen.to && step.y == 0 && step.x > 0 && step.x < 2 * ONE && picture->w >= 4) {
      const int end = std::min(at.x + (seen.to - column + 2) * step.x, (picture->w - 1) * ONE - 1);
      const MixedRow mixed(*picture, at.y, at.x, end);
      while (column < seen.to && at.x + 3 * step.x <= end) next(mixed.Sample(at.x, step.x));
    }
    while (column < seen.to) {
      next(fourInside() ? Sample<FindInside>(*picture, at, step) : Sample<FindAtEdge>(*picture, at, step));
    }
    BlendRow(Row(target, row) + seen.from, line.data(), seen.to - seen.from, mix);
  }
};

Painter::Painter(SDL_Surface& target) : target_(target) {}
Painter::~Painter() = default;

void Painter::Add(const SDL_Surface& picture, const SDL_Rect& clip, const Matrix& shape, const Tint& tint) {
  const double width = picture.w, height = picture.h;
  const Vec corners[]{shape * Vec{}, shape * Vec{width, 0}, shape * Vec{0, height}, shape * Vec{width, height}};
  const auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
  const auto [top, bottom] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
  if (!(right - left < 1e5 && bottom - top < 1e5)) return;
  Stroke stroke{.picture = &picture, .area = {}, .mix = MixOf(tint)};
  // A picture that is neither turned nor scaled is copied to whole pixels, which keeps it sharp.
  stroke.plain = shape.a > 0 && shape.d > 0 && std::abs(corners[3].x - corners[0].x - width) < 1 &&
                 std::abs(corners[3].y - corners[0].y - height) < 1 && std::abs(shape.b * width) < .5 &&
                 std::abs(shape.c * height) < .5;
  SDL_BlendMode mode = SDL_BLENDMODE_BLEND;
  SDL_GetSurfaceBlendMode(const_cast<SDL_Surface*>(&picture), &mode);
  stroke.covers = mode == SDL_BLENDMODE_NONE && stroke.mix.plain && !tint.additive;
  stroke.x = static_cast<int>(std::lround(left));
  stroke.y = static_cast<int>(std::lround(top));
  stroke.back = shape.Inverse();
  const SDL_Rect all = stroke.plain ? SDL_Rect{stroke.x, stroke.y, picture.w, picture.h}
                                    : SDL_Rect{stroke.x - 1, stroke.y - 1, static_cast<int>(right - left) + 3,
                                               static_cast<int>(bottom - top) + 3},
                 screen{0, 0, target_.w, target_.h};
  if (!SDL_IntersectRect(&all, &clip, &stroke.area) || !SDL_IntersectRect(&stroke.area, &screen, &stroke.area)) return;
  strokes_.push_back(stroke);
}

void Painter::Fill(const SDL_Rect& area, const Tint& color) {
  Stroke stroke{.picture = nullptr, .area = {}, .mix = MixOf(color)};
  const SDL_Rect screen{0, 0, target_.w, target_.h};
  if (SDL_IntersectRect(&area, &screen, &stroke.area)) strokes_.push_back(stroke);
}

// Some rows after others: what is painted over again and again then stays near the core.
void Painter::Finish() {
  constexpr int ROWS = 32;
  if (!crew) crew = std::make_unique<Crew>();
  crew->Paint((target_.h + ROWS - 1) / ROWS, [this](int number) {
    const int top = number * ROWS, bottom = std::min(top + ROWS, target_.h);
    const SDL_Rect part{0, top, target_.w, bottom - top};
    size_t first = strokes_.size();
    while (first > 0 && !strokes_[first - 1].Hides(part)) --first;
    for (size_t i = first > 0 ? first - 1 : 0; i < strokes_.size(); ++i) {
      const Stroke& stroke = strokes_[i];
      const int from = std::max(top, stroke.area.y), to = std::min(bottom, stroke.area.y + stroke.area.h);
      for (int row = from; row < to; ++row) stroke.PaintRow(target_, row);
    }
  });
  strokes_.clear();
}

}  // namespace engine
