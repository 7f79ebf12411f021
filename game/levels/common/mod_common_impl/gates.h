// Ways out of a room. Gates are known by their names ("gzz_", "grm_", "gho_", "gmg_") and carry their data in the
// document: data-target, data-frame, data-close, data-cursor, data-popup. Every room binds its own when it is made.
#pragma once

#include <set>
#include <string>
#include <string_view>

#include "engine/object.h"
#include "game/levels/common/mod_common_impl/cursors.h"

namespace common_impl {

// Binds the gates below a room, and those in the close-ups that they lead to.
void BindGates(engine::Object room);

// Opens the gate's close-up as a press on it does: for an item that is dropped on the gate.
void OpenGate(engine::Object gate);

// The pointer's looks for what can be done, if the player wants them.
void SetCursor(Cursor cursor);
// The hand over a thing to take or press.
void HandCursor(engine::Object object);

// The map's memory: where the player was, and is. Rooms by their name without "rm_".
void VisitMapRoom(std::string_view room);
const std::set<std::string>& VisitedMapRooms();
const std::string& PlayerMapRoom();

// A note "spr_x" opens to its large picture "spr_x_big", and closes with the next press. Items are refused meanwhile.
void BindNote(engine::Object note);
bool IsNoteOpen();
void CloseNotes();

}  // namespace common_impl
