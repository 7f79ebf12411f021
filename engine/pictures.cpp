/*
 * Keeps pictures in memory under a key, their path or path and shape. A request looks up the
 * entry, or makes it and puts it in a queue, from which reader threads take it to load and shape
 * its pixels. Without a renderer the reader also makes the sheet; with one, the texture is made
 * later, on the thread of the caller who fetches the picture. One mutex guards entries, queues and
 * counts, but is free while a file is read. Before Open and after Close, requests get nothing.
 */
#include "engine/pictures.h"

#include <SDL_image.h>
#include <malloc.h>

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <list>
#include <memory>
#include <mutex>
#include <optional>
#include <thread>
#include <unordered_map>
#include <vector>

#include "engine/document.h"
#include "engine/pixels.h"
#include "engine/platform.h"
#include "engine/surface.h"

namespace engine::pictures {
namespace {

constexpr int READERS = 3;
// This comes on top of what the last frame used, and is enough for about 37 pictures of 1024 by
// 1024 at 4 bytes a pixel.
constexpr size_t MOST_BYTES_UNSEEN = 150u << 20;
// While a window is dragged larger, every size would like shapes of its own.
constexpr size_t MOST_SHAPES_WAITING = 200;

struct Entry {
  std::string path;
  std::optional<Matrix> shape;
  Picture picture;
  Surface surface;  // read, and not yet a texture
  bool read = false;
  int frame = 0;  // that used it last
  std::list<std::string>::iterator use;

  Entry() = default;
  Entry(const Entry&) = delete;
  Entry& operator=(const Entry&) = delete;
  ~Entry() {
    if (picture.texture) SDL_DestroyTexture(picture.texture);
  }
  size_t Bytes() const { return static_cast<size_t>(picture.width) * static_cast<size_t>(picture.height) * 4; }
};

struct State {
  SDL_Renderer* renderer = nullptr;
  std::unordered_map<std::string, std::unique_ptr<Entry>> entries;
  std::list<std::string> uses;      // the last used first
  size_t bytes = 0, bytesSeen = 0;  // of all pictures, and of those that the frame uses
  int frame = 0;

  std::mutex mutex;
  // Idle readers and callers who wait for a picture both sleep on this, so notify_one could wake
  // the wrong one.
  std::condition_variable changed;
  std::deque<Entry*> waiting, shapesWaiting;
  bool stops = false;
  std::vector<std::thread> readers;
};
std::unique_ptr<State> state;

bool IsOpaque(const SDL_Surface& surface) {
  for (int y = 0; y < surface.h; ++y) {
    const Uint32* row = PixelRow(surface, y);
    if (!std::all_of(row, row + surface.w, [](Uint32 pixel) { return pixel >> 24 == 255; })) return false;
  }
  return true;
}

void FindCover(const SDL_Surface& surface, Picture& picture) {
  for (int y = 0; y < Picture::CELLS; ++y) {
    // Takes the middle of each cell: of 64 rows, cell 0 looks at row 1 and cell 31 at row 63.
    const Uint32* row = PixelRow(surface, (2 * y + 1) * surface.h / (2 * Picture::CELLS));
    for (int x = 0; x < Picture::CELLS; ++x) {
      const Uint32 alpha = row[(2 * x + 1) * surface.w / (2 * Picture::CELLS)] >> 24;
      // Alpha 10 becomes 80, and from 32 on the cover is full.
      picture.cover[static_cast<size_t>(y) * Picture::CELLS + static_cast<size_t>(x)] =
          static_cast<Uint8>(std::min(255u, alpha * 8));
    }
  }
}

// Runs without the lock, since nobody else touches the picture until Work marks the entry as read.
// A failure leaves the picture empty but the entry is still marked, so the file isn't tried again
// while the entry lasts.
void Read(Entry& entry) {
  const Surface loaded(IMG_Load((FileOfAsset(entry.path) + ".png").c_str()));
  if (!loaded) {
    Report(FileOfAsset(entry.path) + ".png can't be read: " + IMG_GetError());
    return;
  }
  Surface surface(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_ARGB8888, 0));
  if (surface && !state->renderer) MultiplyByAlpha(*surface);
  if (surface && entry.shape) surface = Shaped(*surface, *entry.shape, entry.picture.corner);
  if (!surface) return;
  entry.picture.opaque = IsOpaque(*surface);
  FindCover(*surface, entry.picture);
  entry.picture.width = surface->w;
  entry.picture.height = surface->h;
  if (state->renderer) {
    entry.surface = std::move(surface);
  } else {
    entry.picture.sheet.emplace(std::move(surface));
  }
}

// First what isn't seen at all yet, then the newest shape.
Entry& NextToRead() {
  Entry* next = nullptr;
  if (state->waiting.empty()) {
    next = state->shapesWaiting.back();
    state->shapesWaiting.pop_back();
  } else {
    next = state->waiting.front();
    state->waiting.pop_front();
  }
  return *next;
}

void Work() {
  std::unique_lock lock(state->mutex);
  while (true) {
    state->changed.wait(lock, [] { return state->stops || !state->waiting.empty() || !state->shapesWaiting.empty(); });
    if (state->stops) return;
    Entry& entry = NextToRead();
    lock.unlock();
    Read(entry);
    lock.lock();
    entry.read = true;
    state->bytes += entry.Bytes();
    state->changed.notify_all();
  }
}

void MakeTexture(Entry& entry) {
  entry.picture.texture = SDL_CreateTextureFromSurface(state->renderer, entry.surface.get());
  if (entry.picture.texture) {
    SDL_SetTextureScaleMode(entry.picture.texture, SDL_ScaleModeLinear);
  } else {
    Trace(std::string("no room for a picture: ") + SDL_GetError());
  }
  // Goes even if there is no texture, so WhenRead doesn't try again and gives null from then on.
  entry.surface.reset();
}

// Drops the shape that has waited longest, which NextToRead would take last. No reader can be at
// work on it, since readers first take an entry out of the queue, and its bytes aren't counted
// yet.
void ForgetOldestShape() {
  if (state->shapesWaiting.size() < MOST_SHAPES_WAITING) return;
  const auto use = state->shapesWaiting.front()->use;
  state->shapesWaiting.pop_front();
  // The key lies in the list, so its node there must go last.
  state->entries.erase(*use);
  state->uses.erase(use);
}

// Called with the lock held.
Entry& Find(const std::string& key, const std::string& path, const std::optional<Matrix>& shape) {
  auto& entry = state->entries[key];
  if (!entry) {
    if (shape) ForgetOldestShape();
    entry = std::make_unique<Entry>();
    entry->path = path;
    entry->shape = shape;
    entry->use = state->uses.insert(state->uses.begin(), key);
    (shape ? state->shapesWaiting : state->waiting).push_back(entry.get());
    state->changed.notify_all();
  }
  state->uses.splice(state->uses.begin(), state->uses, entry->use);
  // Several uses in one frame count once. A picture not yet read at its first use adds nothing for
  // that frame.
  const bool again = std::exchange(entry->frame, state->frame) == state->frame;
  if (!again && entry->read) state->bytesSeen += entry->Bytes();
  return *entry;
}

const Picture* WhenRead(std::unique_lock<std::mutex>& lock, Entry& entry, bool wait) {
  if (!entry.read && !wait) return nullptr;
  state->changed.wait(lock, [&] { return entry.read; });
  // Done here and not by a reader, because SDL wants a renderer used from one thread only. Get and
  // GetShaped must be called there.
  if (entry.surface) MakeTexture(entry);
  return entry.picture.texture || entry.picture.sheet ? &entry.picture : nullptr;
}

}  // namespace

double Picture::CoverAt(double x, double y) const {
  // 1 itself is outside, as it would lead to cell 32, and the last is 31.
  if (x < 0 || y < 0 || x >= 1 || y >= 1) return 0;
  return cover[static_cast<size_t>(y * CELLS) * CELLS + static_cast<size_t>(x * CELLS)] / 255.;
}

void Open(SDL_Renderer* renderer) {
  // Readers that still run must be joined before their state is replaced.
  Close();
  state = std::make_unique<State>();
  state->renderer = renderer;
  mallopt(M_MMAP_THRESHOLD, 1 << 18);  // the memory of a picture that goes is free for all, not only for its reader
  IMG_Init(IMG_INIT_PNG);              // before the readers would all do it
  for (int reader = 0; reader < READERS; ++reader) state->readers.emplace_back(Work);
}

void Close() {
  if (!state) return;
  {
    std::lock_guard lock(state->mutex);
    state->stops = true;
  }
  state->changed.notify_all();
  for (std::thread& reader : state->readers) reader.join();
  state.reset();
}

// A picture handed out in one frame outlives the next call of this, but may go in the one after.
// Textures are destroyed here, so it belongs on the renderer's thread.
void ForgetOldest() {
  if (!state) return;
  const std::lock_guard lock(state->mutex);
  const int last = state->frame++;
  const size_t most = MOST_BYTES_UNSEEN + std::exchange(state->bytesSeen, 0);
  constexpr int A_FRAME = 4;  // many at once would be felt
  for (int gone = 0; gone < A_FRAME && state->bytes > most; ++gone) {
    const auto oldest = state->entries.find(state->uses.back());
    // The list is in order of use: if its end was used in the last frame, so was the rest. An
    // unread entry is still held by a queue or a reader.
    if (!oldest->second->read || oldest->second->frame == last) return;
    state->bytes -= oldest->second->Bytes();
    state->entries.erase(oldest);
    state->uses.pop_back();
  }
}

void Ask(const std::string& path) {
  if (!state || path.empty()) return;
  std::lock_guard lock(state->mutex);
  Find(path, path, {});
}

const Picture* Get(const std::string& path, bool wait) {
  if (!state || path.empty()) return nullptr;
  std::unique_lock lock(state->mutex);
  return WhenRead(lock, Find(path, path, {}), wait);
}

// The numbers are taken as raw bytes, so the slightest difference makes another shape.
std::string ShapeKey(const Matrix& shape) {
  const std::array<double, 4> numbers{shape.a, shape.b, shape.c, shape.d};
  return {reinterpret_cast<const char*>(numbers.data()), sizeof numbers};
}

const Picture* GetShaped(const std::string& path, const Matrix& shape, bool wait) {
  if (!state || path.empty()) return nullptr;
  const std::string key = path + ShapeKey(shape);
  std::unique_lock lock(state->mutex);
  // The last two numbers aren't in the key, so they are set to 0 and one entry serves whatever
  // they were.
  return WhenRead(lock, Find(key, path, Matrix{shape.a, shape.b, shape.c, shape.d, 0, 0}), wait);
}

}  // namespace engine::pictures
