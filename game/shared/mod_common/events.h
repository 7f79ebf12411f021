// The steps of the story. Code that takes a step marks it and tells of it:
//   SetEventDone("get_key"); CallEventHandler("get_key", "zz_bus");
// Code that shows a step subscribes in Init, with the place where it can be seen: a room, a close-up, an item
// ("inv_bag") or, for what has no place, "instant". What can't be seen now waits until the player gets there. After a
// load all steps taken are told again, and so the rooms rebuild themselves. A search or puzzle, "win_van", is told even
// if it was only begun: there the code asks IsEventDone.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/callback.h"
#include "game/shared/mod_common/save.h"

namespace common {

void SetEventDone(std::string_view event);
bool IsEventDone(std::string_view event);
bool AllDone(const std::vector<std::string>& events);
bool IsEventStart(std::string_view event);  // a search or puzzle is begun
// What is remembered of a step. One that has no record yet gets one.
EventRecord& Event(std::string_view event);

void AddSubscriber(std::string_view event, engine::Callback code, std::string_view place = "instant");

// Without a place, everything that is on the screen takes part: the close-ups from the lowest up, then the room.
void CallEventHandler(std::string_view event, std::string_view place = "");

// The two halves of a call, for those who bring the player to a new place.
void AddSubscribersToQueue(std::string_view event);
void CallRoomEventHandlers(std::string_view place);

}  // namespace common
