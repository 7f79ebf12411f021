// The boat's engine: nine cogwheels lie about, and each belongs on an axle of its own.
#include "game/levels/common/frames/puzzle_families.h"
#include "game/shared/mod_common/audio.h"

namespace level2 {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

namespace {

constexpr int COGS = 9;  // the first places are the axles, the others where the cogwheels lie at first
constexpr const char* RUNNING = "level2/aud_mg_gears_rotate";
constexpr const char* WRONG = "level2/aud_mg_gears_wrong";

class Engine : public PlacePuzzle {
 public:
  Engine()
      : PlacePuzzle({.room = "rm_quay"}, {{0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 2, 3, 4, 5, 6, 7, 8, 9},
                                          {1, 2, 3, 4, 5, 6, 7, 8, 9, 0, 0, 0, 0, 0, 0, 0, 0, 0}}) {}

 private:
  std::string Piece(int cog) const override { return "spr_*_cog_" + std::to_string(cog); }
  std::string Area(int place) const override { return place > COGS ? "" : "obj_*_use_" + std::to_string(place); }
  bool Turns(int cog) const { return board.On(cog) == cog; }

  void Bind() override;
  void Draw() override;
  void Lift(int cog);
  void Drop(int cog);
  int PlaceFor(int cog) const;
  void Hear() const;

  void Entered(bool first) override;
  Action Opens() override;
  void Left() override { StopAudio(RUNNING, .2); }
  Action Restarts() override;

  int lifted_ = 0;
};
REGISTER_PUZZLE(Engine, "level2", "enginemg");

void Engine::Bind() {
  PlacePuzzle::Bind();
  for (int cog = 1; cog <= COGS; ++cog) {
    OnDrag(
        Piece(cog), [=, this] { Lift(cog); }, [=, this] { Drop(cog); });
  }
}

void Engine::Draw() {
  PlacePuzzle::Draw();
  Hide({Own("anm_*_runs")});
  int turning = 0;
  for (int cog = 1; cog <= COGS; ++cog) {
    turning += Turns(cog);
    const Object wheel(Own(Piece(cog)));
    wheel.SetZ(0).SetInput(!Turns(cog)).StopAnimation(Prop::Angle).SetAngle(0);
    const bool backwards = cog == 2 || cog == 5 || cog == 8 || cog == 9;
    if (Turns(cog)) wheel.AnimateLoop(Prop::Angle, {{0, 3, 0}, {.6, 3, backwards ? -6.28 : 6.28}});
  }
  // Each one lifts the gauge's needle a little, and only all together out of the red.
  Object(Own("spr_*_needle")).AnimateTo(Prop::Angle, turning == COGS ? -3.8 : turning * -.22, .6, engine::SlowBoth);
}

void Engine::Lift(int cog) {
  if (std::exchange(lifted_, cog) == cog) return;
  Object(Own(Piece(cog))).SetZ(5);
  PlayAudio(sfx, "level2/aud_mg_gears_get");
}

void Engine::Drop(int cog) {
  lifted_ = 0;
  const int place = PlaceFor(cog);
  board.Exchange(board.PlaceOf(cog), place);
  const Action glide = MoveTo(cog, place, place > COGS ? .4 : .3);
  const Action lands = Do([=, this] {
    PlayAudio(sfx, Turns(cog) ? "level2/aud_mg_gears_set" : WRONG);
    Hear();
  });
  // Nothing else can be lifted before it lies.
  Moved({[=](engine::Callback end) { Run(InTurn({glide, lands}), std::move(end)); }});
}

// The free axle that it is held over, or else where it lay at first.
int Engine::PlaceFor(int cog) const {
  const Object middle(Own("obj_*_cog_" + std::to_string(cog) + "_intersect"));
  for (int axle = 1; axle <= COGS; ++axle) {
    const bool free = board.On(axle) == 0 || board.On(axle) == cog;
    if (free && engine::Overlap(middle, Own(Area(axle)))) return axle;
  }
  return COGS + cog;
}

void Engine::Hear() const {
  StopAudio(RUNNING, .2);
  for (int cog = 1; cog <= COGS; ++cog) {
    if (Turns(cog)) return PlayAudio(sfx, RUNNING, true);
  }
}

void Engine::Entered(bool first) {
  if (!first) PlayAudio(sfx, WRONG);
  Hear();
}

// The needle swings up, and then she really runs.
Action Engine::Opens() {
  return InTurn({Wait(.4), Sound("level2/aud_mg_gears_win"), FadeIn({Own("anm_*_runs")}), Wait(1.2)});
}

Action Engine::Restarts() {
  return Do([] { StopAudio(RUNNING, .2); });
}

}  // namespace
}  // namespace level2
