// The lock of the lion's cabinet: three rings are turned until the lion stands upright, then a mouse is led along the
// path to its cheese, and not under the lion's paw.
#include <cmath>
#include <utility>

#include "game/levels/common/frames/puzzle.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/levelext/mg_officemg_4/lion_rings.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"

namespace levelext {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;
using engine::Vec;

namespace {

constexpr const char* SQUEAK = "levelext/aud_mg_cabinet_4_set_2";
constexpr Vec HOME{164, 376};
constexpr double REACH = 50, FADE = .3;

// A strip 40 wide, edges not included, that ends at y 365. HOME, at 164 and 376, lies outside it,
// so the mouse can't be caught where it begins.
bool IsUnderPaw(Vec at) { return at.x > 230 && at.x < 270 && at.y < 365; }

class Office : public PuzzleOf<LionRings> {
 public:
  Office() : PuzzleOf({.room = "rm_interrogationroom", .closeUp = "zz_officecabinet", .effects = {"obj_*_anims"}}) {}

 private:
  void Bind() override;
  void Draw() override;
  Action Opens() override { return InTurn({Sound("levelext/aud_mg_cabinet_4_win_2"), Play(Own("anm_*_won"))}); }
  std::string Stage() const override { return board.IsPathOpen() ? "mouse" : ""; }
  void Left() override { Drop(); }

  Object Ring(int ring) const { return Own("spr_*_circle_" + std::to_string(ring)); }
  void DrawRings() const;
  double PointerAngle() const;
  void Take(int ring);
  void Turn(int ring);
  void LetGo();

  Object Mouse() const { return Own("obj_*_chip"); }
  Object Cheese() const { return Own("obj_*_point_1"); }
  void LightPath(bool on) const;
  void Follow();
  void Catch();
  void Drop();

  double held_ = 0;  // the angle at which a ring was last held
  // True from the press on the mouse until Drop(). Follow() does nothing without it, so merely
  // crossing the path moves nothing.
  bool leads_ = false;
};
REGISTER_PUZZLE(Office, "levelext", "officemg_4");

void Office::Bind() {
  for (int ring = 1; ring <= LionRings::COUNT; ++ring) {
    OnPress(Ring(ring).Name(), [=, this] { Take(ring); });
    OnDrag(
        "obj_*_circles_drag_" + std::to_string(ring), [=, this] { Turn(ring); }, [this] { LetGo(); });
  }
  OnPress("obj_*_chip", [this] {
    PlayAudio(sfx, "levelext/aud_mg_cabinet_4_get_2");
    leads_ = true;
    // While it is led, the mouse takes no presses. Drop() switches its input on again.
    Mouse().SetInput(false);
  });
  OnPress("spr_*_winway_way_path", [this] { Follow(); });
  Object(Own("spr_*_winway_way_path"))
      .OnEnter([this] {
        LightPath(true);
        Follow();
      })
      .OnLeave([this] {
        LightPath(false);
        // Has to come before Drop(), which clears leads_: the squeak is only for a mouse that was
        // being led.
        if (leads_) PlayAudio(sfx, SQUEAK);
        Drop();
      });
}

void Office::Draw() {
  const bool open = board.IsPathOpen();
  DrawRings();
  Object(Own("obj_*_circles")).SetActive(!open).SetInput(!open);
  Object(Own("obj_*_second")).SetInput(open);
  Object(Own("spr_*_winway")).SetAlpha(open ? 1 : 0);
  // Stops a run that is still under way, which could otherwise go on moving the mouse after it is
  // placed below.
  Drop();
  Mouse().SetPosition(board.IsSolved() ? Cheese().Position() : HOME);
  if (!board.IsSolved()) Hide({Own("anm_*_won")});
}

// ---- the rings

void Office::DrawRings() const {
  for (int ring = 1; ring <= LionRings::COUNT; ++ring) Ring(ring).SetAngle(board.AngleOf(ring));
}

// Measured from the y axis, as x is given first. Only differences of this angle are used, so where
// it is 0 doesn't matter, but swapping the arguments would turn the rings the other way.
double Office::PointerAngle() const {
  const Vec way = engine::Pointer() - Object(Own("obj_*_circles")).FieldPosition();
  return std::atan2(way.x, way.y);
}

void Office::Take(int ring) {
  PlayAudio(sfx, "levelext/aud_mg_cabinet_4_get_1");
  // Without this the first Turn() would count from where the last ring was let go, and the ring
  // would jump.
  held_ = PointerAngle();
  Hold("obj_*_circles_drag_" + std::to_string(ring));
}

void Office::Turn(int ring) {
  const double angle = PointerAngle();
  // Turns by what was added since the last call and remembers the new angle. Where the angle wraps
  // from 3.1 to -3.1 the difference is -6.2, which the board's remainder makes a small step of
  // about .08.
  board.Turn(ring, angle - std::exchange(held_, angle));
  DrawRings();
}

void Office::LetGo() {
  board.LetGo();
  const Action set = Sound("levelext/aud_mg_cabinet_4_set_1");
  // Rings that aren't all close enough stay just where they were let go. Otherwise the board has
  // set them to 0, and they must be drawn again.
  if (!board.IsPathOpen()) return Moved(set);
  DrawRings();
  Moved(InTurn({set, Sound("levelext/aud_mg_cabinet_4_win_1"), FadeIn({Own("spr_*_winway")}, FADE)}));
}

// ---- the mouse

void Office::LightPath(bool on) const {
  SetCursor(on ? CURSOR_HAND : CURSOR_DEFAULT);
  const Object light(Own("spr_*_winway_add"));
  // The time shrinks with what is left to fade: from a half-lit path to dark takes .5 * .3 = .15
  // seconds, so quick crossings don't lag behind.
  const double from = light.Alpha(), to = on ? 1 : 0;
  light.AnimateTo(Prop::Alpha, to, std::abs(to - from) * FADE, engine::SlowEnd);
}

// The mouse runs after the pointer, again and again, as long as that stays near it.
void Office::Follow() {
  if (!leads_) return;
  const Vec mouse = Mouse().Position(), pointer = engine::Pointer();
  // The cheese is tested before the distance, so a mouse that has reached it wins even if the
  // pointer has already run ahead.
  if (engine::Overlap(Own("obj_*_chip_intersect"), Cheese())) {
    board.Feed();
    return Moved();
  }
  // Ends the chain of calls but leaves leads_ set, so that pressing or entering the path takes the
  // mouse up again. The reach is a square: 49 away on both axes is still near.
  if (std::abs(pointer.x - mouse.x) >= REACH || std::abs(pointer.y - mouse.y) >= REACH) {
    return SetCursor(CURSOR_DEFAULT);
  }
  // The pointer is tested and not the mouse, because that is where the mouse would run next.
  if (IsUnderPaw(pointer)) return Catch();
  Mouse().MoveTo(pointer, .01, engine::Linear, [this] { Follow(); });
}

// The mouse gets away, but only to where it began.
void Office::Catch() {
  constexpr double REACHES = 46;
  // Comes first so that the mouse has stopped when its position is read as the start of the way
  // home.
  Drop();
  const Vec from = Mouse().Position();
  const std::string paw = Own("spr_*_paw");
  Moved(InTurn({Move(paw, Prop::Y, {{0, 0, 0}, {.1, engine::SlowStart, REACHES}}), Sound(SQUEAK),
                Together({Move(paw, Prop::Y, {{0, 0, REACHES}, {.5, engine::SlowEnd, 0}}),
                          Move(Mouse().Name(), Prop::Position,
                               {{0, 0, from.x, from.y}, {FADE, engine::SlowEnd, HOME.x, HOME.y}})})}));
}

void Office::Drop() {
  leads_ = false;
  Mouse().StopAnimation(Prop::Position).SetInput(true);
}

}  // namespace
}  // namespace levelext
