// What the player does with the pointer, brought to the object that it is meant for.
#include <algorithm>

#include "engine/bus.h"
#include "engine/engine.h"
#include "engine/node.h"
#include "engine/platform.h"

namespace engine {
namespace {

constexpr double DRAG_BEGINS = 4;  // units of movement
constexpr double FLY_BACK = .3;    // seconds

struct State {
  Vec pointer = FIELD.Centre();
  bool down = false;
  uint64_t seen = 0;  // the scene's changes that hovering knows of
  Object hovered = {};
  Callback leave = {};  // of a hovered object that has been deleted

  // Something that can be dragged is held: moving the pointer makes it a drag, letting go makes it a press.
  Object held = {};
  Vec heldAt = {}, grip = {};  // on the field, and in the object's own units

  Object dragged = {};
  Vec home = {};
};
State state;

// ---- areas

using Polygon = std::vector<Vec>;

bool Inside(const Polygon& polygon, Vec p) {
  bool inside = false;
  for (size_t i = 0, j = polygon.size() - 1; i < polygon.size(); j = i++) {
    const Vec a = polygon[i], b = polygon[j];
    if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
  }
  return inside;
}

void AddArea(const Node& node, const Matrix& matrix, std::vector<Polygon>& area) {
  const size_t before = area.size();
  if (!node.hit.empty()) {
    area.insert(area.end(), node.hit.begin(), node.hit.end());
  } else if (const Rect drawn = DrawnArea(node); !drawn.Empty()) {
    area.push_back(Corners(drawn));
  } else {
    for (const Node* child : node.children) AddArea(*child, matrix * LocalMatrix(*child), area);
    return;
  }
  for (size_t i = before; i < area.size(); ++i) {
    for (Vec& corner : area[i]) corner = matrix * corner;
  }
}

// An object's hit area, or else what it draws, or else the areas of its children.
std::vector<Polygon> Area(const Node& node, const Matrix& matrix) {
  std::vector<Polygon> area;
  AddArea(node, matrix, area);
  return area;
}

// Where its outline crosses a height, from left to right: it covers what lies between the first two, the next two...
std::vector<double> Crossings(const Polygon& polygon, double y) {
  std::vector<double> all;
  for (size_t i = 0, j = polygon.size() - 1; i < polygon.size(); j = i++) {
    const Vec a = polygon[i], b = polygon[j];
    if ((a.y > y) != (b.y > y)) all.push_back((b.x - a.x) * (y - a.y) / (b.y - a.y) + a.x);
  }
  std::ranges::sort(all);
  return all;
}

// Its middle, or, where a bent one has nothing there, the middle of its widest part at that height.
Vec PointOf(const Polygon& polygon) {
  const Vec middle = Bounds(polygon).Centre();
  if (Inside(polygon, middle)) return middle;
  const std::vector<double> edges = Crossings(polygon, middle.y);
  double left = middle.x, right = left;
  for (size_t i = 0; i + 1 < edges.size(); i += 2) {
    if (edges[i + 1] - edges[i] > right - left) left = edges[i], right = edges[i + 1];
  }
  return {(left + right) / 2, middle.y};
}

bool Meet(const Polygon& one, const Polygon& other) {
  const auto side = [](Vec p, Vec q, Vec r) { return (q.x - p.x) * (r.y - p.y) - (q.y - p.y) * (r.x - p.x); };
  if (one.empty() || other.empty()) return false;
  if (Inside(one, other[0]) || Inside(other, one[0])) return true;
  for (size_t i = 0; i < one.size(); ++i) {
    const Vec p = one[i], q = one[(i + 1) % one.size()];
    for (size_t j = 0; j < other.size(); ++j) {
      const Vec r = other[j], s = other[(j + 1) % other.size()];
      if (side(p, q, r) * side(p, q, s) < 0 && side(r, s, p) * side(r, s, q) < 0) return true;
    }
  }
  return false;
}

// ---- what lies under the pointer

bool Covers(const Node& node, Vec own) {
  if (node.hit.empty()) return DrawnArea(node).Contains(own) && (!node.crop || node.crop->Contains(own));
  return std::any_of(node.hit.begin(), node.hit.end(), [=](const Polygon& polygon) { return Inside(polygon, own); });
}

// The front-most node under the point, which is given in the parent's units.
Node* Hit(Node* node, Vec point) {
  if (!IsOpen(*node) || node == state.dragged.Get()) return nullptr;
  const Vec own = LocalMatrix(*node).Inverse() * point;
  if (!node->crop || node->crop->Contains(own)) {
    for (auto child = node->children.rbegin(); child != node->children.rend(); ++child) {
      if (Node* found = Hit(*child, own)) return found;
    }
  }
  return Covers(*node, own) ? node : nullptr;
}

bool Presses(const Node& node) {
  return node.handlers.press || node.drag != Drag::None || node.kind == Kind::TextEntry;
}
bool Hovers(const Node& node) { return node.handlers.enter || node.handlers.leave; }

// A part that doesn't listen is a part of the thing that it lies in: a button's caption, a bag's buckle.
Object Listener(const Node* front, bool (*listens)(const Node&)) {
  while (front && !listens(*front)) front = front->parent;
  return Object(front);
}

void UpdateHover() {
  state.seen = Changes();
  if (state.dragged) return;
  const Object now = Listener(Hit(Root(), state.pointer), Hovers);
  if (now == state.hovered) return;
  const Node* before = state.hovered.Get();
  const Callback leave = before ? before->handlers.leave : std::exchange(state.leave, {});
  state.hovered = now;
  if (!Dispatch(leave)) return;
  // Leaving may have taken the next one away, which then was never entered.
  if (const Node* node = now.Get()) Dispatch(node->handlers.enter);
}

// ---- drags

// The object's held point goes to the pointer.
void MoveDragged() {
  Node* node = state.dragged.Get();
  if (!node || !node->parent || node->drag == Drag::Report) return;
  Matrix turned = LocalMatrix(*node);
  turned.e = turned.f = 0;
  state.dragged.SetPosition(WorldMatrix(*node->parent).Inverse() * state.pointer - turned * state.grip);
}

void FlyBack(Object object, Vec home, Vec dropped) {
  if (object.Animating(Prop::Position) || object.Position() != dropped) return;
  object.MoveTo(home, FLY_BACK, SlowEnd);
}

void FinishDrag() {
  const Object object = std::exchange(state.dragged, {});
  const Node* node = object.Get();
  state.seen = 0;
  if (!node) return;
  const Vec home = state.home, dropped = node->position;
  if (!Dispatch(node->handlers.drop)) return;
  if (object != state.dragged && object.GetDrag() == Drag::Return) FlyBack(object, home, dropped);
}

void BeginDrag(Object object, Vec grip) {
  if (state.dragged) FinishDrag();
  const Node* node = object.Get();
  if (!node) return;
  state.held = {};
  state.dragged = object;
  state.grip = grip;
  state.home = node->position;
  if (node->drag != Drag::Report) {
    // Caught on its way home, it still belongs there.
    for (const Animated& flight : node->animations) {
      if (flight.property == Prop::Position) state.home = {flight.keys.back().value, flight.keys.back().y};
    }
    object.StopAnimation(Prop::Position);
  }
  if (Dispatch(node->handlers.dragStart)) MoveDragged();
}

// Since it was taken hold of, a lock or a window may have come between.
bool StillInReach(Object held) {
  const Node* node = held.Get();
  return node && ObjectAt(WorldMatrix(*node) * state.grip) == held;
}

}  // namespace

Object ObjectAt(Vec position) {
  const Node* front = Hit(Root(), position);
  const Object listener = Listener(front, Presses);
  return listener ? listener : Object(front);
}

Vec Pointer() { return state.pointer; }
bool PointerIsDown() { return state.down; }

void TickInput() {
  if (state.seen != Changes()) UpdateHover();
}

void ResetInput() { state = {.pointer = state.pointer}; }

void PointerLoses(const Node& node) {
  if (state.hovered == Object(&node)) state.leave = node.handlers.leave;
}

void PointerMove(Vec position) {
  if (position == state.pointer) return;
  state.pointer = position;
  if (const Object held = state.held) {
    const Vec way = position - state.heldAt;
    if (std::hypot(way.x, way.y) < DRAG_BEGINS) return;
    state.held = {};
    if (StillInReach(held)) BeginDrag(held, state.grip);
  }
  if (const Node* node = state.dragged.Get()) {
    MoveDragged();
    Dispatch(node->handlers.drag);
    return;
  }
  UpdateHover();
}

void PointerLeave() {
  constexpr Vec NOWHERE{-1e5, -1e5};
  if (!state.dragged) PointerMove(NOWHERE);
}

void PointerDown() {
  state.down = true;
  UpdateHover();
  if (state.dragged) return;
  const Object target = ObjectAt(state.pointer);
  const Node* node = target.Get();
  if (node && node->drag == Drag::None) {
    Dispatch(node->handlers.press);
  } else if (node) {
    state.held = target;
    state.heldAt = state.pointer;
    state.grip = WorldMatrix(*node).Inverse() * state.pointer;
  }
  Send(PointerPress{});
}

void PointerUp() {
  state.down = false;
  Send(PointerRelease{});
  const Object held = std::exchange(state.held, {});
  if (state.dragged) return FinishDrag();
  if (StillInReach(held)) Dispatch(held.Get()->handlers.press);
}

bool Overlap(Object a, Object b) {
  if (!a.InScene() || !b.InScene()) return false;
  const auto onField = [](const Node& node) {
    const Matrix world = WorldMatrix(node);
    return std::abs(world.Determinant()) > 1e-9 ? Area(node, world) : std::vector<Polygon>{};
  };
  const auto first = onField(*a.Get()), second = onField(*b.Get());
  return std::any_of(first.begin(), first.end(), [&](const Polygon& one) {
    return std::any_of(second.begin(), second.end(), [&](const Polygon& other) { return Meet(one, other); });
  });
}

// ---- an object's handlers

namespace {

const Object& Bind(const Object& object, Callback Handlers::*handler, Callback code) {
  if (Node* node = object.Get()) {
    node->handlers.*handler = std::move(code);
    Changed();
  }
  return object;
}

}  // namespace

const Object& Object::OnPress(Callback code) const { return Bind(*this, &Handlers::press, std::move(code)); }
const Object& Object::OnEnter(Callback code) const { return Bind(*this, &Handlers::enter, std::move(code)); }
const Object& Object::OnLeave(Callback code) const { return Bind(*this, &Handlers::leave, std::move(code)); }
const Object& Object::OnDragStart(Callback code) const { return Bind(*this, &Handlers::dragStart, std::move(code)); }
const Object& Object::OnDrag(Callback code) const { return Bind(*this, &Handlers::drag, std::move(code)); }
const Object& Object::OnDrop(Callback code) const { return Bind(*this, &Handlers::drop, std::move(code)); }

Handlers Object::GetHandlers() const {
  const Node* node = Get();
  return node ? node->handlers : Handlers{};
}
const Object& Object::SetHandlers(Handlers handlers) const {
  if (Node* node = Get()) {
    node->handlers = std::move(handlers);
    Changed();
  }
  return *this;
}
Drag Object::GetDrag() const {
  const Node* node = Get();
  return node ? node->drag : Drag::None;
}
const Object& Object::SetDrag(Drag drag) const {
  if (Node* node = Get()) node->drag = drag;
  return *this;
}
const Object& Object::StartDrag() const {
  if (*this && *this != state.dragged) BeginDrag(*this, {});
  return *this;
}
const Object& Object::EndDrag() const {
  if (*this && *this == state.dragged) FinishDrag();
  return *this;
}

Rect Object::HitArea() const {
  const Node* node = Get();
  if (!node) return {};
  std::vector<Vec> corners;
  for (const Polygon& polygon : Area(*node, {})) corners.insert(corners.end(), polygon.begin(), polygon.end());
  return Bounds(corners);
}
Vec Object::HitPoint() const {
  const Node* node = Get();
  const std::vector<Polygon> area = node ? Area(*node, {}) : std::vector<Polygon>{};
  const Vec middle = HitArea().Centre();
  if (area.empty() || std::ranges::any_of(area, [=](const Polygon& piece) { return Inside(piece, middle); }))
    return middle;
  const auto size = [](const Polygon& piece) { return Bounds(piece).w * Bounds(piece).h; };
  return PointOf(*std::ranges::max_element(area, {}, size));
}
const Object& Object::SetHitArea(Rect area) const {
  if (Node* node = Get()) {
    node->hit = {Corners(area)};
    Changed();
  }
  return *this;
}

}  // namespace engine
