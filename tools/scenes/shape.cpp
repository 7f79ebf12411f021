/*
 * Reduces SVG shapes to polygons with straight sides, and reads SVG's number lists and transforms.
 * For a path, PathOutline passes commands from PathText, which keeps the reading position, to
 * PathPen, which keeps the current point, the last control point and the last command. Curves and
 * arcs become a fixed number of corners. Outline applies the shape's own transform last, to
 * whatever corners it has found.
 */
#include "tools/scenes/shape.h"

#include <cmath>
#include <numbers>
#include <stdexcept>
#include <string>
#include <utility>

namespace scenes {
namespace {

using engine::Matrix;
using engine::Vec;

constexpr int CURVE_STEPS = 6;

// Reads path data: letters, and numbers that may run into one another ("M0-4.5.5").
class PathText {
 public:
  explicit PathText(std::string_view text) : text_(text) {}

  bool AtEnd() {
    SkipSpace();
    return at_ >= text_.size();
  }
  // Returns the given letter and consumes nothing when no letter follows, which is how repeated
  // commands are left out in path data.
  char Letter(char otherwise) {
    SkipSpace();
    return at_ < text_.size() && std::isalpha(static_cast<unsigned char>(text_[at_])) ? text_[at_++] : otherwise;
  }
  double Number() {
    SkipSpace();
    size_t end = at_;
    bool dot = false;
    if (end < text_.size() && (text_[end] == '-' || text_[end] == '+')) ++end;
    // A second dot or a sign ends the number, so "-4.5.5" gives -4.5 and then .5. After an "e" the
    // next character is taken unseen, which lets the sign in "1e-5" through.
    for (; end < text_.size(); ++end) {
      if (text_[end] == '.' && !std::exchange(dot, true)) continue;
      if (text_[end] == 'e' && end + 1 < text_.size()) {
        ++end;
        continue;
      }
      if (!std::isdigit(static_cast<unsigned char>(text_[end]))) break;
    }
    if (end == at_) throw std::invalid_argument("a number is missing in \"" + std::string(text_) + "\"");
    const std::string number(text_.substr(at_, end - at_));
    at_ = end;
    return std::stod(number);
  }
  bool Flag() {
    SkipSpace();
    // Takes a single character, because arc flags may touch what follows: "01.5" is the flag 0,
    // the flag 1 and the number .5.
    return text_.at(at_++) == '1';
  }
  Vec Point() {
    const double x = Number();
    return {x, Number()};
  }

 private:
  void SkipSpace() {
    while (at_ < text_.size() && (std::isspace(static_cast<unsigned char>(text_[at_])) || text_[at_] == ',')) ++at_;
  }

  std::string_view text_;
  size_t at_ = 0;
};

void AddCubic(Polygon& line, Vec a, Vec b, Vec c, Vec d) {
  // Starts at 1 because the line already ends in the curve's first point; at the last step t is 1
  // and gives d itself.
  for (int i = 1; i <= CURVE_STEPS; ++i) {
    const double t = static_cast<double>(i) / CURVE_STEPS, s = 1 - t;
    line.push_back(a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t));
  }
}

// An elliptical arc by its ends, as SVG's appendix on implementation computes its centre.
void AddArc(Polygon& line, Vec from, double rx, double ry, double degrees, bool large, bool sweep, Vec to) {
  rx = std::abs(rx);
  ry = std::abs(ry);
  // A zero radius makes a straight line, and leaving here also avoids dividing by zero below.
  if (rx == 0 || ry == 0 || from == to) return line.push_back(to);
  const double turn = degrees * std::numbers::pi / 180, cosine = std::cos(turn), sine = std::sin(turn);
  const Vec half = (from - to) * .5, p{cosine * half.x + sine * half.y, -sine * half.x + cosine * half.y};
  const double size = p.x * p.x / (rx * rx) + p.y * p.y / (ry * ry);
  // The radii are too small to reach both ends, so they grow just enough: ends 4 apart with radii
  // of 1 give a size of 4, and radii of 2.
  if (size > 1) {
    rx *= std::sqrt(size);
    ry *= std::sqrt(size);
  }
  const double under = rx * rx * p.y * p.y + ry * ry * p.x * p.x;
  // Two centres fit, and the flags choose one through the sign. The lower limit catches a root of
  // slightly less than zero after the radii have grown.
  const double factor = (large == sweep ? -1 : 1) * std::sqrt(std::max(0., rx * rx * ry * ry / under - 1));
  const Vec c{factor * rx * p.y / ry, -factor * ry * p.x / rx};
  const Vec centre = Vec{cosine * c.x - sine * c.y, sine * c.x + cosine * c.y} + (from + to) * .5;
  const double first = std::atan2((p.y - c.y) / ry, (p.x - c.x) / rx);
  double way = std::atan2((-p.y - c.y) / ry, (-p.x - c.x) / rx) - first;
  // The angles differ by less than a full turn either way, so one correction gives the direction
  // asked for: -90 degrees with sweep becomes 270.
  if (sweep && way < 0) way += 2 * std::numbers::pi;
  if (!sweep && way > 0) way -= 2 * std::numbers::pi;
  for (int i = 1; i <= 2 * CURVE_STEPS; ++i) {
    const double angle = first + way * i / (2 * CURVE_STEPS), x = rx * std::cos(angle), y = ry * std::sin(angle);
    line.push_back(centre + Vec{cosine * x - sine * y, sine * x + cosine * y});
  }
}

// Follows path data and leaves its lines.
class PathPen {
 public:
  void Follow(char command, PathText& text) {
    // Taken once for each command, so all points of a relative curve count from where the curve
    // starts.
    const Vec base = std::islower(static_cast<unsigned char>(command)) ? now_ : Vec{};
    const char kind = static_cast<char>(std::toupper(static_cast<unsigned char>(command)));
    if (kind == 'M') {
      now_ = start_ = base + text.Point();
      lines_.push_back({now_});
    } else if (kind == 'Z') {
      now_ = start_;
    } else {
      if (lines_.empty()) throw std::invalid_argument("a path must begin with M");
      // Drawing on after Z without an M starts a new outline at the closed one's first point.
      if (before_ == 'Z') lines_.push_back({now_});
      Draw(kind, base, text);
    }
    // Set after drawing, since Mirrored needs the command before this one.
    before_ = kind;
  }
  const std::vector<Polygon>& Lines() const { return lines_; }

 private:
  void Draw(char kind, Vec base, PathText& text) {
    Polygon& line = lines_.back();
    const Vec from = now_;
    if (kind == 'L') {
      line.push_back(now_ = base + text.Point());
    } else if (kind == 'H') {
      line.push_back(now_ = {base.x + text.Number(), now_.y});
    } else if (kind == 'V') {
      line.push_back(now_ = {now_.x, base.y + text.Number()});
    } else if (kind == 'C' || kind == 'S') {
      const Vec first = kind == 'C' ? base + text.Point() : Mirrored("CS");
      control_ = base + text.Point();
      now_ = base + text.Point();
      AddCubic(line, from, first, control_, now_);
    } else if (kind == 'Q' || kind == 'T') {
      control_ = kind == 'Q' ? base + text.Point() : Mirrored("QT");
      now_ = base + text.Point();
      // Raises the quadratic curve to a cubic: from (0, 0) by (3, 3) to (6, 0) gets the controls
      // (2, 2) and (4, 2).
      AddCubic(line, from, from + (control_ - from) * (2. / 3), now_ + (control_ - now_) * (2. / 3), now_);
    } else if (kind == 'A') {
      const double rx = text.Number(), ry = text.Number(), turn = text.Number();
      const bool large = text.Flag(), sweep = text.Flag();
      now_ = base + text.Point();
      AddArc(line, from, rx, ry, turn, large, sweep, now_);
    } else {
      throw std::invalid_argument(std::string("unknown path command ") + kind);
    }
  }
  // Where a smooth curve goes on from one of its own sort.
  Vec Mirrored(std::string_view sort) const {
    // With the point at (6, 0) and the last control at (4, 2) this gives (8, -2). After any other
    // sort of command it is the current point.
    return sort.find(before_) == std::string_view::npos ? now_ : now_ * 2 - control_;
  }

  std::vector<Polygon> lines_;
  Vec now_, start_, control_;
  char before_ = 0;
};

std::vector<Polygon> PathOutline(std::string_view data) {
  PathText text(data);
  PathPen pen;
  for (char command = 'M'; !text.AtEnd();) {
    // Further pairs after M are lines, as in "M0 0 4 0 4 4"; other commands repeat themselves.
    command = text.Letter(command == 'M' ? 'L' : command == 'm' ? 'l' : command);
    pen.Follow(command, text);
  }
  std::vector<Polygon> lines = pen.Lines();
  // Fewer than three corners enclose nothing.
  std::erase_if(lines, [](const Polygon& line) { return line.size() < 3; });
  return lines;
}

// Sixteen corners on the curve, 22.5 degrees apart, so the polygon lies just inside the true
// outline.
Polygon Round(double cx, double cy, double rx, double ry) {
  Polygon corners;
  for (int i = 0; i < 16; ++i) {
    const double angle = i * std::numbers::pi / 8;
    corners.push_back({cx + rx * std::cos(angle), cy + ry * std::sin(angle)});
  }
  return corners;
}

}  // namespace

std::vector<double> Numbers(std::string_view text) {
  std::vector<double> numbers;
  PathText reader(text);
  while (!reader.AtEnd()) numbers.push_back(reader.Number());
  return numbers;
}

Matrix Transform(std::string_view text) {
  Matrix all;
  while (true) {
    const size_t open = text.find('('), close = text.find(')');
    if (open == std::string_view::npos || close == std::string_view::npos) break;
    std::string_view name = text.substr(0, open);
    while (!name.empty() && !std::isalpha(static_cast<unsigned char>(name.front()))) name.remove_prefix(1);
    auto v = Numbers(text.substr(open + 1, close - open - 1));
    const size_t given = v.size();
    // Missing numbers become 0, so "translate(3)" moves only along x and "rotate(90)" turns about
    // the origin. The count from before tells "scale(2)", which applies to both axes, from
    // "scale(2 0)".
    v.resize(6);
    if (name == "translate") {
      all = all * Matrix{1, 0, 0, 1, v[0], v[1]};
    } else if (name == "scale") {
      all = all * Matrix{v[0], 0, 0, given > 1 ? v[1] : v[0], 0, 0};
    } else if (name == "rotate") {
      all = all * engine::Turn(v[0], {v[1], v[2]});
    } else if (name == "matrix") {
      all = all * Matrix{v[0], v[1], v[2], v[3], v[4], v[5]};
    } else {
      throw std::invalid_argument("unknown transform \"" + std::string(name) + "\"");
    }
    text.remove_prefix(close + 1);
  }
  return all;
}

std::vector<Polygon> Outline(pugi::xml_node shape) {
  const auto number = [&](const char* name) { return shape.attribute(name).as_double(); };
  const std::string_view name = shape.name();
  std::vector<Polygon> lines;
  if (name == "rect") {
    const double x = number("x"), y = number("y"), right = x + number("width"), bottom = y + number("height");
    // Rounded corners are ignored; the outline keeps the full rectangle.
    lines = {{{x, y}, {right, y}, {right, bottom}, {x, bottom}}};
  } else if (name == "circle") {
    lines = {Round(number("cx"), number("cy"), number("r"), number("r"))};
  } else if (name == "ellipse") {
    lines = {Round(number("cx"), number("cy"), number("rx"), number("ry"))};
  } else if (name == "path") {
    lines = PathOutline(shape.attribute("d").as_string());
  } else if (name == "polygon") {
    const auto numbers = Numbers(shape.attribute("points").as_string());
    lines.emplace_back();
    // An odd number left at the end has no partner and is dropped.
    for (size_t i = 0; i + 1 < numbers.size(); i += 2) lines.back().push_back({numbers[i], numbers[i + 1]});
  }
  const Matrix place = Transform(shape.attribute("transform").as_string());
  for (Polygon& line : lines) {
    for (Vec& corner : line) corner = place * corner;
  }
  return lines;
}

}  // namespace scenes
