// Things that have left their place: carried by the pointer, or on their way through the air, above everything else.
#pragma once

#include "engine/object.h"

namespace interface {

// Hangs the thing elsewhere without moving it on the screen.
void Rehang(const engine::Object& thing, const engine::Object& parent);
// The same, into the air.
void Lift(const engine::Object& thing);

// The lifted thing glides after the pointer. Call it on every move.
void FollowPointer(const engine::Object& thing);

// The lifted thing flies in a bow to a place on the field and takes this size on the way. `end` runs there.
void Fly(const engine::Object& thing, engine::Vec place, double scale, engine::Callback end);

}  // namespace interface
