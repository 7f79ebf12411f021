/*
 * Puts the wheel and rail of CupboardPieces on the screen and turns presses into moves. Bind ties
 * the four buttons to Turn and Slide, which change the board and hand Moved an animation from the
 * old state to the new one. Draw sets the whole scene from the board alone. A piece is one sprite
 * that hangs on the wheel or on the rail, so whichever it was last attached to carries it.
 */
#include "game/levels/level2/rm_storeroom_2/cupboard_lock.h"

#include <numbers>

#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/interface/motion.h"

namespace level2 {

using namespace common_impl;
using engine::Object;
using engine::Prop;

namespace {

constexpr const char* WHEEL = "obj_slidingdoorcabinet_attach_angl";
constexpr const char* RAIL = "obj_slidingdoorcabinet_attach_left";
constexpr double SECONDS = .3;

constexpr engine::Vec SLOTS[] = {{-70, 0}, {-50, 50}, {0, 70}, {50, 50}, {70, 0}, {50, -50}, {0, -70}, {-50, -50}};
// Indexed by position less one. The wheel is met at position 4, which is x 0.
constexpr double POSITIONS[] = {-197, -152, -107, 0, 47, 94};

Object Piece(int piece) { return "spr_slidingdoorcabinet_detail_" + std::to_string(piece); }

// Brings the slot to the rail.
double AngleOf(int slot) { return (1 - slot) * std::numbers::pi / 4; }

void PutOnRail(int piece, int position) {
  Piece(piece).Attach(RAIL);
  // A slide still running on X would otherwise carry the piece off this spot.
  Piece(piece).StopAnimation(Prop::X).SetPosition({POSITIONS[position - 1], 0});
}

}  // namespace

CupboardLock::CupboardLock()
    : PuzzleOf({.place = "zz_slidingdoorcabinet",
                .name = "cupboard",
                .needs = {"use_cabinetpart_2_1", "use_cabinetpart_2_2"}}) {}

void CupboardLock::Bind() {
  const std::string button = "obj_slidingdoorcabinet_clk_";
  OnPress(button + "top", [this] { Turn(1); });
  OnPress(button + "bottom", [this] { Turn(-1); });
  OnPress(button + "left", [this] { Slide(-1); });
  OnPress(button + "right", [this] { Slide(1); });
  for (const std::string side : {"top", "bottom", "left", "right"}) {
    interface::Hover(button + side, "spr_slidingdoorcabinet_light_" + side + "_focus", common::CURSOR_HAND, .2);
  }
}

void CupboardLock::Draw() {
  Object(WHEEL).StopAnimation(Prop::Angle).SetAngle(AngleOf(board.Turned()));
  for (int place = 1; place <= CupboardPieces::PLACES; ++place) {
    PutOnRail(board.OnPlace(place), board.PositionOf(board.OnPlace(place)));
  }
  // Has to follow the rail: the piece where the two meet is in both lists, and the last Attach
  // leaves it on the wheel, to go round with it.
  for (int slot = 1; slot <= CupboardPieces::SLOTS; ++slot) {
    Piece(board.InSlot(slot)).Attach(WHEEL);
    Piece(board.InSlot(slot)).SetPosition(SLOTS[slot - 1]);
  }
}

void CupboardLock::Turn(int way) {
  // Counted on from the old angle, not looked up: from slot 8 to slot 1 it goes from -7/4 pi to -2
  // pi, one step, while AngleOf(1) is 0 and would spin the wheel back.
  const double from = AngleOf(board.Turned()), to = from + AngleOf(1 + way);
  board.Turn(way);
  Moved(Together({Sound("level2/aud_mg_sliding_door_click_circle"), Sound("level2/aud_mg_cupboard_move_bearing_circle"),
                  Move(WHEEL, Prop::Angle, {{0, 0, from}, {SECONDS, 0, to}})}));
}

void CupboardLock::Slide(int way) {
  const CupboardPieces before = board;
  std::vector<Action> seen = {Sound("level2/aud_mg_sliding_door_click_lock"),
                              Sound("level2/aud_mg_slidingdoorcabinet_move_bearing_horiz")};
  // A refused slide leaves the board unchanged, so the rail is just nudged towards the side that
  // was pressed.
  if (!board.Slide(way)) {
    ShowBbt("bbt_slidingdoorcabinet_no_room");
    seen.push_back(Sound("level2/aud_mg_slidingdoorcabinet_wrong"));
    seen.push_back(Nudge(RAIL, 4 * way, SECONDS, Prop::X));
    return Moved(Together(seen));
  }
  // The piece at the wheel leaves it with the rail.
  for (int place = 1; place <= CupboardPieces::PLACES; ++place) {
    // From the opening position, a slide to the left takes piece 1 from position 4 to 3, x 0 to
    // -107, and piece 2 from 5 to 4, x 47 to 0.
    const int piece = board.OnPlace(place), from = before.PositionOf(piece), to = board.PositionOf(piece);
    PutOnRail(piece, from);
    seen.push_back(Move(Piece(piece).Name(), Prop::X, {{0, 0, POSITIONS[from - 1]}, {SECONDS, 0, POSITIONS[to - 1]}}));
  }
  Moved(Together(seen));
}

Action CupboardLock::Opens() {
  return InTurn({Wait(.5), FadeOut({"obj_slidingdoorcabinet_mmg"}),
                 Now({.hidden = {"obj_slidingdoorcabinet_close_door"}, .shown = {"obj_slidingdoorcabinet_open_door"}}),
                 Sound("level2/aud_mg_sliding_door_win"), Play("anm_slidingdoorcabinet_open")});
}

}  // namespace level2
