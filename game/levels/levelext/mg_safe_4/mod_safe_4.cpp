// The lock of the fireproof safe: arrows are written in a row, and then a drop of water runs as they say.
#include <algorithm>
#include <cmath>
#include <string>

#include "game/levels/common/frames/puzzle.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/levelext/mg_safe_4/arrow_program.h"
#include "game/shared/mod_common/audio.h"

namespace levelext {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

namespace {

constexpr const char* RUNS = "levelext/aud_mg_safe_4_move";
constexpr engine::Color WRONG{1, .3, .3};

class SafeLock : public PuzzleOf<ArrowProgram> {
 public:
  SafeLock() : PuzzleOf({.room = "rm_surveillanceroom", .closeUp = "zz_fireproofcabinet"}) {}

 private:
  std::string Drop() const { return Own("spr_*_chip"); }
  std::string Slot(size_t number) const { return Own("spr_*_arrow_" + std::to_string(number)); }

  void Bind() override;
  void Draw() override;
  Action Opens() override;
  Action Restarts() override {
    return Do([this] { lost_.clear(); });
  }

  void Add(int arrow);
  void TakeBack();
  void Start();
  Action Run() const;
  Action Fail() const;

  std::vector<int> lost_;  // the arrows of the last try
  size_t wrong_ = 0;       // the number of the one that led nowhere
  bool flameOut_ = false;
};
REGISTER_PUZZLE(SafeLock, "levelext", "safe_4");

void SafeLock::Bind() {
  for (int arrow = ArrowProgram::UP; arrow <= ArrowProgram::LEFT; ++arrow) {
    OnPress("obj_*_clk_arrow_" + std::to_string(arrow), [=, this] { Add(arrow); });
  }
  OnPress("obj_*_clk_arrow_reset", [this] { TakeBack(); });
  OnPress("obj_*_clk_arrow_start", [this] { Start(); });
}

void SafeLock::Draw() {
  constexpr double GHOST = .35;
  flameOut_ = flameOut_ && board.IsSolved();
  const auto [x, y] = flameOut_ ? board.Way().back() : board.Way().front();
  Object(Drop()).SetPosition({x, y}).SetAlpha(1);
  Object(Own("spr_*_flame")).SetAlpha(flameOut_ ? 0 : 1);
  // What was lost is still seen in the empty places, so that only the mistake need be written differently.
  const auto& arrows = board.Arrows();
  for (size_t number = 1; number <= ArrowProgram::LENGTH; ++number) {
    const Object slot(Slot(number));
    const bool filled = number <= arrows.size();
    const auto& seen = filled ? arrows : lost_;
    slot.SetAlpha(filled ? 1 : number <= seen.size() ? GHOST : 0);
    slot.SetColor(!filled && number == wrong_ ? WRONG : engine::Color{});
    if (number > seen.size()) continue;
    slot.SetPicture("assets/levels/levelext/mg_safe_4/anims/arrow_" + std::to_string(seen[number - 1]));
  }
}

void SafeLock::Add(int arrow) {
  if (board.IsFull()) return Moved(Nudge(Slot(ArrowProgram::LENGTH), 4, .3));
  board.Add(arrow);
  Draw();
  Moved(Together({Sound("levelext/aud_mg_safe_4_click"), FadeIn({Slot(board.Arrows().size())})}));
}

void SafeLock::TakeBack() {
  const size_t last = board.Arrows().size();
  if (last == 0) return Answer("");
  board.TakeBack();
  Moved(FadeOut({Slot(last)}));
}

// The win shows how the drop comes to the flame.
void SafeLock::Start() {
  const Action run = Run();
  lost_ = board.Arrows();
  wrong_ = board.Way().size();
  board.Start() ? Moved() : Moved(InTurn({run, Fail()}));
}

Action SafeLock::Opens() {
  const auto arrives = [this] {
    flameOut_ = true;
    lost_.clear();
  };
  // The steam rises while the player looks at what he has won.
  const auto steams = [this] { Play(Own("anm_*_steam"))({}); };
  return InTurn(
      {Run(), Do(arrives), Sound("levelext/aud_mg_safe_4_win"), Do(steams), FadeOut({Own("spr_*_flame")}, .2)});
}

Action SafeLock::Run() const {
  constexpr double SECONDS_PER_UNIT = .005;
  const auto way = board.Way();
  std::vector<Action> moves;
  for (size_t ring = 1; ring < way.size(); ++ring) {
    const auto from = way[ring - 1], to = way[ring];
    const double seconds = SECONDS_PER_UNIT * std::max(std::abs(to.x - from.x), std::abs(to.y - from.y));
    moves.push_back(Sound(RUNS));
    moves.push_back(Move(Drop(), Prop::Position, {{0, 0, from.x, from.y}, {seconds, 0, to.x, to.y}}));
    moves.push_back(Do([] { StopAudio(RUNS, .2); }));
  }
  return InTurn(std::move(moves));
}

// The drop is gone, and the arrows with it.
Action SafeLock::Fail() const {
  std::vector<Action> fades{Sound("levelext/aud_mg_safe_4_wrong"),
                            Do([wrong = Slot(wrong_)] { Object(wrong).SetColor(WRONG); }),
                            Move(Drop(), Prop::Alpha, {{0, 0, 1}, {.6, 0, 1}, {.9, 0, 0}})};
  for (size_t number = 1; number <= lost_.size(); ++number) {
    fades.push_back(Move(Slot(number), Prop::Alpha, {{0, 0, 1}, {.3, 0, 0}, {.6, 0, 1}, {.9, 0, 0}}));
  }
  return Together(std::move(fades));
}

}  // namespace
}  // namespace levelext
