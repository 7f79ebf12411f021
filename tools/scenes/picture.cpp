/*
 * Turns SVG pieces into trimmed PNG files and keeps an index of the area each one covers. The
 * constructor loads the index of an earlier run, Add gathers requests under a path hashed from
 * their text, and Draw renders the entries that still need it on several threads. Rendering
 * measures a piece, draws that area and cuts it down to the pixels that show. Draw calls the
 * targets and rewrites the index only after the workers have joined, so targets run on the
 * caller's thread.
 */
#include "tools/scenes/picture.h"

#include <librsvg/rsvg.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <memory>
#include <mutex>
#include <sstream>
#include <thread>

namespace scenes {
namespace {

using engine::Rect;

// Outlines, glows and sprayed edges reach further than the shapes that are measured.
constexpr double MARGIN = 16;
// Nothing that is seen lies further out, however far a pattern goes.
constexpr Rect WORLD{-1400, -1000, 4200, 2800};

struct Unref {
  void operator()(RsvgHandle* handle) const { g_object_unref(handle); }
  void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
  void operator()(cairo_t* cairo) const { cairo_destroy(cairo); }
};
template <class T>
using Held = std::unique_ptr<T, Unref>;

std::string Number(double value) {
  std::ostringstream text;
  text << value;
  return text.str();
}

// Width and height equal the viewBox, so a unit is a pixel until a viewport scales it. The
// definitions stay outside the group, whose id Measure asks for.
std::string ToSvg(const Piece& piece, const Rect& area) {
  return "<svg xmlns=\"http://www.w3.org/2000/svg\" xmlns:xlink=\"http://www.w3.org/1999/xlink\" viewBox=\"" +
         Number(area.x) + " " + Number(area.y) + " " + Number(area.w) + " " + Number(area.h) + "\" width=\"" +
         Number(area.w) + "\" height=\"" + Number(area.h) + "\">" + piece.defs + "<g id=\"the-piece\">" +
         piece.content + "</g></svg>";
}

Held<RsvgHandle> Parse(const std::string& svg, std::string& problem) {
  GError* error = nullptr;
  Held<RsvgHandle> handle(rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error));
  if (error) {
    problem = error->message;
    g_error_free(error);
  }
  return handle;
}

// librsvg can't measure what has a filter, and the margin covers what filters add. What has an opacity it measures in
// the wrong place.
std::string Measurable(std::string svg) {
  // The property becomes "no:url", which is unknown and so ignored. The space in the next pattern
  // spares fill-opacity and its like. Render draws from the unchanged text.
  for (size_t at = 0; (at = svg.find("filter:url", at)) != std::string::npos;) svg.replace(at, 6, "no");
  for (size_t at = 0; (at = svg.find(" opacity=", at)) != std::string::npos;) svg.replace(at, 8, " no");
  return svg;
}

Rect Measure(RsvgHandle* handle, const Rect& world) {
  // This equals the viewBox of the measured text, so the ink comes back in the piece's own units.
  // Ink from 10.4 to 30.4 gives -6 to 47: margin added, limited to the world, rounded outwards.
  const RsvgRectangle viewport{WORLD.x, WORLD.y, WORLD.w, WORLD.h};
  RsvgRectangle ink{};
  if (!rsvg_handle_get_geometry_for_layer(handle, "#the-piece", &viewport, &ink, nullptr, nullptr)) return {};
  // Both sides must be missing, since a level line can have a box without height.
  if (ink.width <= 0 && ink.height <= 0) return {};
  const double left = std::floor(std::max(ink.x - MARGIN, world.x)),
               top = std::floor(std::max(ink.y - MARGIN, world.y));
  const double right = std::ceil(std::min(ink.x + ink.width + MARGIN, world.x + world.w)),
               bottom = std::ceil(std::min(ink.y + ink.height + MARGIN, world.y + world.h));
  return {left, top, std::max(0., right - left), std::max(0., bottom - top)};
}

// The part of the surface that isn't clear, in pixels.
Rect Ink(cairo_surface_t* surface) {
  const int width = cairo_image_surface_get_width(surface), height = cairo_image_surface_get_height(surface),
            stride = cairo_image_surface_get_stride(surface);
  const unsigned char* data = cairo_image_surface_get_data(surface);
  int left = width, right = -1, top = height, bottom = -1;
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      // On little-endian machines byte 3 of an ARGB32 pixel is its alpha; 0 and 1 both count as
      // clear.
      if (data[y * stride + x * 4 + 3] < 2) continue;
      left = std::min(left, x);
      right = std::max(right, x);
      top = std::min(top, y);
      bottom = y;
    }
  }
  if (right < 0) return {};
  return {static_cast<double>(left), static_cast<double>(top), right - left + 1., bottom - top + 1.};
}

void WriteArea(std::ostream& index, const engine::PictureDef& picture) {
  const Rect& area = picture.area;
  index << picture.path << ' ' << area.x << ' ' << area.y << ' ' << area.w << ' ' << area.h;
}

}  // namespace

Gallery::Gallery(std::string folder) : folder_(std::move(folder)) {
  std::filesystem::create_directories(folder_ + "/pictures");
  std::ifstream index(folder_ + "/pictures.txt");
  for (std::string line; std::getline(index, line);) {
    std::istringstream words(line);
    engine::PictureDef picture;
    words >> picture.path >> picture.area.x >> picture.area.y >> picture.area.w >> picture.area.h;
    // An indexed picture whose file has gone is forgotten, so Add treats it as new.
    if (std::filesystem::exists(folder_ + "/" + picture.path + ".png")) known_[picture.path] = picture;
  }
}

void Gallery::Add(const Piece& piece, Target target, const std::string& name) {
  std::ostringstream path;
  path << "pictures/" << std::hex
       << std::hash<std::string>()(piece.defs + piece.content + Number(piece.scale) + (piece.room ? "room" : ""));
  Entry& entry = entries_[path.str()];
  // An empty path means that the lookup has just created the entry. Later requests for the same
  // piece only add their names and targets.
  if (entry.picture.path.empty()) {
    const auto known = known_.find(path.str());
    entry.piece = piece;
    entry.drawn = known != known_.end();
    entry.picture = entry.drawn ? known->second : engine::PictureDef{path.str(), {}};
  }
  if (!name.empty()) entry.names.push_back(name);
  if (target) entry.targets.push_back(std::move(target));
}

void Gallery::Render(Entry& entry) {
  const Held<RsvgHandle> measured = Parse(Measurable(ToSvg(entry.piece, WORLD)), entry.error);
  if (!measured) return;
  const Rect area = Measure(measured.get(), entry.piece.room ? engine::WIDE_FIELD : WORLD);
  if (area.Empty()) return;
  const Held<RsvgHandle> handle = Parse(ToSvg(entry.piece, area), entry.error);
  const double scale = entry.piece.scale;
  const Held<cairo_surface_t> surface(cairo_image_surface_create(
      CAIRO_FORMAT_ARGB32, static_cast<int>(std::ceil(area.w * scale)), static_cast<int>(std::ceil(area.h * scale))));
  const Held<cairo_t> cairo(cairo_create(surface.get()));
  // The size isn't rounded here, unlike the surface's, so dividing pixels by the scale gives exact
  // units below.
  const RsvgRectangle viewport{0, 0, area.w * scale, area.h * scale};
  GError* error = nullptr;
  if (!rsvg_handle_render_document(handle.get(), cairo.get(), &viewport, &error)) {
    entry.error = error->message;
    g_error_free(error);
    return;
  }
  // Cairo must finish pending drawing before Ink reads the pixels directly.
  cairo_surface_flush(surface.get());
  const Rect ink = Ink(surface.get());
  if (ink.Empty()) return;
  // This is a window on the surface's own pixels; painting it into an image of the ink's size
  // leaves out the clear border.
  const Held<cairo_surface_t> cut(cairo_surface_create_for_rectangle(surface.get(), ink.x, ink.y, ink.w, ink.h));
  const Held<cairo_surface_t> copy(
      cairo_image_surface_create(CAIRO_FORMAT_ARGB32, static_cast<int>(ink.w), static_cast<int>(ink.h)));
  const Held<cairo_t> copier(cairo_create(copy.get()));
  cairo_set_source_surface(copier.get(), cut.get(), 0, 0);
  cairo_paint(copier.get());
  const std::string file = folder_ + "/" + entry.picture.path + ".png";
  if (cairo_surface_write_to_png(copy.get(), file.c_str()) != CAIRO_STATUS_SUCCESS) {
    entry.error = "can't write " + file;
    // Workers check this before they take another piece, so one failed write stops the rest.
    full_ = true;
    return;
  }
  // Set last, so the area stays empty after any failure. With area.x -6, ink.x 4 and scale 2, the
  // picture starts at -4.
  entry.picture.area = {area.x + ink.x / scale, area.y + ink.y / scale, ink.w / scale, ink.h / scale};
}

std::vector<std::string> Gallery::Draw(bool complete) {
  std::vector<Entry*> fresh;
  for (auto& [path, entry] : entries_) {
    // The pointers stay valid because map nodes don't move and nothing is added while the workers
    // run.
    if (!entry.drawn) fresh.push_back(&entry);
  }
  std::atomic<size_t> next = 0;
  std::mutex telling;
  size_t drawn = 0;
  const bool shows = isatty(STDERR_FILENO) && !fresh.empty();
  std::vector<std::thread> workers;
  for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) {
    workers.emplace_back([&] {
      // The atomic counter gives each index to one worker, so no two render the same entry.
      for (size_t mine; !full_ && (mine = next++) < fresh.size();) {
        Render(*fresh[mine]);
        const std::lock_guard lock(telling);
        ++drawn;
        if (shows) std::fprintf(stderr, "\rPictures: %zu of %zu drawn", drawn, fresh.size());
      }
    });
  }
  for (std::thread& worker : workers) worker.join();
  if (shows) std::fputc('\n', stderr);

  std::vector<std::string> errors;
  std::ofstream index(folder_ + "/pictures.txt");
  for (auto& [path, entry] : entries_) {
    if (!entry.error.empty()) errors.push_back(entry.error);
    // An empty area means that nothing showed or rendering failed. The targets get an empty
    // picture, and without an index line the piece is tried again next run.
    const bool clear = entry.picture.area.Empty();
    for (const Target& target : entry.targets) target(clear ? engine::PictureDef{} : entry.picture);
    if (clear) continue;
    WriteArea(index, entry.picture);
    for (const std::string& name : entry.names) index << ' ' << name;
    index << '\n';
  }
  for (const auto& [path, picture] : known_) {
    if (entries_.contains(path)) continue;
    if (complete) {
      std::filesystem::remove(folder_ + "/" + path + ".png");
    } else {
      // Keeping the line lets the next run find this picture; its names weren't read back.
      WriteArea(index, picture);
      index << '\n';
    }
  }
  // Without an index the next run knows no pictures and draws them afresh, rather than relying on
  // a partly written list.
  if (!index.flush()) {
    errors.push_back("can't write " + folder_ + "/pictures.txt");
    std::filesystem::remove(folder_ + "/pictures.txt");
  }
  return errors;
}

}  // namespace scenes
