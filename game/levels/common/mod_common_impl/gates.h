// Ways out of a room. Gates are known by their names ("gzz_", "grm_", "gho_", "gmg_") and carry their data in the
// document: data-target, data-frame, data-close, data-cursor, data-popup. Every room binds its own when it is made.
#pragma once

#include <vector>

#include "engine/object.h"

namespace common_impl {

// Binds the gates below a room, and those in the close-ups that they lead to.
void BindGates(engine::Object room);

// Opens the gate's close-up as a press on it does: for an item that is dropped on the gate.
void OpenGate(engine::Object gate);
// Who is led away from a close-up can be led back: these are the gates to it, and to those that it lies in.
std::vector<engine::Object> OpenedGates();
void OpenAgain(const std::vector<engine::Object>& gates);

}  // namespace common_impl
