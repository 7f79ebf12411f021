// Ways out of a room. Gates are known by their names ("gzz_", "grm_", "gho_", "gmg_") and carry their data in the
// document: data-target, data-frame, data-close, data-cursor, data-popup. Every room binds its own when it is made.
#pragma once

#include "engine/object.h"

namespace common_impl {

// Binds the gates below a room, and those in the close-ups that they lead to.
void BindGates(engine::Object room);

// Opens the gate's close-up as a press on it does: for an item that is dropped on the gate.
void OpenGate(engine::Object gate);
// The one behind the close-up that the player looks at; none without any.
engine::Object OpenedGate();

}  // namespace common_impl
