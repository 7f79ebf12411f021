#include "game/levels/common/mod_common_impl/gates.h"

#include <algorithm>
#include <cmath>
#include <sstream>
#include <vector>

#include "engine/module.h"
#include "engine/platform.h"
#include "game/interface/int_frame_subroom/int_frame_subroom.h"
#include "game/interface/int_lock/int_lock.h"
#include "game/interface/int_popup/int_popup.h"
#include "game/levels/common/mod_common_impl/audio.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/rooms.h"

namespace common_impl {

using engine::Object;
using engine::Prop;

namespace {

constexpr double NOTE = 0.3, BELOW_CURSOR_DOWN = 45, USUAL_GAP = 20;

struct Note {
  Object small, big;
  engine::Vec place;  // of the large picture
};

struct State {
  std::set<std::string> visited;
  std::string player;
  std::vector<Note> open;
};
engine::PerLevel<State> state;

Cursor CursorOf(const Object& gate, const std::string& prefix) {
  const std::string& name = gate.Data("cursor");
  if (name == "up") return CURSOR_UP;
  if (name == "down") return CURSOR_DOWN;
  if (name == "left") return CURSOR_LEFT;
  if (name == "right") return CURSOR_RIGHT;
  return prefix == "grm" ? CURSOR_HAND : CURSOR_LOUPE;
}

// What lights up under the pointer: the gate's own outline, which isn't seen before, or else the picture beside it.
Object LightOf(const Object& gate) { return gate.Alpha() == 0 ? gate : Object(gate.Name() + "_focus"); }

void Light(const Object& light, bool on) {
  const double from = light.Alpha(), to = on ? 1 : 0;
  light.Animate(Prop::Alpha, {{0, 0, from}, {interface::MOUSE_OVER_ANIM_TIME * std::abs(to - from), 0, to}});
}

void Bind(const Object& gate, const std::string& prefix) {
  const Cursor cursor = CursorOf(gate, prefix);
  const Object light = LightOf(gate);
  gate.OnPress([=] {
    HideHints();
    if (prefix == "gzz") return OpenGate(gate);
    common::GotoRoom(gate.Data("target"));
  });
  gate.OnEnter([=] {
    engine::SetCursor(cursor);
    Light(light, true);
    const std::string& popup = gate.Data("popup");
    const std::string bonus = common::Saved().currentprogress == common::Story::Ext ? "_ce" : "";
    if (!popup.empty())
      interface::PopupShow("pop_" + popup + bonus, {}, cursor == CURSOR_DOWN ? BELOW_CURSOR_DOWN : USUAL_GAP);
  });
  gate.OnLeave([=] {
    engine::SetCursor(CURSOR_DEFAULT);
    Light(light, false);
    interface::PopupHide();
  });
}

}  // namespace

void BindGates(Object room) {
  for (const Object& child : room.Children()) {
    const std::string prefix = common::GetObjectPrefix(child.Name());
    const bool gate = prefix == "gzz" || prefix == "grm" || prefix == "gho" || prefix == "gmg";
    if (gate && !child.Data("target").empty()) Bind(child, prefix);
    if (prefix == "gzz") BindGates(child.Data("target"));
    BindGates(child);
  }
}

void OpenGate(Object gate) {
  CloseNotes();
  common::SubRoomView view;
  const std::string& frame = gate.Data("frame");
  if (frame == "under_frame") view.frame = interface::SubroomFrame::Under;
  if (frame == "not_frame") view.frame = interface::SubroomFrame::None;
  if (std::istringstream close(gate.Data("close")); !close.str().empty()) {
    engine::Vec place;
    close >> place.x >> place.y;
    view.closeButton = place;
  }
  common::GotoSubRoom(gate.Data("target"), view);
}

void SetCursor(Cursor cursor) {
  if (common::HelpOn(&common::GamemodeCustom::cursor)) engine::SetCursor(cursor);
}

void HandCursor(Object object) {
  object.OnEnter([] { SetCursor(CURSOR_HAND); });
  object.OnLeave([] { SetCursor(CURSOR_DEFAULT); });
}

void VisitMapRoom(std::string_view room) {
  state->visited.emplace(room);
  state->player = room;
}
const std::set<std::string>& VisitedMapRooms() { return state->visited; }
const std::string& PlayerMapRoom() { return state->player; }

// ---- notes

namespace {

std::string PaperSound(const Object& note, const char* what) {
  const bool metal = note.Name().find("_metal_") != std::string::npos;
  return std::string("common/audio/aud_") + (metal ? "metal_plate_" : "paper_") + what;
}

void FadeSmall(const Object& note, double to) {
  for (const Object& part : {note, Object(note.Name() + "_shadow")})
    part.Animate(Prop::Alpha, {{0, 0, part.Alpha()}, {NOTE, 0, to}});
}

void Close(const Note& note) {
  interface::LockShow();
  PlayAudio(sfx, PaperSound(note.small, "close"));
  FadeSmall(note.small, 1);
  const engine::Vec from = note.place, to = note.small.Position();
  note.big.Animate(Prop::Position, {{0, engine::SlowBoth, from.x, from.y}, {NOTE, engine::SlowBoth, to.x, to.y}});
  note.big.Animate(Prop::Scale, {{0, engine::SlowBoth, 1}, {NOTE, engine::SlowBoth, 0}}, [] {
    interface::LockHide();
    CloseNotes();
  });
}

void Open(const Note& note) {
  interface::LockShow();
  PlayAudio(sfx, PaperSound(note.small, "open"));
  FadeSmall(note.small, 0);
  const engine::Vec from = note.small.Position(), to = note.place;
  note.big.SetHitArea({-1000, -1000, 2000, 2000});  // the next press anywhere closes it
  note.big.SetOn(true).SetAlpha(1);
  note.big.Animate(Prop::Position, {{0, engine::SlowBoth, from.x, from.y}, {NOTE, engine::SlowBoth, to.x, to.y}});
  note.big.Animate(Prop::Scale, {{0, engine::SlowBoth, 0}, {NOTE, engine::SlowBoth, 1}}, [] { interface::LockHide(); });
  state->open.push_back(note);
}

}  // namespace

void BindNote(Object small) {
  const Object big(small.Name() + "_big");
  const Note note{small, big, big.Position()};
  small.OnPress([=] { Open(note); });
  small.OnEnter([] { SetCursor(CURSOR_LOUPE); });
  small.OnLeave([] { SetCursor(CURSOR_DEFAULT); });
  big.OnPress([=] { Close(note); });
}

// A place may be left with a note still open.
bool IsNoteOpen() {
  return std::ranges::any_of(state->open, [](const Note& note) { return note.big.InScene(); });
}

void CloseNotes() {
  for (const Note& note : std::exchange(state->open, {})) {
    note.big.StopAnimation(Prop::Scale).StopAnimation(Prop::Position).SetOn(false).SetAlpha(0).SetPosition(note.place);
    for (const Object& part : {note.small, Object(note.small.Name() + "_shadow")})
      part.StopAnimation(Prop::Alpha).SetAlpha(1);
  }
}

}  // namespace common_impl
