// What the player does with pointer and keys, brought to the object that it is meant for.
#include <algorithm>

#include "engine/bus.h"
#include "engine/engine.h"
#include "engine/node.h"
#include "engine/platform.h"

namespace engine {
namespace {

constexpr double kDragBegins = 4;  // units of movement
constexpr double kFlyBack = .3;    // seconds

struct State {
  Vec pointer{512, 384};
  Object hovered;
  Callback leave;  // kept apart, for the object may be gone when the pointer leaves it
  uint64_t seen = 0;

  Object pressed;  // a press on something that can be dragged: not yet decided what it becomes
  Vec pressedAt;
  Object dragged;
  Vec grip;  // from the pointer to the object's origin, in its parent's units
};
State state;

using Polygon = std::vector<Vec>;

std::vector<Polygon> HitPolygons(const Node& node) {
  if (!node.hit.empty()) return node.hit;
  const Rect area = DrawnArea(node);
  if (area.Empty()) return {};
  return {{{area.x, area.y}, {area.x + area.w, area.y}, {area.x + area.w, area.y + area.h}, {area.x, area.y + area.h}}};
}

bool Inside(const Polygon& polygon, Vec p) {
  bool inside = false;
  for (size_t i = 0, j = polygon.size() - 1; i < polygon.size(); j = i++) {
    const Vec a = polygon[i], b = polygon[j];
    if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
  }
  return inside;
}

bool Covers(const Node& node, Vec own) {
  const auto polygons = HitPolygons(node);
  return std::any_of(polygons.begin(), polygons.end(), [=](const Polygon& polygon) { return Inside(polygon, own); });
}

// The front-most node under the point, which is given in the parent's units.
Node* Hit(Node* node, Vec point) {
  if (!node->active || !node->input || !node->scaleX || !node->scaleY || node == state.dragged.Get()) return nullptr;
  const Vec own = LocalMatrix(*node).Inverse() * point;
  if (node->crop && !node->crop->Contains(own)) return nullptr;
  for (auto child = node->children.rbegin(); child != node->children.rend(); ++child) {
    if (Node* found = Hit(*child, own)) return found;
  }
  return Covers(*node, own) ? node : nullptr;
}

bool Listens(const Node& node) {
  const Handlers& has = node.handlers;
  return has.press || has.enter || has.leave || has.dragStart || has.drag || has.drop || node.drag != Drag::None ||
         node.kind == Kind::TextEntry;
}

// A part without handlers of its own is a part of the thing that it lies in: a button's caption, a bag's buckle.
Object Listener(Object object) {
  for (Node* node = object.Get(); node; node = node->parent) {
    if (Listens(*node)) return Object(node);
  }
  return object;
}

void UpdateHover() {
  if (state.dragged) return;
  const Object now = ObjectAt(state.pointer);
  if (now == state.hovered) return;
  const Callback leave = std::exchange(state.leave, {});
  state.hovered = now;
  leave();
  const Node* node = state.hovered.Get();
  if (!node) return;
  state.leave = node->handlers.leave;
  const Callback enter = node->handlers.enter;
  enter();
}

Vec PointerIn(const Node& parent) { return WorldMatrix(parent).Inverse() * state.pointer; }

void MoveDragged() {
  Node* node = state.dragged.Get();
  if (!node || !node->parent) return;
  if (node->drag != Drag::Report) state.dragged.SetPosition(PointerIn(*node->parent) + state.grip);
}

void FlyBack(Object object, Vec home, Vec dropped) {
  const Node* node = object.Get();
  if (!node || node->drag != Drag::Return || node->position != dropped) return;
  if (object.Animating(Prop::Position)) return;
  object.Animate(Prop::Position, {{0, SlowEnd, dropped.x, dropped.y}, {kFlyBack, SlowEnd, home.x, home.y}});
}

Vec home;

}  // namespace

Object ObjectAt(Vec position) { return Listener(Object(Hit(Root(), position))); }

Vec Pointer() { return state.pointer; }

void TickInput() {
  if (state.seen == Changes()) return;
  state.seen = Changes();
  if (!state.dragged) UpdateHover();
}

void ResetInput() {
  const Vec pointer = state.pointer;
  state = {};
  state.pointer = pointer;
}

void BeginDrag(Node* node) {
  state.pressed = {};
  state.dragged = Object(node);
  home = node->position;
  const Callback start = node->handlers.dragStart;
  start();
  MoveDragged();
}

void FinishDrag(Node* node) {
  const Object object(node);
  if (state.dragged != object) return;
  const Vec dropped = node->position, from = home;
  const Callback drop = node->handlers.drop;
  drop();
  if (state.dragged == object) state.dragged = {};
  FlyBack(object, from, dropped);
  UpdateHover();
}

void PointerMove(Vec position) {
  if (position == state.pointer) return;
  state.pointer = position;
  if (Node* node = state.pressed.Get()) {
    const Vec way = position - state.pressedAt;
    if (std::hypot(way.x, way.y) < kDragBegins) return;
    state.grip = node->parent ? node->position - WorldMatrix(*node->parent).Inverse() * state.pressedAt : Vec{};
    BeginDrag(node);
  }
  if (Node* node = state.dragged.Get()) {
    MoveDragged();
    const Callback drag = node->handlers.drag;
    drag();
    return;
  }
  UpdateHover();
}

void PointerDown() {
  UpdateHover();
  if (state.dragged) return;
  const Object target = ObjectAt(state.pointer);
  const Node* node = target.Get();
  if (!node) return;
  if (node->drag != Drag::None) {
    state.pressed = target;
    state.pressedAt = state.pointer;
    return;
  }
  const Callback press = node->handlers.press;
  press();
}

void PointerUp() {
  const Object pressed = std::exchange(state.pressed, {});
  if (Node* dragged = state.dragged.Get()) return FinishDrag(dragged);
  state.dragged = {};
  if (const Node* node = pressed.Get()) {
    const Callback press = node->handlers.press;
    press();
  }
}

bool Overlap(Object a, Object b) {
  if (!a.InScene() || !b.InScene()) return false;
  const auto onField = [](const Node& node) {
    const Matrix world = WorldMatrix(node);
    auto polygons = std::abs(world.Determinant()) > 1e-9 ? HitPolygons(node) : std::vector<Polygon>{};
    for (Polygon& polygon : polygons) {
      for (Vec& corner : polygon) corner = world * corner;
    }
    return polygons;
  };
  const auto cross = [](Vec p, Vec q, Vec r) { return (q.x - p.x) * (r.y - p.y) - (q.y - p.y) * (r.x - p.x); };
  const auto meet = [&](const Polygon& one, const Polygon& other) {
    if (Inside(one, other[0]) || Inside(other, one[0])) return true;
    for (size_t i = 0; i < one.size(); ++i) {
      const Vec p = one[i], q = one[(i + 1) % one.size()];
      for (size_t j = 0; j < other.size(); ++j) {
        const Vec r = other[j], s = other[(j + 1) % other.size()];
        if (cross(p, q, r) * cross(p, q, s) < 0 && cross(r, s, p) * cross(r, s, q) < 0) return true;
      }
    }
    return false;
  };
  const auto first = onField(*a.Get()), second = onField(*b.Get());
  return std::any_of(first.begin(), first.end(), [&](const Polygon& one) {
    return std::any_of(second.begin(), second.end(), [&](const Polygon& other) { return meet(one, other); });
  });
}

// ---- an object's handlers

namespace {

const Object& Bind(const Object& object, Callback Handlers::*handler, Callback code) {
  if (Node* node = object.Get()) node->handlers.*handler = std::move(code);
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
  if (Node* node = Get()) node->handlers = std::move(handlers);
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
  if (Node* node = Get()) {
    state.grip = {};
    BeginDrag(node);
  }
  return *this;
}
const Object& Object::EndDrag() const {
  if (Node* node = Get()) FinishDrag(node);
  return *this;
}

Rect Object::HitArea() const {
  const Node* node = Get();
  if (!node) return {};
  Rect area;
  bool first = true;
  for (const Polygon& polygon : HitPolygons(*node)) {
    for (const Vec corner : polygon) {
      const double left = first ? corner.x : std::min(area.x, corner.x),
                   top = first ? corner.y : std::min(area.y, corner.y);
      const double right = first ? corner.x : std::max(area.x + area.w, corner.x);
      const double bottom = first ? corner.y : std::max(area.y + area.h, corner.y);
      area = {left, top, right - left, bottom - top};
      first = false;
    }
  }
  return area;
}
const Object& Object::SetHitArea(Rect area) const {
  if (Node* node = Get()) {
    const double right = area.x + area.w, bottom = area.y + area.h;
    node->hit = {{{area.x, area.y}, {right, area.y}, {right, bottom}, {area.x, bottom}}};
    Changed();
  }
  return *this;
}

// ---- keys

namespace {

// The text entry that the player writes into: the front-most one that takes input.
Node* Entry(Node* node) {
  if (!node->active || !node->input) return nullptr;
  for (auto child = node->children.rbegin(); child != node->children.rend(); ++child) {
    if (Node* found = Entry(*child)) return found;
  }
  return node->kind == Kind::TextEntry ? node : nullptr;
}

bool Continues(char byte) { return (byte & 0xC0) == 0x80; }

size_t Letters(std::string_view text) {
  return static_cast<size_t>(std::count_if(text.begin(), text.end(), [](char byte) { return !Continues(byte); }));
}

size_t LetterBefore(std::string_view text, size_t at) {
  if (at > 0) --at;
  while (at > 0 && Continues(text[at])) --at;
  return at;
}

size_t LetterAfter(std::string_view text, size_t at) {
  if (at < text.size()) ++at;
  while (at < text.size() && Continues(text[at])) ++at;
  return at;
}

bool Edit(TextState& text, std::string_view key) {
  const size_t caret = text.caret = std::min(text.caret, text.id.size());
  if (key == "left") {
    text.caret = LetterBefore(text.id, caret);
  } else if (key == "right") {
    text.caret = LetterAfter(text.id, caret);
  } else if (key == "home") {
    text.caret = 0;
  } else if (key == "end") {
    text.caret = text.id.size();
  } else if (key == "backspace") {
    text.caret = LetterBefore(text.id, caret);
    text.id.erase(text.caret, caret - text.caret);
  } else if (key == "delete") {
    text.id.erase(caret, LetterAfter(text.id, caret) - caret);
  } else {
    return false;
  }
  text.drawn.reset();
  Changed();
  return true;
}

}  // namespace

void TypeText(std::string_view typed) {
  Node* entry = Entry(Root());
  if (!entry) return;
  const std::string& limit = Object(entry).Data("limit");
  const size_t most = limit.empty() ? SIZE_MAX : std::stoul(limit);
  TextState& text = entry->text;
  text.caret = std::min(text.caret, text.id.size());
  while (!typed.empty() && Letters(text.id) < most) {
    const size_t letter = LetterAfter(typed, 0);
    text.id.insert(text.caret, typed.substr(0, letter));
    text.caret += letter;
    typed.remove_prefix(letter);
  }
  text.drawn.reset();
  Changed();
}

void PressKey(std::string_view key) {
  Node* entry = Entry(Root());
  if (!entry || !Edit(entry->text, key)) Send(KeyPress{std::string(key)});
}

}  // namespace engine
