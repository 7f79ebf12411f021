// The lock of the hatch: a lamp, sixteen mirrors and a golden grille.
#include <cmath>
#include <numbers>
#include <utility>

#include "game/levels/common/frames/puzzle.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/level2/mg_hatchmg/hatch_mirrors.h"

namespace level2 {

using namespace common_impl;
using engine::Object;
using engine::Prop;

namespace {

constexpr double EIGHTH = std::numbers::pi / 4;
constexpr double BEAM = 224;  // as it is drawn

class Hatch : public PuzzleOf<HatchMirrors> {
 public:
  Hatch() : PuzzleOf({.room = "rm_room"}) {}

 private:
  std::string Point(int mirror, const char* part) const {
    return Own("obj_*_point_" + std::to_string(mirror) + "_" + part);
  }
  void Bind() override;
  void Refuse();
  void Draw() override;
  void Shine(const HatchMirrors::Beam& beam) const;
  double Length(const HatchMirrors::Beam& beam) const;
  Action Opens() override { return InTurn({Sound("level2/aud_mg_hatch_win"), FadeIn({Own("spr_*_win")})}); }

  bool told_ = false;
};
REGISTER_PUZZLE(Hatch, "level2", "hatchmg");

void Hatch::Bind() {
  for (int mirror = 1; mirror <= HatchMirrors::MIRRORS; ++mirror) {
    Object(Point(mirror, "scalepoint")).Clone("_2", Point(mirror, "back"));  // for light that comes by again
    OnPress("spr_*_point_" + std::to_string(mirror) + "_mirror", [=, this] {
      const double from = board.PositionOf(mirror) * EIGHTH;
      const bool reached = board.ReachesGrille();
      board.Turn(mirror);
      Moved(InTurn({Sound("level2/aud_mg_hatch_click"),
                    Move(Point(mirror, "mirror"), Prop::Angle, {{0, 0, from}, {.1, 0, from + EIGHTH}}), Do([=, this] {
                      if (!reached && board.ReachesGrille() && !board.IsSolved()) Refuse();
                    })}));
    });
  }
}

// The light has come to the grille, but not by way of all mirrors.
void Hatch::Refuse() {
  Aside("grille", Together({Sound("level2/aud_mg_hatch_early"), Nudge(Own("spr_*_win"), 1, 1, Prop::Alpha)}));
  if (!std::exchange(told_, true)) Say("bbt_hatchmg_look_grille");
}

void Hatch::Draw() {
  Hide({Own("spr_*_win")});
  for (int mirror = 1; mirror <= HatchMirrors::MIRRORS; ++mirror) {
    Object(Point(mirror, "mirror")).StopAnimation(Prop::Angle).SetAngle(board.PositionOf(mirror) * EIGHTH);
    Hide({Point(mirror, "scalepoint"), Point(mirror, "scalepoint_2")});
  }
  for (const HatchMirrors::Beam& beam : board.Light()) Shine(beam);
}

void Hatch::Shine(const HatchMirrors::Beam& beam) const {
  const std::string first = Point(beam.from, "scalepoint"), again = Object(first).Alpha() > 0 ? "_2" : "";
  Object(first + again).SetAngle(beam.direction * 2 * EIGHTH).SetAlpha(1);
  Object("spr" + first.substr(3) + again).SetScale(1, Length(beam) / BEAM);
}

// To the next mirror, or to the edge of the board.
double Hatch::Length(const HatchMirrors::Beam& beam) const {
  const engine::Vec from = Object(Point(beam.from, "back")).Position();
  if (beam.to != 0) {
    const engine::Vec way = Object(Point(beam.to, "back")).Position() - from;
    return std::abs(way.x) + std::abs(way.y);
  }
  const engine::Rect edge = Object(Own("obj_*_frame")).HitArea();
  const double lengths[] = {from.y - edge.y, from.x - edge.x, edge.y + edge.h - from.y, edge.x + edge.w - from.x};
  return lengths[beam.direction];
}

}  // namespace
}  // namespace level2
