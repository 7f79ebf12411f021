/*
 * Lends the pixels of an SDL surface to Cairo, so both work on the same memory without a copy.
 * BoxOf finds the pixels a shape covers, a Canvas of that size takes the drawing, and Finish hands
 * the pixels over; Shaped goes this whole way for a picture.
 */
#include "engine/surface.h"

#include <algorithm>
#include <cmath>

#include "engine/pixels.h"

namespace engine {
namespace {

cairo_surface_t* ForCairo(SDL_Surface& surface) {
  return cairo_image_surface_create_for_data(static_cast<unsigned char*>(surface.pixels), CAIRO_FORMAT_ARGB32,
                                             surface.w, surface.h, surface.pitch);
}

}  // namespace

// Without memory for the surface a target of one pixel stands in, so drawing still has somewhere
// to go and Finish returns an empty pointer.
Canvas::Canvas(Vec corner, Vec opposite)
    : corner_(corner),
      surface_(SDL_CreateRGBSurfaceWithFormat(0, std::max(1, static_cast<int>(opposite.x - corner.x)),
                                              std::max(1, static_cast<int>(opposite.y - corner.y)), 32,
                                              SDL_PIXELFORMAT_ARGB8888)),
      target_(surface_ ? ForCairo(*surface_) : cairo_image_surface_create(CAIRO_FORMAT_ARGB32, 1, 1)),
      cairo_(cairo_create(target_)) {}

Canvas::~Canvas() {
  cairo_destroy(cairo_);
  cairo_surface_destroy(target_);
}

void Canvas::SetShape(const Matrix& shape) {
  // Taking the corner off puts the box at pixel 0, 0: what the shape lays at x = -12 lands in the
  // first column when the corner is at -12.
  const cairo_matrix_t matrix{shape.a, shape.b, shape.c, shape.d, shape.e - corner_.x, shape.f - corner_.y};
  cairo_set_matrix(cairo_, &matrix);
}

Surface Canvas::Finish() {
  cairo_surface_flush(target_);
  return std::move(surface_);
}

void MultiplyByAlpha(SDL_Surface& surface) {
  SDL_PremultiplyAlpha(surface.w, surface.h, SDL_PIXELFORMAT_ARGB8888, surface.pixels, surface.pitch,
                       SDL_PIXELFORMAT_ARGB8888, surface.pixels, surface.pitch);
}

void DivideByAlpha(SDL_Surface& surface) {
  for (int y = 0; y < surface.h; ++y) {
    Uint32* row = PixelRow(surface, y);
    for (Uint32* pixel = row; pixel < row + surface.w; ++pixel) {
      const Uint32 alpha = *pixel >> 24;
      if (alpha == 0 || alpha == 255) continue;
      // At alpha 128 a channel of 64 becomes 64 * 255 / 128 = 127. The limit keeps a channel above
      // its alpha from spilling into its neighbour.
      const auto whole = [&](int shift) { return std::min(255u, (*pixel >> shift & 255) * 255 / alpha) << shift; };
      *pixel = alpha << 24 | whole(16) | whole(8) | whole(0);
    }
  }
}

Box BoxOf(const Rect& area, const Matrix& shape) {
  const Rect box = Bounds(Corners(area, shape));
  constexpr double hair = 1e-6;  // no pixel more for a rounding error
  return {{std::floor(box.x + hair), std::floor(box.y + hair)},
          {std::ceil(box.x + box.w - hair), std::ceil(box.y + box.h - hair)}};
}

Surface Shaped(SDL_Surface& from, Matrix shape, Vec& corner) {
  const bool upright = shape.b == 0 && shape.c == 0;
  if (upright) {  // whole pixels, so that no edge is blurred
    // 100 pixels at scale 0.337 make 33.7, so 34, and the scale becomes 0.34; a mirrored picture
    // keeps its minus.
    const auto whole = [](double scale, int size) {
      return std::copysign(std::max(1., std::round(std::abs(scale) * size)), scale) / size;
    };
    shape.a = whole(shape.a, from.w);
    shape.d = whole(shape.d, from.h);
  }
  const Box box = BoxOf({0, 0, static_cast<double>(from.w), static_cast<double>(from.h)}, shape);
  corner = box.from;
  Canvas canvas(box.from, box.to);
  canvas.SetShape(shape);
  cairo_surface_t* source = ForCairo(from);
  cairo_set_source_surface(canvas.Cairo(), source, 0, 0);
  // Repeats the border pixels, so an edge that covers only part of a pixel doesn't turn half
  // transparent. A turned picture needs the empty corners of its box and goes without.
  if (upright) cairo_pattern_set_extend(cairo_get_source(canvas.Cairo()), CAIRO_EXTEND_PAD);
  cairo_paint(canvas.Cairo());
  cairo_surface_destroy(source);
  return canvas.Finish();
}

}  // namespace engine
