#include "game/shared/interface/flight.h"

#include <cmath>

#include "game/shared/interface/mod_interface.h"

namespace interface {

using namespace engine;

namespace {

constexpr double GLIDE = 0.06;
constexpr double START = 0.3, SPEED = 1800;  // seconds that every flight takes, and units a second on top of them

}  // namespace

void Rehang(const Object& thing, const Object& parent) {
  const Vec place = thing.PositionIn(parent);
  thing.Attach(parent);
  thing.SetPosition(place);
}

void Lift(const Object& thing) { Rehang(thing, InterfaceWidget_Top_Name); }

void FollowPointer(const Object& thing) { thing.MoveTo(Pointer(), GLIDE, SlowEnd); }

void Fly(const Object& thing, Vec place, double scale, Callback end) {
  const Vec way = place - thing.Position();
  const double seconds = START + std::hypot(way.x, way.y) / SPEED;
  thing.StopAnimation(Prop::Position);
  // Falling faster and faster while it goes sideways ever slower is what makes the bow.
  thing.AnimateTo(Prop::X, place.x, seconds, SlowEnd);
  thing.AnimateTo(Prop::Y, place.y, seconds, SlowStart, std::move(end));
  thing.AnimateTo(Prop::Scale, scale, seconds, SlowBoth);
}

}  // namespace interface
