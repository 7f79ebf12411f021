#include "game/shared/interface/frame.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <string>

namespace interface {

using namespace engine;

namespace {

double Fit(const FrameSide& side, double text) {
  if (side.fixed > 0) return side.fixed;
  double size = text + side.border;
  if (side.min > 0) size = std::max(size, side.min);
  if (side.max > 0) size = std::min(size, side.max);
  return size;
}

// The four lines that cut one direction into corner, middle and corner. Whole numbers keep the edges sharp.
std::array<double, 4> Lines(const FrameSide& side, double size) {
  const double half = std::floor(size / 2);
  return {-half, -half + side.corner, half - side.corner, half};
}

}  // namespace

Vec GetParamsForGrid(const FrameRules& rules, Vec text) { return {Fit(rules.w, text.x), Fit(rules.h, text.y)}; }

void FrameGridSet(std::string_view name, const FrameRules& rules, Vec size) {
  const double w = std::max(size.x, 2 * rules.w.corner + rules.w.mid);
  const double h = std::max(size.y, 2 * rules.h.corner + rules.h.mid);
  const auto columns = Lines(rules.w, w), rows = Lines(rules.h, h);
  std::array<Vec, 16> corners;
  for (size_t i = 0; i < corners.size(); ++i) corners[i] = {columns[i % 4], rows[i / 4]};

  const std::string frame(name);
  Object("grd_" + frame).SetGrid(corners).SetHitArea({-w / 2, -h / 2, w, h});

  struct Point {
    const char* suffix;
    double x, y;
  };
  for (const auto& [suffix, x, y] :
       {Point{"_mid", 0, 0}, Point{"_top", 0, -1}, Point{"_bot", 0, 1}, Point{"_lft", -1, 0}, Point{"_rgt", 1, 0},
        Point{"_lft_top", -1, -1}, Point{"_rgt_top", 1, -1}, Point{"_lft_bot", -1, 1}, Point{"_rgt_bot", 1, 1}}) {
    Object("pnt_" + frame + suffix).SetPosition({x * w / 2, y * h / 2});
  }
}

}  // namespace interface
