// The helicopter's door: the bright token is drawn over the board, and takes its line along.
#include <algorithm>
#include <cmath>
#include <string>
#include <utility>

#include "game/levels/common/frames/puzzle.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/level2/mg_doormg/door_tokens.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"

namespace level2 {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Vec;
using Cell = DoorTokens::Cell;

namespace {

constexpr Vec FIRST_CELL{139, 141}, PITCH{144, 104};

Vec At(Cell cell) { return {FIRST_CELL.x + PITCH.x * cell.column, FIRST_CELL.y + PITCH.y * cell.row}; }

class Door : public PuzzleOf<DoorTokens> {
 public:
  Door() : PuzzleOf({.room = "rm_base", .closeUp = "zz_helicopter"}) {}

 private:
  Object Token(int token) const { return Own("spr_*_token_" + std::to_string(token)); }

  void Bind() override;
  void Draw() override;
  Action Opens() override { return Together({Sound("level2/aud_mg_door_win"), Play(Own("anm_*_latch"))}); }

  void Tug(int other);
  void Drag();
  void Drop();
  bool CanGo(Cell way) const { return board.Ahead(way).cells > 0; }
  void ChooseAxis(Vec way);

  Vec start_;
  enum class Axis { None, Sideways, Upright } axis_ = Axis::None;
  Cell way_;
  double gone_ = 0;  // cells
};
REGISTER_PUZZLE(Door, "level2", "doormg");

void Door::Bind() {
  Object(Own("spr_*_light"))
      .AnimateLoop(engine::Prop::Alpha, {{0, engine::Linear, 1}, {.4, engine::Linear, .5}, {.8, engine::Linear, 1}});
  const Object token = Token(DoorTokens::MOVABLE);
  HandCursor(token);
  OnPress(token.Name(), [this] {
    PlayAudio(sfx, "level2/aud_mg_door_move");
    start_ = engine::Pointer();
    Hold("obj_*_chip");
  });
  for (int other = 1; other <= DoorTokens::COUNT; ++other) {
    if (other != DoorTokens::MOVABLE) OnPress(Token(other).Name(), [=, this] { Tug(other); });
  }
  OnDrag(
      "obj_*_chip", [this] { Drag(); }, [this] { Drop(); });
}

void Door::Tug(int other) {
  ShowBbt("bbt_doormg_stuck");
  Moved(Together({Sound("level2/aud_mg_door_stuck"), Nudge(Token(other).Name(), 5, .25, engine::Prop::X)}));
}

void Door::Draw() {
  for (int token = 1; token <= DoorTokens::COUNT; ++token) Token(token).SetPosition(At(board.Of(token)));
  Object(Own("anm_*_latch")).SetFrame(0);
}

// A drag keeps to the line on which it begins.
void Door::ChooseAxis(Vec way) {
  const bool sideways = CanGo(DoorTokens::LEFT) || CanGo(DoorTokens::RIGHT),
             upright = CanGo(DoorTokens::UP) || CanGo(DoorTokens::DOWN);
  if (sideways && upright && std::abs(way.x) == std::abs(way.y)) return;
  const bool wantsSideways = upright ? std::abs(way.x) > std::abs(way.y) : true;
  axis_ = sideways && wantsSideways ? Axis::Sideways : Axis::Upright;
}

void Door::Drag() {
  const Vec way = engine::Pointer() - start_;
  if (axis_ == Axis::None) ChooseAxis(way);
  if (axis_ == Axis::None) return;
  if (axis_ == Axis::Sideways) {
    way_ = way.x < 0 ? DoorTokens::LEFT : DoorTokens::RIGHT;
    gone_ = std::abs(way.x) / PITCH.x;
  } else {
    way_ = way.y < 0 ? DoorTokens::UP : DoorTokens::DOWN;
    gone_ = std::abs(way.y) / PITCH.y;
  }
  const DoorTokens::Slide slide = board.Ahead(way_);
  gone_ = std::min<double>(gone_, slide.cells);
  Draw();
  for (const int token : slide.tokens) {
    Token(token).SetPosition(At(board.Of(token)) + Vec{PITCH.x * way_.column * gone_, PITCH.y * way_.row * gone_});
  }
}

void Door::Drop() {
  if (std::exchange(axis_, Axis::None) == Axis::None) return;  // it was only touched
  if (gone_ == 0) ShowBbt("bbt_doormg_no_room");
  board.Move(way_, static_cast<int>(std::lround(std::exchange(gone_, 0))));
  Moved(Sound("level2/aud_mg_door_set"));
}

}  // namespace
}  // namespace level2
