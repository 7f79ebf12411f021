/*
 * Lays out and animates the row of tasks in a search, keeping no count of its own: the callers
 * pass the tasks with what was found so far. Places run from first_ in steps of step_, both read
 * from the drawing at construction, and an entry whose scale is 0 takes up none. Show sets
 * everything at once. For a find, Find runs first, until a full entry has shrunk, and then CloseUp
 * moves the rest.
 */
#include "game/levels/common/frames/task_strip.h"

#include <algorithm>
#include <cmath>

#include "game/levels/common/mod_common_impl/effects.h"
#include "game/shared/mod_common/rooms.h"

namespace common_impl {

using namespace common;
using engine::Linear;
using engine::Object;
using engine::Prop;

namespace {

constexpr double HALF_WINDOW = 240;
constexpr double UNCOVER = .7, MARK = .3, LEAVE = .4, CLOSE_UP = .6;
constexpr double SLIVER = 2;

}  // namespace

TaskStrip::TaskStrip(const std::string& search) : search_(search) {
  const Object strip("obj_" + search + "_taskpanel");
  const std::vector<Object> entries = strip.Children();
  if (entries.size() < 2) return;
  first_ = entries[0].Position().x;
  step_ = entries[1].Position().x - first_;
  // With the first entry at -200 and a step of 100, 440 / 100 is cut to 4, so 5 entries fit, at
  // -200 to 200. The crop then starts half a step before the first, at -250, and is 500 wide.
  const double inView = std::floor((HALF_WINDOW - first_) / step_) + 1;
  strip.SetCrop({first_ - step_ / 2, -200, inView * step_, 400});
}

std::string TaskStrip::Part(const char* kind, const StripTask& task, const std::string& end) const {
  return std::string(kind) + "_" + search_ + "_taskpanel_" + task.name + end;
}

Object TaskStrip::Layer(const StripTask& task) const { return Part("spr", task, "_" + std::to_string(task.found)); }

// In percent: 1 of 3 gives 33.3. With nothing found it is SLIVER, from which the first find grows.
double TaskStrip::Shown(const StripTask& task) const {
  return std::max(SLIVER, 100. * task.found / static_cast<double>(task.objects.size()));
}

void TaskStrip::Count(const StripTask& task) const {
  const Object text = Part("txt", task);
  text.SetText(text.Text(), {std::to_string(task.Left())});
}

void TaskStrip::Show(const std::vector<StripTask>& tasks) const {
  double place = first_;
  for (const StripTask& task : tasks) {
    Entry(task).SetScale(task.Left() > 0 ? 1 : 0);
    if (task.Left() == 0) continue;
    Entry(task).SetX(place);
    place += step_;
    Count(task);
    Mark(task);
    if (task.found == 0) continue;
    Layer(task).SetAlpha(1).Animate(Prop::Crop, {{0, Linear, Shown(task)}});
    Object(Part("anm", task)).Delete();
  }
}

void TaskStrip::Mark(const StripTask& task) const {
  Object(Part("spr", task, "_inv")).SetAlpha(task.marked || task.found > 0 ? 1 : 0);
}

bool TaskStrip::InView(const StripTask& task, const std::vector<StripTask>& tasks) const {
  return task.Left() > 0 && std::abs(PlaceOf(task, tasks)) < HALF_WINDOW;
}

// ---- a find

double TaskStrip::PlaceOf(const StripTask& task, const std::vector<StripTask>& tasks) const {
  double place = first_;
  for (const StripTask& other : tasks) {
    if (other.name == task.name) break;
    // Scale decides here, not Left(): a full entry keeps its place until it has shrunk. With
    // first_ -200 and step_ 100, the third of three stands at 0, and at -100 once the second is
    // gone.
    if (Entry(other).ScaleX() > 0) place += step_;
  }
  return place;
}

Action TaskStrip::Find(const std::string& object, const StripTask& task, const std::vector<StripTask>& tasks) const {
  const Action arrive = InTurn({Together({Fly(object, task, PlaceOf(task, tasks)), Fill(task)}), Do([=, this] {
                                  Count(task);
                                  Object(Part("anm", task)).Delete();
                                  Object(Part("spr", task, "_inv")).SetAlpha(0).AnimateTo(Prop::Alpha, 1, MARK);
                                })});
  if (task.Left() > 0) return arrive;
  return InTurn({arrive, Move(Part("obj", task), Prop::Scale, {{0, Linear, 1}, {LEAVE, Linear, 0}})});
}

Action TaskStrip::Fly(const std::string& object, const StripTask& task, double place) const {
  return {[=, this](const engine::Callback& end) {
    // The entry may still be closing up, so the spark is aimed at where it will stand: from 100 on
    // its way to 0, the target is moved by -100.
    const double moves = place - Entry(task).Position().x;
    FlySpark(object, Object(Part("spr", task)).FieldPosition() + engine::Vec{moves, 0}, end);
  }};
}

Action TaskStrip::Fill(const StripTask& task) const {
  StripTask before = task;
  --before.found;
  // The new layer starts with as much as the old one showed, so the change of pictures isn't seen
  // as a jump. For the second of 3 it stays at 33.3 until UNCOVER and reaches 66.7 at SPARK_TIME.
  return InTurn(
      {Do([=, this] {
         if (before.found > 0) Layer(before).SetAlpha(0);
         Layer(task).SetAlpha(1);
       }),
       Move(Layer(task).Name(), Prop::Crop,
            {{0, Linear, Shown(before)}, {UNCOVER, Linear, Shown(before)}, {SPARK_TIME, Linear, Shown(task)}})});
}

Action TaskStrip::CloseUp(const std::vector<StripTask>& tasks) const {
  std::vector<Action> moves;
  for (const StripTask& task : tasks) {
    const double from = Entry(task).Position().x, to = PlaceOf(task, tasks);
    if (Entry(task).ScaleX() == 0 || from == to) continue;
    moves.push_back(Move(Part("obj", task), Prop::X, {{0, Linear, from}, {CLOSE_UP, Linear, to}}));
  }
  return Together(std::move(moves));
}

}  // namespace common_impl
