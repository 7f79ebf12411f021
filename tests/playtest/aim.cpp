/*
 * Finds out where a player could press an object and, if that is not possible, why. The area an
 * object covers is cut to the window and tried at a grid of places, and the engine is asked at
 * each what a press would reach. Aim takes the first place that fits, Obstacle goes through all of
 * them to name what lies in front, and Pressable walks the whole stage with Aim. Shown answers the
 * other question, whether anything of an object can be seen.
 */
#include "tests/playtest/aim.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "engine/engine.h"
#include "engine/node.h"
#include "engine/settings.h"

namespace playtest {
namespace {

using engine::Object;
using engine::Rect;
using engine::Vec;

// The part of the area inside the window. Without an overlap the size comes out negative: with a
// window from 0 to 1000, an area at 1100 of width 50 gives 1000 - 1100 = -100. Callers therefore
// ask for Empty() before they use it.
Rect Visible(Rect area) {
  const Rect window = engine::ShownField();
  const double left = std::max(area.x, window.x), top = std::max(area.y, window.y);
  return {left, top, std::min(area.x + area.w, window.x + window.w) - left,
          std::min(area.y + area.h, window.y + window.h) - top};
}

std::vector<Vec> OnField(Object object, Rect own) { return engine::Corners(own, engine::WorldMatrix(*object.Get())); }

void AddCovered(Object object, std::vector<Vec>& corners) {
  const Rect area = object.HitArea();
  // An empty area is left out, as its corners would stretch the bounds to a place where nothing
  // can be pressed.
  if (!area.Empty()) std::ranges::copy(OnField(object, area), std::back_inserter(corners));
  for (const Object child : object.Children()) AddCovered(child, corners);
}

// What the object covers on the field with everything in it, for a press on a part is a press on the whole.
Rect Covered(Object object) {
  std::vector<Vec> corners;
  AddCovered(object, corners);
  // The bounds stand upright even if the object is turned, so some places in them may miss it.
  // That does no harm, as Search tests each place.
  return engine::Bounds(corners);
}

// Places in a rectangle, the middle first and the rim last.
std::vector<Vec> Places() {
  // Odd, so that one place is the exact middle: number 480 of the 961 has column 15 and row 15,
  // and 15.5 / 31 is .5. The half keeps all places off the rim itself, the nearest being .5 / 31
  // away.
  constexpr int count = 31;
  std::vector<Vec> places;
  for (int i = 0; i < count * count; ++i) places.push_back({(i % count + .5) / count, (i / count + .5) / count});
  // Stable, so that places equally far from the middle keep their order and the same scene gives
  // the same point.
  std::ranges::stable_sort(places, {}, [](Vec place) { return std::hypot(place.x - .5, place.y - .5); });
  return places;
}

// The first place of the object for which the test holds.
template <class Test>
std::optional<Vec> Search(Object object, Test test) {
  static const std::vector<Vec> places = Places();
  // The places are spread over the visible part, so an object that is half outside the window is
  // tried in the middle of what can be seen of it.
  const Rect area = Visible(Covered(object));
  if (area.Empty()) return {};
  for (const Vec place : places) {
    const Vec point{area.x + area.w * place.x, area.y + area.h * place.y};
    if (test(point)) return point;
  }
  return {};
}

bool Answers(Object object) {
  return object.GetHandlers().press || object.GetDrag() != engine::Drag::None ||
         object.GetKind() == engine::Kind::TextEntry;
}

void FindPressable(Object object, std::vector<Object>& found) {
  // An object goes in before its children, and only with a place where it can be hit, so one that
  // is fully covered is left out.
  if (Answers(object) && Aim(object)) found.push_back(object);
  for (const Object child : object.Children()) FindPressable(child, found);
}

}  // namespace

std::optional<Vec> Aim(Object object) {
  if (!object.TakesInput()) return {};
  // The engine has to name this very object. A place where a child or something in front answers
  // does not count.
  return Search(object, [=](Vec point) { return engine::ObjectAt(point) == object; });
}

std::string Obstacle(std::string_view name) {
  const Object object(name);
  const std::string thing(name);
  if (!object) return "there is no " + thing;
  if (!object.InScene()) return thing + " is not in the scene";
  // Goes from the object up to the stage, since any group above can shut it off. The message names
  // the one to blame, as in "lamp lies in shelf, which is not active".
  for (Object above = object; above; above = above.Parent()) {
    const std::string which = above == object ? thing : thing + " lies in " + above.Name() + ", which";
    if (!above.Active()) return which + " is not active";
    if (!above.Input()) return which + " takes no input";
    if (above.ScaleX() == 0 || above.ScaleY() == 0) return which + " has no size";
  }
  std::set<std::string> front;
  // The test says no at each place, so that Search goes through all of them and the set gathers
  // each name once, in alphabetical order.
  Search(object, [&](Vec point) {
    front.insert(engine::ObjectAt(point).Name());
    return false;
  });
  // Search tries no place when the visible area is empty, and that is the one way for the set to
  // stay empty.
  if (front.empty()) return thing + " lies outside the window or covers nothing";
  std::string names;
  for (const std::string& other : front) names += (names.empty() ? "" : ", ") + (other.empty() ? "nothing" : other);
  return "in front of " + thing + " lies " + names;
}

// Unlike Aim, this takes the whole area, so the point may lie outside the window or under
// something else.
Vec Middle(Object object) { return Covered(object).Centre(); }

std::vector<Object> Pressable() {
  std::vector<Object> found;
  FindPressable(engine::Stage(), found);
  return found;
}

bool AnswersAt(Vec point) {
  // The topmost object may be a mere part without a handler, while a group above it answers the
  // press.
  for (Object object = engine::ObjectAt(point); object; object = object.Parent()) {
    if (Answers(object)) return true;
  }
  return false;
}

bool Shown(Object object) {
  if (!object.InScene()) return false;
  for (Object above = object; above; above = above.Parent()) {
    if (!above.Visible() || above.Alpha() <= 0 || above.ScaleX() == 0 || above.ScaleY() == 0) return false;
  }
  if (!Visible(engine::Bounds(OnField(object, object.Drawn()))).Empty()) return true;
  // A group may draw nothing itself and still be seen by its children. Each child is checked in
  // the same way, with its own alpha and scale.
  return std::ranges::any_of(object.Children(), Shown);
}

}  // namespace playtest
