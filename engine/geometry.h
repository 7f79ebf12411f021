// Points, rectangles and colours of the play field. y grows downwards; one unit is one pixel of a 1024 by 768 window.
#pragma once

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
  Vec Centre() const { return {x + w / 2, y + h / 2}; }
  friend bool operator==(Rect, Rect) = default;
};

// Factors from 0 to 1 that a picture is multiplied with.
struct Color {
  double r = 1, g = 1, b = 1;
  static Color Grey(double level) { return {level, level, level}; }
  friend bool operator==(Color, Color) = default;
};

}  // namespace engine
