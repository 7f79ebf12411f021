// Ways out of a room. Gates are known by their names ("gzz_", "grm_", "gho_", "gmg_") and carry their data in the
// document: data-target, data-frame, data-close, data-cursor, data-popup. The level binds them all when it has loaded.
#pragma once

#include <string_view>

#include "engine/object.h"
#include "game/levels/common/mod_common_impl/cursors.h"

namespace common_impl {

// Binds the gates, exits and notes below these objects.
void BindGates(engine::Object root);

// The close-up's frame and closing button, as its gate says: for an item that is dropped on the gate.
void OpenGate(engine::Object gate);

// The pointer's looks for what can be done, if the player wants them.
void SetCursor(Cursor cursor);
// The hand over things to take, and back.
void HandCursor(engine::Object object);

// Marks a room ("square") visited on the map, with the player in it.
void VisitMapRoom(std::string_view room);

// A note opens to its large picture "<name>_big" and closes again. Items are refused while it is open.
void NoteScale(bool open, engine::Object note);
bool IsNoteOpen();
void CloseNotes();

// An exit that has just been opened glows for the rest of the level.
void GrmEventLightOn(engine::Object focus);

}  // namespace common_impl
