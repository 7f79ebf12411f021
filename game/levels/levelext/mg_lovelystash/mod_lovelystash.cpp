// The lock of the door in the wall: a stone that is pushed slides until something stops it.
#include <cmath>
#include <string>

#include "game/levels/common/frames/puzzle.h"
#include "game/levels/levelext/mg_lovelystash/sliding_stones.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"

namespace levelext {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;
using engine::Vec;
using Cell = SlidingStones::Cell;

namespace {

// The middle of the reckoning is column 0, row 0. Stone 3 begins in column 3 of row 0, so it is
// drawn at 352 + 3 * 54 = 514 and 205.
constexpr Vec FIRST_CELL{352, 205}, PITCH{54, 52};
constexpr double PUSH = 10, SECONDS_PER_UNIT = .005;
constexpr const char* SLIDES = "levelext/aud_mg_lovelystash_move";

Vec At(Cell cell) { return {FIRST_CELL.x + PITCH.x * cell.column, FIRST_CELL.y + PITCH.y * cell.row}; }

// Turns drags into pushes. The board is changed first and the picture follows, so an animation
// only shows a move that has already been decided.
class WallLock : public PuzzleOf<SlidingStones> {
 public:
  WallLock() : PuzzleOf({.room = "rm_firstfloor", .closeUp = "zz_wallstash"}) {}

 private:
  Object Stone(int stone) const { return Own("spr_*_part_" + std::to_string(stone)); }

  void Bind() override;
  void Draw() override;
  Action Opens() override { return InTurn({Sound("levelext/aud_mg_art_win"), Play(Own("anm_*_won"))}); }

  Cell Way() const;
  void Push(int stone, Cell way);

  // The stone pressed last, counted from 1, and where the pointer was then. A later press
  // overwrites both, so a push that has to wait takes its stone and its way along as copies, made
  // when the drag ends.
  int held_ = 0;
  Vec heldAt_;
};
REGISTER_PUZZLE(WallLock, "levelext", "lovelystash");

void WallLock::Bind() {
  Glow({Own("spr_*_light")}, 1, .5, 2.6);
  const Object hand(Own("obj_*_drag"));
  for (int stone = 1; stone <= SlidingStones::COUNT; ++stone) {
    HandCursor(Stone(stone));
    Stone(stone).OnPress([=, this] {
      PlayAudio(sfx, "levelext/aud_mg_lovelystash_begin");
      held_ = stone;
      heldAt_ = engine::Pointer();
      Hold("obj_*_drag");
    });
  }
  // A short way is enough for a push, and a press without any only presses the stone. While another stone slides, it
  // waits.
  OnDrag(
      hand.Name(),
      [=, this] {
        // The drag ends as soon as a way is known, so one press gives one push at most.
        if (Way() != Cell{}) hand.EndDrag();
      },
      [this] { WhenFree([=, this, stone = held_, way = Way()] { Push(stone, way); }); });
}

void WallLock::Draw() {
  for (int stone = 1; stone <= SlidingStones::COUNT; ++stone) Stone(stone).SetPosition(At(board.Of(stone)));
  if (!board.IsSolved()) Hide({Own("anm_*_won")});
}

Cell WallLock::Way() const {
  const Vec way = engine::Pointer() - heldAt_;
  // The vertical way is tried first and wins when both are long enough: 15 down and 12 to the
  // right is a push down.
  if (std::abs(way.y) >= PUSH) return way.y < 0 ? SlidingStones::UP : SlidingStones::DOWN;
  if (std::abs(way.x) >= PUSH) return way.x < 0 ? SlidingStones::LEFT : SlidingStones::RIGHT;
  return {};
}

void WallLock::Push(int stone, Cell way) {
  // Has to be read before the push, which overwrites the stone's cell.
  const Vec from = At(board.Of(stone));
  // An empty way also ends here, because a stone can't move onto its own cell. That gives the
  // nudge for a mere press.
  if (!board.Push(stone, way)) return Moved(Nudge(Stone(stone).Name(), -.1, .2, Prop::Scale));
  const Vec to = At(board.Of(stone));
  // A slide is straight, so one of the two differences is 0 and the sum is its length. Stone 3
  // pushed left from the start goes 162 units in .81 seconds.
  const double seconds = SECONDS_PER_UNIT * (std::abs(to.x - from.x) + std::abs(to.y - from.y));
  Moved(InTurn({Sound(SLIDES),
                Move(Stone(stone).Name(), Prop::Position, {{0, 0, from.x, from.y}, {seconds, 0, to.x, to.y}}),
                Do([] { StopAudio(SLIDES, .2); }), Sound("levelext/aud_mg_lovelystash_set")}));
}

}  // namespace
}  // namespace levelext
