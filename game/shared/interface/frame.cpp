/*
 * Sizes a nine-slice frame around a text, cuts its grid and puts its edge points in place.
 * GetParamsForGrid only works out the size that the rules ask for. FrameGridSet may enlarge it to
 * make room for the corners and answers what it used, so a caller goes by the answer.
 */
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
  // The upper limit comes last, so it wins where it lies below the lower one.
  if (side.max > 0) size = std::min(size, side.max);
  return size;
}

// The four lines that cut one direction into corner, middle and corner. Whole numbers keep the edges sharp.
std::array<double, 4> Lines(double corner, double size) {
  // An odd size loses its half units: 301 with a corner of 40 gives -150, -110, 110 and 150.
  const double half = std::floor(size / 2);
  return {-half, -half + corner, half - corner, half};
}

}  // namespace

Vec GetParamsForGrid(const FrameRules& rules, Vec text) { return {Fit(rules.w, text.x), Fit(rules.h, text.y)}; }

Vec FrameGridSet(std::string_view name, Vec size) {
  const std::string frame(name);
  const Object grid("grd_" + frame);
  const Vec corner{grid.Number("corner-x"), grid.Number("corner-y")};
  const double w = std::max(size.x, 2 * corner.x), h = std::max(size.y, 2 * corner.y);
  const auto columns = Lines(corner.x, w), rows = Lines(corner.y, h);
  std::array<Vec, 16> corners;
  // Row by row from the top left: index 6 takes column 2 of row 1.
  for (size_t i = 0; i < corners.size(); ++i) corners[i] = {columns[i % 4], rows[i / 4]};
  grid.SetGrid(corners).SetHitArea({-w / 2, -h / 2, w, h});

  struct Point {
    const char* suffix;
    double x, y;
  };
  for (const auto& [suffix, x, y] :
       {Point{"_mid", 0, 0}, Point{"_top", 0, -1}, Point{"_bot", 0, 1}, Point{"_lft", -1, 0}, Point{"_rgt", 1, 0},
        Point{"_lft_top", -1, -1}, Point{"_rgt_top", 1, -1}, Point{"_lft_bot", -1, 1}, Point{"_rgt_bot", 1, 1}}) {
    Object("pnt_" + frame + suffix).SetPosition({x * w / 2, y * h / 2});
  }
  return {w, h};
}

}  // namespace interface
