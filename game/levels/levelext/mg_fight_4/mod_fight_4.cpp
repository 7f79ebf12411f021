// The fight: a man stands on a rug on the table, and the player holds its end. Who presses while the marker is on the
// yellow field tugs at it. Three tugs in a row sit him down.
#include <string>

#include "game/interface/int_dialog/int_dialog.h"
#include "game/levels/common/frames/puzzle.h"
#include "game/levels/common/mod_common_impl/puzzle_buttons.h"
#include "game/shared/mod_common/chance.h"

namespace levelext {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

namespace {

// The tugs in a row. One that misses was the last of them.
class Tugs {
 public:
  static constexpr int ALL = 3;

  int Round() const { return tugs_ + 1; }
  void Tug(bool hits) { tugs_ = hits ? tugs_ + 1 : 0; }

  int Saved() const { return tugs_; }
  void Restore(int saved) {
    if (saved >= 0 && saved <= ALL) tugs_ = saved;
  }
  bool IsSolved() const { return tugs_ == ALL; }
  void Solve() { tugs_ = ALL; }

 private:
  int tugs_ = 0;
};

class Fight : public PuzzleOf<Tugs> {
 public:
  Fight()
      : PuzzleOf({.room = "rm_conferenceroom_4",
                  .effects = {"anm_*_cheer", "anm_*_fear"},
                  .ambience = "levelext/aud_mg_fight_4_env"}) {}

 private:
  // Each round has a field of its own, and a carrier that takes the marker past it.
  std::string Field() const { return Own("obj_*_sector" + std::to_string(board.Round())); }
  std::string Carrier() const { return Field() + "_arrow"; }
  std::string Man(const std::string& pose) const { return Own("anm_*_" + pose); }

  void Bind() override;
  void Draw() override;
  void Entered(bool first) override;
  Action Opens() override;

  void BeginRound();
  void Tug();
  void Pose(const std::string& shown) const;
  Action See(const std::string& pose, const std::string& sound) const;
};
REGISTER_PUZZLE(Fight, "levelext", "fight_4");

// A press counts at once or not at all: one that waited for its turn would come at the wrong moment.
void Fight::Bind() {
  Object(Own("obj_*_clk")).OnPress([this] { Tug(); });
}

void Fight::Entered(bool first) {
  Draw();
  if (first && !IsReplay()) ButtonInfo_Click();  // there is no time to look for the rules
}

void Fight::Draw() {
  Pose("static");
  Object(Own("spr_*_arrow_add")).SetAlpha(0);
  for (const char* field : {"obj_*_sector1", "obj_*_sector2", "obj_*_sector3"}) {
    for (const Object part : {Own(field), Own(field) + "_arrow"}) part.StopAnimation(Prop::Alpha).SetAlpha(0);
  }
  Object(Own("obj_*_clk")).SetInput(false);
  if (!board.IsSolved()) BeginRound();
}

void Fight::BeginRound() {
  constexpr int FAR = 180;                  // from the middle, the field
  constexpr double END = 242, SWEEP = 2.5;  // the marker, and its seconds from one end to the other
  const std::vector<engine::Key> appears{{0, engine::SlowBoth, 0}, {.2, engine::SlowBoth, 1}};
  const Object carrier(Carrier());
  Object(Own("spr_*_arrow")).Attach(carrier);
  carrier.AnimateLoop(
      Prop::X, {{0, engine::SlowBoth, -END}, {SWEEP, engine::SlowBoth, END}, {2 * SWEEP, engine::SlowBoth, -END}});
  Object(Field()).SetX(Random(-FAR, FAR)).Animate(Prop::Alpha, appears);
  carrier.Animate(Prop::Alpha, appears, [this] { Object(Own("obj_*_clk")).SetInput(true); });
}

// What counts is what the player sees, on a slow machine too: the marker where it was last drawn, and all of it.
void Fight::Tug() {
  const Object field(Field()), carrier(Carrier());
  const bool hits = engine::Overlap(Own("spr_*_arrow"), Own("spr_*_sector" + std::to_string(board.Round())));
  if (!hits && interface::DialogShowsHelp()) return;  // who sends the rules away needn't aim
  carrier.StopAnimation(Prop::X);
  const Action vanish = Do([=] {
    carrier.SetAlpha(0);
    if (!hits) field.SetAlpha(0);
  });
  const Action flash = InTurn({FadeIn({Own("spr_*_arrow_add")}), vanish});
  const Action answer = hits ? See("push", "true") : See("attack", "wrong");
  board.Tug(hits);
  Moved({[=](engine::Callback end) { Run(Together({flash, answer}), std::move(end)); }});
}

Action Fight::Opens() { return See("down", "win"); }

void Fight::Pose(const std::string& shown) const {
  for (const char* pose : {"static", "push", "attack", "down"}) Object(Man(pose)).SetAlpha(pose == shown ? 1 : 0);
  // The two whom he holds cheer while he sways.
  const bool sways = shown == "push" || shown == "down";
  Object(Man("cheer")).SetAlpha(sways);
  Object(Man("fear")).SetAlpha(!sways);
}

Action Fight::See(const std::string& pose, const std::string& sound) const {
  return InTurn({Do([=, this] { Pose(pose); }), Sound("levelext/aud_mg_fight_4_" + sound), Play(Man(pose))});
}

}  // namespace
}  // namespace levelext
