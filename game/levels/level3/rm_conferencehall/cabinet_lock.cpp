/*
 * Ties the rules kept by WireTiles to the tile sprites of the scene. Bind reads each sprite's
 * position into places_, and Draw and ToItsPlace look a place up there, so neither can work before
 * Bind. A press changes the board at once, and the move and turn that follow only bring the
 * picture up to it.
 */
#include "game/levels/level3/rm_conferencehall/cabinet_lock.h"

#include <numbers>

namespace level3 {

using namespace common_impl;
using engine::Object;
using engine::Prop;

namespace {

std::string Tile(int tile) { return "spr_cabinet_3_frag_" + std::to_string(tile); }
std::string Light(int tile) { return Tile(tile) + "_add"; }
std::string Frame(int tile) { return Tile(tile) + "_add_clk"; }

double Angle(int turns) { return turns * std::numbers::pi / 3; }

// By one side, into the way it lies now.
Action Turn(int tile, int turns) {
  // The board has already counted this turn, so the motion starts one side back. A tile with 0
  // turns came from 5 and runs from 5 to 6 sixths of a circle, which looks the same as the angle 0
  // that Draw sets.
  const int to = turns == 0 ? WireTiles::SIDES : turns;
  return Move(Tile(tile), Prop::Angle, {{0, 0, Angle(to - 1)}, {.3, 0, Angle(to)}});
}

}  // namespace

CabinetLock::CabinetLock()
    : PuzzleOf({.place = "zz_cabinet_3",
                .name = "cabinet_3",
                .needs = {"use_cabinetpart_3_1", "use_cabinetpart_3_2", "use_cabinetdesign"}}) {}

// The scene shows the tiles as they lie at the start, so it also says where the places are.
void CabinetLock::Bind() {
  places_.resize(WireTiles::COUNT);
  for (int tile = 1; tile <= WireTiles::COUNT; ++tile) {
    // Right only while the board still has its starting order: tile 9 then lies on place 10, so
    // its sprite tells where place 10 is.
    places_[board.PlaceOf(tile) - 1] = Object(Tile(tile)).Position();
    OnPress(Tile(tile), [=, this] { Press(tile); });
  }
}

void CabinetLock::Draw() {
  for (int tile = 1; tile <= WireTiles::COUNT; ++tile) {
    const Object object(Tile(tile));
    object.StopAnimation(Prop::Position).SetPosition(places_[board.PlaceOf(tile) - 1]);
    object.StopAnimation(Prop::Angle).SetAngle(Angle(board.TurnsOf(tile)));
    object.SetZ(0);
    Object(Light(tile)).SetAlpha(board.IsLit(tile) ? 1 : 0);
    Object(Frame(tile)).SetAlpha(board.Chosen() == tile ? 1 : 0);
  }
}

// Below those that stay.
Action CabinetLock::ToItsPlace(int tile) const {
  const Object object(Tile(tile));
  // The tile sinks as soon as the action is built, not when it runs; Draw lifts it back to 0.
  const engine::Vec from = object.SetZ(-1).Position(), to = places_[board.PlaceOf(tile) - 1];
  return Move(Tile(tile), Prop::Position, {{0, 0, from.x, from.y}, {.5, 0, to.x, to.y}});
}

void CabinetLock::Press(int tile) {
  const Action click = Sound("level3/aud_mg_scheme_click");
  // Read before the exchange, which resets the choice to 0.
  const int first = board.Chosen();
  if (first == 0 || first == tile) {
    board.Choose(first == 0 ? tile : 0);
    return Moved(click);
  }
  // From here on the board holds the final state, and the targets, angles and sound below are
  // taken from it.
  board.ExchangeWith(tile);
  Hide({Frame(first)});
  Show({Frame(tile)});
  const bool fits = board.IsLit(first) || board.IsLit(tile);
  Moved(InTurn({click, Sound("level3/aud_mg_scheme_move"), Together({ToItsPlace(first), ToItsPlace(tile)}),
                Now({.hidden = {Frame(tile), Light(first), Light(tile)}}),
                Together({Turn(first, board.TurnsOf(first)), Turn(tile, board.TurnsOf(tile))}),
                Sound(fits ? "level3/aud_mg_scheme_true" : "")}));
}

Action CabinetLock::Opens() {
  return InTurn({Sound("level3/aud_mg_scheme_win"), Wait(.7), FadeOut({"obj_cabinet_3_mmg"}),
                 Change({"spr_cabinet_3_close_door"}, {"obj_cabinet_3_open_cabinet"})});
}

}  // namespace level3
