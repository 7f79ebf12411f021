// In the bureau, where nothing stays what it is: each of the twelve things turns into another and back, and can only be
// taken while it is itself.
#include <algorithm>

#include "game/interface/int_effects/int_effects.h"
#include "game/levels/common/frames/search_scene.h"
#include "game/levels/common/mod_common_impl/effects.h"
#include "game/shared/mod_common/chance.h"

namespace levelext {

using namespace common;
using namespace common_impl;
using engine::Linear;
using engine::Object;
using engine::Prop;
using engine::SlowBoth;

class Morphing : public SearchScene {
 public:
  Morphing()
      : SearchScene(
            {.room = "rm_secondfloor_4", .reward = "inv_hallkey", .ambience = "levelext/aud_secondfloor_4_env"}) {}

  void PreOpen() override;
  bool HoHintShow() override;

 private:
  static constexpr int THINGS = 12;

  static std::string TaskOf(int thing) { return "object_" + std::to_string(thing); }
  Object Whole(int thing) const { return Own("obj_*_" + TaskOf(thing)); }
  Object Itself(int thing) const { return Own("obj_*_collect_" + TaskOf(thing)); }
  Object Other(int thing) const { return Own("obj_*_replace_" + TaskOf(thing)); }

  void Story() override;
  void Rest(int thing) const;
  void Morph(int thing) const;
  void Take(int thing);
};
REGISTER_SEARCH(Morphing, "levelext", "morphinghos");

void Morphing::Story() {
  for (int thing = 1; thing <= THINGS; ++thing) {
    Task({.name = TaskOf(thing), .objects = {"obj_*_" + TaskOf(thing)}, .hint = {{"obj_*_collect_" + TaskOf(thing)}}});
    Itself(thing).OnPress([=, this] { Take(thing); });
  }
}

void Morphing::PreOpen() {
  SearchScene::PreOpen();
  for (int thing = 1; thing <= THINGS; ++thing) {
    if (!IsFound(Whole(thing).Name())) Random(1, 2) == 1 ? Morph(thing) : Rest(thing);
  }
}

void Morphing::Rest(int thing) const {
  constexpr double REST = 4;
  Other(thing).StopAnimation(Prop::Alpha).SetAlpha(0);
  Itself(thing).SetInput(true).SetAlpha(1).AnimateTo(Prop::Alpha, 1, REST, Linear, [=, this] { Morph(thing); });
}

// Not all at the same pace. It can be taken as long as more of it is seen than of the other.
void Morphing::Morph(int thing) const {
  constexpr double TURN = .8, STAY = 2;
  const double gone = Random(0, 2) + TURN, returns = gone + STAY, back = returns + TURN;
  Other(thing).Animate(Prop::Alpha, {{0, Linear, 0}, {gone, Linear, 1}, {returns, Linear, 1}, {back, Linear, 0}});
  const Object itself = Itself(thing);
  const auto appears = [=, this] {
    itself.SetInput(true).SetAlpha(.5).AnimateTo(Prop::Alpha, 1, TURN / 2, Linear, [=, this] { Rest(thing); });
  };
  const auto isOther = [=] {
    const double half = gone / 2;
    itself.SetInput(false).Animate(
        Prop::Alpha,
        {{0, Linear, .5}, {half, Linear, 0}, {half + STAY, Linear, 0}, {half + STAY + TURN / 2, Linear, .5}}, appears);
  };
  itself.SetAlpha(1).AnimateTo(Prop::Alpha, .5, gone / 2, Linear, isOther);
}

// What a hint shows stays itself for a while, so that it can be followed.
bool Morphing::HoHintShow() {
  const std::vector<Object> shown = interface::TaskListHint();
  interface::ShowHoHint(shown);
  for (int thing = 1; thing <= THINGS; ++thing) {
    if (std::ranges::count(shown, Itself(thing)) > 0) Rest(thing);
  }
  return !shown.empty();
}

void Morphing::Take(int thing) {
  Other(thing).StopAnimation(Prop::Alpha).SetAlpha(0);
  Itself(thing).StopAnimation(Prop::Alpha).SetAlpha(1).SetInput(false);
  const std::string found = Whole(thing).Name();
  Find(found, TaskOf(thing));
  const engine::Vec word = Object("txt_int_taskpanel_task_" + std::to_string(thing)).FieldPosition();
  See({[=](const engine::Callback& end) { FlySpark(found, word, end); }}, [=] { StopSpark(found); });
}

}  // namespace levelext
