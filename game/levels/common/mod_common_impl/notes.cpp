/*
 * Lets a small picture grow into a large one to be read, and shrink back. BindNote ties a press on
 * the small picture to Open and one on the large picture to Close. Open puts the note into a list
 * kept per level; Close only starts the way back, and CloseNotes, called when the shrinking ends,
 * empties the list and resets the pictures. Both ways lock the interface for as long as they last.
 */
#include "game/levels/common/mod_common_impl/notes.h"

#include <algorithm>
#include <string>
#include <vector>

#include "engine/module.h"
#include "engine/strings.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/texts.h"

namespace common_impl {

using namespace common;
using engine::Object;
using engine::Prop;

namespace {

constexpr double OPENING = 0.3;
constexpr double IN_FRONT = 101;  // of the close-up's frame: its cross closes the note first

struct Note {
  Object small, big;
  engine::Vec place;  // of the large picture
  std::string remark;
};
// A note stays listed while it shrinks, until CloseNotes takes it out.
engine::PerLevel<std::vector<Note>> open;

// A place may be left with a note still open.
auto FindSeen() {
  return std::ranges::find_if(*open, [](const Note& note) { return note.big.InScene(); });
}

// With "_metal_" in the name, "open" gives "aud_metal_plate_open", otherwise "aud_paper_open".
std::string PaperSound(const Object& note, const char* what) {
  const bool metal = note.Name().find("_metal_") != std::string::npos;
  return std::string("aud_") + (metal ? "metal_plate_" : "paper_") + what;
}

void FadeSmall(const Object& note, double to) {
  for (const Object& part : {note, Object(note.Name() + "_shadow")}) part.AnimateTo(Prop::Alpha, to, OPENING);
}

void Close(const Note& note) {
  interface::Lock(OPENING);
  PlayAudio(sfx, PaperSound(note.small, "close"));
  FadeSmall(note.small, 1);
  const engine::Vec from = note.place, to = note.small.Position();
  note.big.SetPosition(from).MoveTo(to, OPENING, engine::SlowBoth);
  note.big.SetScale(1).AnimateTo(Prop::Scale, 0, OPENING, engine::SlowBoth, CloseNotes);
}

void Open(const Note& note) {
  interface::Lock(OPENING);
  PlayAudio(sfx, PaperSound(note.small, "open"));
  FadeSmall(note.small, 0);
  const engine::Vec from = note.small.Position(), to = note.place;
  note.big.SetHitArea({-1000, -1000, 2000, 2000});  // the next press anywhere closes it
  note.big.SetActive(true).SetInput(true).SetAlpha(1);
  note.big.SetPosition(from).MoveTo(to, OPENING, engine::SlowBoth);
  note.big.SetScale(0).AnimateTo(Prop::Scale, 1, OPENING, engine::SlowBoth);
  open->push_back(note);
  // Notes without a written remark open silently, as the default name need not have a text.
  if (engine::HasString(StoryText(note.remark))) ShowBbt(note.remark);
}

}  // namespace

void BindNote(Object small, const std::string& remark) {
  const Object big(small.Name() + "_big");
  // The place is read now, while the large picture still rests there; once Open or Close moves it,
  // its position is no longer the one to return to.
  const Note note{small, big, big.Position(), Or(remark, "bbt_" + GetObjectName(small.Name()))};
  big.SetZ(IN_FRONT);
  small.OnPress([=] { Open(note); });
  HandCursor(small, CURSOR_LOUPE);
  big.OnPress([=] { Close(note); });
}

// Goes through the handler that BindNote has set, so the note must be bound first.
void OpenNote(Object note) { note.GetHandlers().press(); }

bool IsNoteOpen() { return FindSeen() != open->end(); }

bool LeaveNote() {
  const auto note = FindSeen();
  if (note == open->end()) return false;
  Close(*note);
  return true;
}

void CloseNotes() {
  // The list is emptied before the loop, so a further call finds nothing to reset. Animations are
  // stopped before the values are set, or they would go on changing them. This also makes it fit
  // for notes caught halfway.
  for (const Note& note : std::exchange(*open, {})) {
    note.big.StopAnimation(Prop::Scale).StopAnimation(Prop::Position).SetPosition(note.place);
    note.big.SetActive(false).SetInput(false).SetAlpha(0);
    for (const Object& part : {note.small, Object(note.small.Name() + "_shadow")})
      part.StopAnimation(Prop::Alpha).SetAlpha(1);
  }
}

}  // namespace common_impl
