/*
 * Takes the player from room to room, one change at a time: Switch starts it, Arrive ends it, and
 * `changing` is set in between. Through black, the old room gets PreClose and Close before the new
 * one gets PreOpen and Open; when they fade into each other, Close comes only after PreOpen.
 * `current` moves on in Bring, so a Tell before that reaches the old room.
 */
#include "game/shared/mod_room/mod_room.h"

#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/press.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/profile.h"
#include "game/shared/mod_common/rooms.h"

namespace room {

using namespace engine;

namespace {

constexpr const char *HUB = "room_hub", *LEVEL = "jorv_level_internal", *BLACK_NAME = "spr_room_black_screen";
constexpr double FADE_TIME = 0.5;

struct State {
  std::string current;
  std::string next;  // asked for while the rooms change
  bool changing = false, opened = false, autosave = false, viaBlack = true;
};
PerLevel<State> state;

void Tell(void (Room::*what)()) {
  if (Room* room = Current()) Call(room, what);
}

void Fade(double from, double to, Callback end) {
  const Object black(BLACK_NAME);
  black.SetActive(true).SetVisible(true);
  interface::Lock(FADE_TIME);
  black.SetAlpha(from).AnimateTo(Prop::Alpha, to, FADE_TIME, Linear, std::move(end));
}

// Must run before Bring, as Tell goes by `current`. SetActive(true) takes back what Switch did for
// the fade.
void Leave() {
  const Object old(state->current);
  Tell(&Room::Close);
  old.Attach(HUB);
  old.SetActive(true);
}

void Arrive() {
  Object(BLACK_NAME).SetActive(false).SetVisible(false);
  // Cleared first, as SetCurrentRoomActive does nothing during a change, and Open may ask for
  // another room at once.
  state->changing = false;
  state->opened = true;
  SetCurrentRoomActive(!common::IsInSubRoom());
  Tell(&Room::Open);
  if (!state->next.empty()) return Switch(std::exchange(state->next, {}));
  interface::DoNext();
}

void PlayAmbience() {
  const Room* room = Current();
  const std::vector<std::string> sounds = room ? room->Ambience() : std::vector<std::string>();
  if (!sounds.empty()) common::EnvPlay(sounds, FADE_TIME);
}

void Bring(const std::string& room) {
  Autosave();
  state->current = room;
  Object(room).Attach(LEVEL);
  common::CallEventHandler("update_performance_mode_" + common::GetObjectName(room));
  PlayAmbience();
  Tell(&Room::PreOpen);
}

void Enter(const std::string& room) {
  Bring(room);
  const Object fresh(room);
  fresh.SetInput(false).SetActive(false).SetVisible(true).SetAlpha(1);
  Fade(1, 0, Arrive);
}

void CrossFade(const std::string& room) {
  // The name is kept because Bring overwrites `current` before the old room gets its Close. The
  // fade takes 1 second, like both halves of the way through black.
  const std::string before = state->current;
  const Object old(before), fresh(room);
  interface::Lock(2 * FADE_TIME);
  old.SetInput(false).AnimateTo(Prop::Alpha, 0, 2 * FADE_TIME);
  Bring(room);
  fresh.SetInput(false).SetActive(true).SetVisible(true);
  fresh.SetAlpha(0).AnimateTo(Prop::Alpha, 1, 2 * FADE_TIME, Linear, [=] {
    if (Room* gone = Loaded<Room>(before)) Call(gone, &Room::Close);
    old.Attach(HUB);
    Arrive();
  });
}

}  // namespace

std::vector<std::string> Room::Ambience() const {
  // If exitroom isn't loaded the list is empty, and PlayAmbience then leaves the sound as it is.
  const Room* home = Loaded<Room>(exitroom);
  return home ? home->Ambience() : std::vector<std::string>();
}

void Switch(std::string_view name) {
  const std::string room(name);
  if (state->changing) {
    // Holds one room: if A and then B are asked for during a change, the player goes on to B
    // alone.
    state->next = room;
    return;
  }
  const RunAs level(nullptr);
  state->changing = true;
  interface::KeepNext();
  Preload(Object(room));
  if (state->current.empty()) return Enter(room);
  Tell(&Room::PreClose);
  if (!state->viaBlack) return CrossFade(room);
  Object(state->current).SetInput(false).SetActive(false);
  Fade(0, 1, [room] {
    Leave();
    Enter(room);
  });
}

std::string GetCurrent() { return state->current; }
Room* Current() { return Loaded<Room>(state->current); }
bool HasOpened() { return state->opened; }
void SetAutosave(bool on) { state->autosave = on; }
void SetViaBlackScreen(bool on) { state->viaBlack = on; }
void Autosave() {
  if (state->autosave) common::SaveProfiles();
}

void SetCurrentRoomActive(bool on) {
  // A close-up that closes during a change must not wake a room; Arrive does that at the end.
  if (!state->changing) Object(state->current).SetActive(on).SetInput(on);
}

}  // namespace room
