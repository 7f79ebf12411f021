// The chest on the stove: a puppet sea with two of each passenger, hidden in twelve boats. Two flags are lifted at a
// time, and those who belong together may go ashore. A boat is called by its pair and its side: "3_1".
#include <map>
#include <set>

#include "game/interface/int_effects/int_effects.h"
#include "game/levels/common/frames/search_scene.h"
#include "game/shared/mod_common/cursors.h"

namespace level2 {

static constexpr double LOOK = 1.7;  // at both, before they are covered again

using namespace common_impl;
using engine::Object;
using engine::Prop;
using engine::Vec;

// Two things tell how the game stands: "first" in Kept() names a single lifted flag, and lifted_
// holds the boats whose flags are out of play. Lift() changes both, and Arrange() sets the flags
// by them.
class Box : public SearchScene {
 public:
  Box()
      : SearchScene({.room = "rm_storeroom_2",
                     .reward = "inv_gear_2",
                     .effects = {"anm_*_back", "anm_*_cog"},
                     .cools = true,
                     .ambience = "level2/aud_storeroom_2_env"}) {}

  bool HoHintShow() override;

 private:
  void Story() override;
  void Arrange() override;

  std::string Flag(const std::string& boat) const { return Own("obj_*_over_object_" + boat); }
  std::string Passenger(const std::string& boat) const { return Own("spr_*_object_" + boat); }
  std::string Slot(const std::string& boat, const std::string& side) const;
  Names Shown(const std::string& boat) const;
  Names Hidden(const std::string& boat) const;

  // The only flag that is up, while the second one is being chosen.
  std::string First() const { return Kept().Get<std::string>("first"); }
  void Lift(const std::string& boat);
  void Match(const std::string& first, const std::string& second);
  Action Uncover(const std::string& boat) const;
  Action Cover(const std::string& boat) const;

  void ShowFirst(const std::string& boat) const;
  void ShowSecond(const std::string& first, const std::string& second) const;
  void Tell(const std::string& verdict) const;
  void Watch() const;

  // Matched boats stay in here; a wrong pair is taken out once it has been covered again.
  std::set<std::string> lifted_;
};
REGISTER_SEARCH(Box, "level2", "boxhos");

static std::vector<std::string> Boats() {
  std::vector<std::string> boats;
  for (const std::string pair : {"1", "2", "3", "4", "5", "6"}) {
    for (const std::string side : {"1", "2"}) boats.push_back(pair + "_" + side);
  }
  return boats;
}

static char PairOf(const std::string& boat) { return boat.front(); }
// Both helpers count on names of three characters: for "3_1", "3_" is kept and the last 1 becomes
// 2. A pair with two digits would break them.
static std::string Partner(const std::string& boat) { return boat.substr(0, 2) + (boat.back() == '1' ? "2" : "1"); }

static std::string SoundOf(const std::string& boat) {
  static const std::map<std::string, std::string> sounds{
      {"2_2", "amulet"}, {"3_2", "beads"}, {"4_1", "item"}, {"4_2", "plane"}, {"5_2", "container"}};
  const auto sound = sounds.find(boat);
  return "level2/aud_ho_box_" + (sound == sounds.end() ? "cloth" : sound->second);
}

void Box::Story() {
  for (const std::string& boat : Boats()) {
    const std::string flag = Flag(boat);
    Names with = Shown(boat);
    with.push_back(flag);
    // A hint points at both flags, as one passenger can't be found without the other.
    Task({.name = "object_" + boat, .with = with, .hint = {{flag, Flag(Partner(boat))}}});
    Object(flag).OnPress([=, this] { Lift(boat); });
    common::HandCursor(flag);
  }
  Watch();
}

// ---- the passengers

// What is seen with a passenger, and what hides him.
Names Box::Shown(const std::string& boat) const {
  if (boat == "3_1") return {Passenger(boat), Own("obj_*_objects_3_1_shadow")};
  return {Passenger(boat)};
}
// With 4_2 something else has to be faded out to uncover the passenger, and it must come back when
// he is covered again or gone.
Names Box::Hidden(const std::string& boat) const { return boat == "4_2" ? Names{Own("spr_*_plain")} : Names{}; }

Action Box::Uncover(const std::string& boat) const {
  return Together({Sound(SoundOf(boat)), FadeIn(Shown(boat)), FadeOut(Hidden(boat))});
}
Action Box::Cover(const std::string& boat) const {
  return Together({Sound(SoundOf(boat)), FadeOut(Shown(boat)), FadeIn(Hidden(boat))});
}

void Box::Lift(const std::string& boat) {
  lifted_.insert(boat);
  // Otherwise the same flag could be pressed twice, and the boat would match itself.
  Object(Flag(boat)).SetInput(false);
  const std::string first = First();
  if (first.empty()) {
    Kept().Set("first", boat);
    ShowFirst(boat);
    return See(Uncover(boat), {});
  }
  // Cleared before the animation starts, so Arrange() and HoHintShow() don't take a finished pair
  // for a half one.
  Kept().Set<std::string>("first", "");
  ShowSecond(first, boat);
  // Neither of these two has been through Find() yet, so 2 left means they are the last pair.
  const bool last = Left() == 2;  // who leaves now would miss the reward
  if (PairOf(first) == PairOf(boat)) {
    const engine::Callback match = [=, this] { Match(first, boat); };
    return last ? Run(Uncover(boat), match) : See(Uncover(boat), match);
  }

  const Action back = Together({Cover(first), Cover(boat)});
  // The fades are followed by a plain Hide() and Show(), then both boats leave lifted_. Arrange()
  // has to come last, because it gives input back only to flags that aren't in there.
  See(InTurn({Uncover(boat), Do([this] { Tell("wrong"); }), Wait(LOOK), back}), [=, this] {
    for (const std::string& each : {first, boat}) {
      Hide(Shown(each));
      Show(Hidden(each));
      lifted_.erase(each);
    }
    Arrange();
  });
}

void Box::Match(const std::string& first, const std::string& second) {
  Tell("right");
  for (const std::string& boat : {first, second}) {
    Find(Passenger(boat), "object_" + boat);
    if (!Hidden(boat).empty()) Together({Sound(SoundOf(boat)), FadeIn(Hidden(boat))})({});
  }
}

void Box::Arrange() {
  // Rounded up, because Match() finds the two one after the other: 11 left still makes 6 pairs, 10
  // makes 5.
  const int pairs = (Left() + 1) / 2;
  Object(Own("txt_*_task"))
      .SetText(pairs > 0 ? "str_boxhos_task" : "str_boxhos_task_complete", {std::to_string(pairs)});
  if (pairs == 0) FadeIn({Own("spr_*_crew")})({});  // all in one row
  // insert() reports true only if the boat wasn't in lifted_ yet, as when the scene is opened
  // again with one flag up. The passenger is then shown without animation. In running play this is
  // skipped, and the fades go on undisturbed.
  if (const std::string first = First(); !first.empty() && lifted_.insert(first).second) {
    Show(Shown(first));
    Hide(Hidden(first));
    Show({Slot(first, "left")});
  }
  for (const std::string& boat : Boats()) {
    Object(Flag(boat)).SetInput(!lifted_.contains(boat) && !IsFound(Passenger(boat)));
  }
}

// Who has seen one of a pair is shown the other.
bool Box::HoHintShow() {
  if (First().empty()) return false;
  // For a first flag "2_1" this is the flag of "2_2".
  interface::ShowHoHint({Flag(Partner(First()))});
  return true;
}

// ---- the panel, with a place for each of the two

std::string Box::Slot(const std::string& boat, const std::string& side) const {
  // A slot belongs to the pair, not to the boat: "3_1" and "3_2" on the left both give
  // object_3_left.
  return Own("spr_*_taskpanel_object_") + PairOf(boat) + "_" + side;
}

void Box::ShowFirst(const std::string& boat) const {
  // If the last two are still fading, their animation has to be stopped first, or it would go on
  // to overwrite the alpha of 0.
  for (const std::string& each : Boats()) {
    for (const char* side : {"left", "right"}) Object(Slot(each, side)).StopAnimation(Prop::Alpha).SetAlpha(0);
  }
  for (const char* mark : {"anm_*_right_1", "anm_*_right_2", "anm_*_wrong_1", "anm_*_wrong_2"}) Hide({Own(mark)});
  Object(Slot(boat, "left")).Animate(Prop::Alpha, {{0, 0, 0}, {.2, 0, 0}, {.6, 0, 1}});
}

void Box::ShowSecond(const std::string& first, const std::string& second) const {
  // With LOOK at 1.7, both pictures stand until 2 seconds and are gone at 2.3.
  Object(Slot(first, "left")).Animate(Prop::Alpha, {{0, 0, 1}, {.3 + LOOK, 0, 1}, {.6 + LOOK, 0, 0}});
  Object(Slot(second, "right")).Animate(Prop::Alpha, {{0, 0, 0}, {.3, 0, 1}, {.3 + LOOK, 0, 1}, {.6 + LOOK, 0, 0}});
}

void Box::Tell(const std::string& verdict) const {
  for (const char* side : {"_1", "_2"}) PlayAndHide(Own("anm_*_" + verdict + side))({});
}

// ---- the octopus keeps an eye on the pointer

void Box::Watch() const {
  const Object eye(Own("spr_*_eye"));
  const Vec pointer = engine::Pointer();
  // There are only four places to look: a pointer at 600, 100 gives 859, 207. The move takes .4
  // seconds and the timer .2 more before Watch() runs again, so the eye follows about every .6
  // seconds.
  const Vec to{pointer.x <= 512 ? 855. : 859., pointer.y < 384 ? 207. : 213.};
  eye.MoveTo(to, .4, engine::Linear, [this] { Object(Own("tmr_*_move")).StartTimer(.2, [this] { Watch(); }); });
}

}  // namespace level2
