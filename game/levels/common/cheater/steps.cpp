/*
 * Marks steps of the story as done or not done without their being played. Completing goes through
 * the listed steps in order, sets their events, queues the subscribers and then calls the handlers
 * of what is on the screen. Undoing clears the event and switches to the current chapter anew.
 */
#include "game/levels/common/cheater/steps.h"

#include <algorithm>

#include "game/interface/int_deploy_inv/int_deploy_inv.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace cheater {

using namespace common;

namespace {

// False when it was done already.
bool Complete(const std::string& step) {
  if (IsEventDone(step)) return false;
  SetEventDone(step);
  AddSubscribersToQueue(step);
  return true;
}

// What is on the screen shows it; the rest waits until the player gets there.
void Show() {
  CallRoomEventHandlers(room::GetCurrent());
  if (IsInSubRoom()) CallRoomEventHandlers(GetCurrentSubRoom());
  const std::string item = interface::DeployInvCurrent();
  if (!item.empty()) CallRoomEventHandlers(GetObjectName(item));
}

}  // namespace

void CompleteNext() {
  const InPlace withoutShow;
  // Stops at the first step that Complete really changes, so those done already are passed over
  // and at most one is done.
  std::ranges::any_of(game().progress_names_room, [](const ProgressEvent& step) { return Complete(step.name); });
  Show();
}

void CompleteUpTo(const std::string& last) {
  const InPlace withoutShow;
  for (const ProgressEvent& step : game().progress_names_room) {
    Complete(step.name);
    // A name that isn't in the list doesn't stop the loop, and all steps get done.
    if (step.name == last) break;
  }
  Show();
}

void Undo(const std::string& step) {
  auto& events = Saved().Current().events;
  const std::string opened = "opn_" + GetObjectName(step);
  if (GetObjectPrefix(step) != "win") {
    events[step].done = false;
  } else if (IsEventDone(opened)) {
    events[step].done = events[opened].done = false;
  } else {
    // Without the opened event the whole record is emptied, not just its done flag.
    events[step] = {};
  }
  LevelSwitch(Saved().Current().chapter);
}

}  // namespace cheater
