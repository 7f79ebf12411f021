/*
 * Turns points about a centre and boxes shapes that an affine map has moved.
 */
#include "engine/geometry.h"

#include <algorithm>
#include <numbers>

namespace engine {

// Maps apply from right to left: the centre goes to the origin, the turn is made there, and it
// goes back. Turn(90, {0, 0}) takes (1, 0) to (0, 1), which lies below since y grows downwards.
Matrix Turn(double degrees, Vec centre) {
  const double angle = degrees * std::numbers::pi / 180, sine = std::sin(angle), cosine = std::cos(angle);
  return Matrix{1, 0, 0, 1, centre.x, centre.y} * Matrix{cosine, sine, -sine, cosine, 0, 0} *
         Matrix{1, 0, 0, 1, -centre.x, -centre.y};
}

std::vector<Vec> Corners(const Rect& area, const Matrix& shape) {
  const double right = area.x + area.w, bottom = area.y + area.h;
  return {shape * Vec{area.x, area.y}, shape * Vec{right, area.y}, shape * Vec{right, bottom},
          shape * Vec{area.x, bottom}};
}

Rect Bounds(const std::vector<Vec>& points) {
  if (points.empty()) return {};
  const auto [left, right] = std::ranges::minmax(points, {}, &Vec::x);
  const auto [top, bottom] = std::ranges::minmax(points, {}, &Vec::y);
  return {left.x, top.y, right.x - left.x, bottom.y - top.y};
}

}  // namespace engine
