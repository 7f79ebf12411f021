// The lock of the hospital's entrance: round pictures, cut into quarters, on discs that turn.
#include <numbers>

#include "game/levels/common/frames/puzzle.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/level1/mg_entrance/entrance_discs.h"
#include "game/shared/mod_common/audio.h"

namespace level1 {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;
using engine::Vec;

namespace {

constexpr double QUARTER = std::numbers::pi / 2;

// Shows the board and turns presses into moves on it. Pieces are attached to their discs by Put,
// so a turning disc takes them along; for a swap Carry attaches them to the arrow instead.
class Entrance : public PuzzleOf<EntranceDiscs> {
 public:
  Entrance() : PuzzleOf({.room = "rm_hospital", .effects = {"anm_*_snow"}}) {}

 private:
  Object Disc(int disc) const { return Own("obj_*_romb_" + std::to_string(disc)); }
  Object Arrow(int arrow) const { return Own("obj_*_round_" + std::to_string(arrow)); }
  Object Piece(EntranceDiscs::Place at) const { return Own("spr_*_part_" + std::to_string(board.Piece(at))); }

  void Bind() override;
  void Draw() override;
  void Put(EntranceDiscs::Place at) const;
  void Turn(int disc);
  void Swap(int arrow);
  Action Carry(Object piece, Object arrow, EntranceDiscs::Place from, EntranceDiscs::Place to) const;
  void Entered(bool /*first*/) override { RaiseButtons(54, 60); }
  void Left() override { RaiseButtons(0, 0); }
  void RaiseButtons(double info, double reset) const;
  Action Opens() override { return Together({Sound("level1/aud_mg_entry_open_door"), Play(Own("anm_*_win"))}); }
};
REGISTER_PUZZLE(Entrance, "level1", "entrance");

// On the disc as it is drawn, and with the piece upright in the last place.
Vec PointOf(int place) {
  constexpr double far = 54, down = 55;
  return {place == 1 || place == 4 ? -far : far, place <= 2 ? down : -down};
}
// Place 1 gets -3 quarters, place 4 gets 0.
double AngleOf(int place) { return (place - EntranceDiscs::PLACES) * QUARTER; }

void Entrance::Bind() {
  for (int disc = 1; disc <= EntranceDiscs::DISCS; ++disc) OnPress(Disc(disc).Name(), [=, this] { Turn(disc); });
  for (int arrow = 1; arrow <= EntranceDiscs::ARROWS; ++arrow) OnPress(Arrow(arrow).Name(), [=, this] { Swap(arrow); });
}

void Entrance::Draw() {
  Object(Own("anm_*_win")).SetFrame(0);
  for (int disc = 1; disc <= EntranceDiscs::DISCS; ++disc) {
    Disc(disc).SetAngle(-board.Turns(disc) * QUARTER);
    for (int place = 1; place <= EntranceDiscs::PLACES; ++place) Put({disc, place});
  }
  // A swap leaves its arrow half a turn round, while Carry reckons with an arrow at angle 0.
  for (int arrow = 1; arrow <= EntranceDiscs::ARROWS; ++arrow) Arrow(arrow).SetAngle(0);
}

void Entrance::Put(EntranceDiscs::Place at) const {
  // After one quarter the piece seen at place 1 lies at place 2 of the disc itself: (1 - 1 + 1) %
  // 4 + 1 = 2. The disc's angle of -1 quarter and the piece's -2 add up to -3, which is
  // AngleOf(1).
  const int own = (at.place - 1 + board.Turns(at.disc)) % EntranceDiscs::PLACES + 1;  // where the disc has it
  const Object piece = Piece(at);
  piece.SetPosition(PointOf(own)).SetAngle(AngleOf(own));
  piece.Attach(Disc(at.disc));
}

void Entrance::Turn(int disc) {
  // Taken before the board changes, since the turns go from 3 back to 0: the fourth turn then runs
  // on from -3 to -4 quarters instead of spinning back. The pieces keep their places on the disc
  // and need no new ones.
  const double from = -board.Turns(disc) * QUARTER;
  board.Turn(disc);
  Moved(Together({Sound("level1/aud_mg_entry_rotate"),
                  Move(Disc(disc).Name(), Prop::Angle, {{0, 0, from}, {.3, 0, from - QUARTER}})}));
}

// The arrow takes both pieces along. Without light it is stuck.
void Entrance::Swap(int arrow) {
  if (!board.IsLit(arrow)) {
    // The board stays as it is, and the arrow shakes and ends at 0 again.
    PlayWrongApply();
    Say("bbt_entrance_dark");
    return Moved(
        Move(Arrow(arrow).Name(), Prop::Angle, {{0, 0, 0}, {.08, 0, -.3}, {.2, 0, .24}, {.3, 0, -.16}, {.4, 0, 0}}));
  }
  const auto [outer, middle] = EntranceDiscs::Joins(arrow);
  // Built before the board changes, because Piece finds the pictures by what lies at each place
  // now. Carry attaches them to the arrow right here, not when the action runs.
  const Action swap =
      Together({Sound("level1/aud_mg_entry_arrow"),
                Move(Arrow(arrow).Name(), Prop::Angle, {{0, 0, 0}, {.3, 0, 0}, {.6, 0, -2 * QUARTER}}),
                Carry(Piece(outer), Arrow(arrow), outer, middle), Carry(Piece(middle), Arrow(arrow), middle, outer)});
  board.Swap(arrow);
  Moved(swap);
}

// The places aren't quite opposite each other, so the piece moves a little on the arrow.
Action Entrance::Carry(Object piece, Object arrow, EntranceDiscs::Place from, EntranceDiscs::Place to) const {
  const auto onArrow = [&](EntranceDiscs::Place at) {
    return Disc(at.disc).Position() + PointOf(at.place) - arrow.Position();
  };
  // Half a turn of the arrow flips whatever is fixed on it, so the end is measured from the arrow
  // and then negated.
  const Vec begin = onArrow(from), end = onArrow(to) * -1;
  // On the unturned arrow the piece needs the whole angle at which it was seen, without a disc's
  // share. Joined places are two apart, such as 2 and 4, so the half turn also gives it the angle
  // of its new place.
  piece.SetAngle(AngleOf(from.place));
  piece.Attach(arrow);
  return Move(piece.Name(), Prop::Position,
              {{0, 0, begin.x, begin.y}, {.3, 0, begin.x, begin.y}, {.6, 0, end.x, end.y}});
}

// On a narrow screen they would lie on the lower left disc.
void Entrance::RaiseButtons(double info, double reset) const {
  // With 54 and 60 the buttons go to -145 and -165; with the zeros that Left passes they return to
  // -91 and -105.
  Object("obj_int_button_info_impl").SetY(-91 - info);
  Object("obj_int_button_reset_impl").SetY(-105 - reset);
}

}  // namespace
}  // namespace level1
