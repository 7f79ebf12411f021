// Points, rectangles and colours of the play field. y grows downwards; one unit is one pixel of a 1024 by 768 window.
#pragma once

#include <cmath>
#include <vector>

namespace engine {

struct Vec {
  double x = 0, y = 0;
  friend Vec operator+(Vec a, Vec b) { return {a.x + b.x, a.y + b.y}; }
  friend Vec operator-(Vec a, Vec b) { return {a.x - b.x, a.y - b.y}; }
  friend Vec operator*(Vec a, double f) { return {a.x * f, a.y * f}; }
  friend bool operator==(Vec, Vec) = default;
};

struct Rect {
  double x = 0, y = 0, w = 0, h = 0;
  bool Contains(Vec p) const { return p.x >= x && p.y >= y && p.x < x + w && p.y < y + h; }
  bool Empty() const { return w <= 0 || h <= 0; }
  constexpr Vec Centre() const { return {x + w / 2, y + h / 2}; }
  friend bool operator==(Rect, Rect) = default;
};

// The play field, and the wide one that a wide window shows.
inline constexpr Rect FIELD{0, 0, 1024, 768}, WIDE_FIELD{-171, 0, 1366, 768};

// An affine map: where a point of a thing lies on the field, or in another thing.
struct Matrix {
  double a = 1, b = 0, c = 0, d = 1, e = 0, f = 0;

  Vec operator*(Vec p) const { return {a * p.x + c * p.y + e, b * p.x + d * p.y + f}; }
  Matrix operator*(const Matrix& m) const {
    const Vec origin = *this * Vec{m.e, m.f};
    return {a * m.a + c * m.b, b * m.a + d * m.b, a * m.c + c * m.d, b * m.c + d * m.d, origin.x, origin.y};
  }
  double Determinant() const { return a * d - b * c; }
  // A map that flattens everything has no inverse; it then answers itself undone as far as that goes: the origin.
  Matrix Inverse() const {
    const double size = Determinant();
    if (std::abs(size) < 1e-12) return {0, 0, 0, 0, 0, 0};
    return {d / size, -b / size, -c / size, a / size, (c * f - d * e) / size, (b * e - a * f) / size};
  }
};

// Clockwise, about a point that stays.
Matrix Turn(double degrees, Vec centre);

// The corners of a rectangle, one after the other around it, where `shape` maps them to.
std::vector<Vec> Corners(const Rect& area, const Matrix& shape = {});
// The smallest rectangle that holds all points.
Rect Bounds(const std::vector<Vec>& points);

// Factors from 0 to 1 that a picture is multiplied with.
struct Color {
  double r = 1, g = 1, b = 1;
  static Color Grey(double level) { return {level, level, level}; }
  friend bool operator==(Color, Color) = default;
};

}  // namespace engine
