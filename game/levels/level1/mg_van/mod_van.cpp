// The lock of the police van: a picture cut into 16 tiles, with five free places among them. A tile follows the pointer
// from one free place to the next, and a press slides it into the free place beside it.
#include <algorithm>
#include <cmath>

#include "game/levels/common/frames/puzzle_families.h"
#include "game/shared/mod_common/audio.h"

namespace level1 {

using namespace common;
using namespace common_impl;
using engine::Object;

namespace {

constexpr int FIRST = 6, LAST = 21;  // tiles have the number of their own place

class Van : public PlacePuzzle {
 public:
  Van()
      : PlacePuzzle({.room = "rm_lane", .closeUp = "zz_policevan", .effects = {"anm_*_snow"}},
                    {{0, 0, 0, 0, 0, 16, 21, 13, 20, 15, 7, 19, 17, 6, 18, 8, 11, 9, 12, 10, 14},
                     {0, 0, 0, 0, 0, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21},
                     PlaceBoard::Grid(7, 3)}) {}

 private:
  std::string Piece(int tile) const override { return "obj_*_slot_" + std::to_string(tile); }
  std::string Area(int place) const override { return "obj_*_slot_" + std::to_string(place); }
  Object Light(int tile, const std::string& kind) const {
    return Own("spr_*_slot_" + std::to_string(tile - FIRST + 1) + "_" + kind);
  }
  bool IsHome(int tile) const { return board.On(tile) == tile; }

  void Bind() override;
  void Draw() override;
  void DrawLights() const;
  void Drag();
  void Touched() override;
  void Drop();
  double Away(int place) const;
  int NextPlace() const;
  void Slide(int place);
  Action Opens() override;

  int dragged_ = 0;
};
REGISTER_PUZZLE(Van, "level1", "van");

void Van::Bind() {
  PlacePuzzle::Bind();
  for (int tile = FIRST; tile <= LAST; ++tile) {
    OnPress(Piece(tile), [=, this] {
      dragged_ = tile;
      PlayAudio(sfx, "level1/aud_mg_van_click");
      DrawLights();
      Hold("obj_*_drag");
    });
  }
  OnDrag(
      "obj_*_drag", [this] { Drag(); }, [this] { Drop(); });
}

void Van::Draw() {
  PlacePuzzle::Draw();
  Object(Own("anm_*_win")).SetFrame(0);
  DrawLights();
}

void Van::DrawLights() const {
  for (int tile = FIRST; tile <= LAST; ++tile) {
    Light(tile, "backlight").SetAlpha(tile == dragged_ ? 1 : 0);
    Light(tile, "right").SetAlpha(tile != dragged_ && IsHome(tile) ? 1 : 0);
  }
}

void Van::Drag() {
  const Object pointer(Own("obj_*_drag"));
  if (!engine::Overlap(pointer, Own("obj_*_mg"))) {
    pointer.EndDrag();
    return;
  }
  const int next = NextPlace();
  if (next != 0 && Away(next) < Away(board.PlaceOf(dragged_))) Slide(next);
}

void Van::Touched() {
  const int next = NextPlace();
  next != 0 ? Slide(next) : Nudge(Own(Piece(dragged_)), -.05, .2, engine::Prop::Scale)({});
}

double Van::Away(int place) const {
  const engine::Vec way = Object(Own("obj_*_drag")).Position() - At(place);
  return std::hypot(way.x, way.y);
}

// The free place beside the tile that is nearest to the pointer, 0 when there is none.
int Van::NextPlace() const {
  const Numbers ways = board.Ways(board.PlaceOf(dragged_));
  const auto nearest = std::ranges::min_element(ways, {}, [this](int place) { return Away(place); });
  return nearest == ways.end() ? 0 : *nearest;
}

void Van::Slide(int place) {
  const Action glide = MoveTo(dragged_, place, .1);
  board.Exchange(board.PlaceOf(dragged_), place);
  Moved(Sound("level1/aud_mg_van_move"));
  glide({});  // nothing waits for it
}

void Van::Drop() {
  const int tile = std::exchange(dragged_, 0);
  if (tile != 0 && IsHome(tile)) PlayAudio(sfx, "level1/aud_mg_van_true");
  DrawLights();
}

Action Van::Opens() {
  Object(Own("obj_*_drag")).EndDrag();
  return Together({Sound("level1/aud_mg_van_win"), Play(Own("anm_*_win"))});
}

}  // namespace
}  // namespace level1
