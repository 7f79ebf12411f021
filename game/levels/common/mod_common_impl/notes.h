// Notes to read: "spr_x" opens to its large picture "spr_x_big" and closes with the next press, also with that of an
// item. What the reader says to it is "bbt_x", or another remark.
#pragma once

#include <string>

#include "engine/object.h"

namespace common_impl {

void BindNote(engine::Object note, const std::string& remark = "");
void OpenNote(engine::Object note);  // as if it were pressed
bool IsNoteOpen();
bool LeaveNote();  // as the player does: it is seen to close. False when none is open.
void CloseNotes();

}  // namespace common_impl
