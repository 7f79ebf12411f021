/*
 * Keeps who wants to hear of which story step, and a queue of those who have been told but not yet
 * called. Telling a step puts its subscribers into the queue; calling a place takes out and runs
 * those that belong there or are "instant", while the rest wait for their own place. Subscribers
 * and queue are kept per level, while the record of what was done lies in the player's save.
 */
#include "game/shared/mod_common/events.h"

#include <algorithm>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/module.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace common {

using namespace engine;

namespace {

struct Subscriber {
  std::string place;
  Callback code;
  bool queued = false;
};
using SubscriberPtr = std::shared_ptr<Subscriber>;

struct State {
  std::unordered_map<std::string, std::vector<SubscriberPtr>> subscribers;
  std::vector<SubscriberPtr> queue;  // in the order in which they were told
};
PerLevel<State> state;

}  // namespace

EventRecord& Event(std::string_view event) { return Saved().Current().events[std::string(event)]; }

void SetEventDone(std::string_view event) { Event(event).done = true; }

bool IsEventDone(std::string_view event) {
  const auto& events = Saved().Current().events;
  // A find, not Event(): asking must not make a record.
  const auto found = events.find(event);
  return found != events.end() && found->second.done;
}
bool AllDone(const std::vector<std::string>& events) { return std::ranges::all_of(events, IsEventDone); }
bool IsEventStart(std::string_view event) {
  const auto& events = Saved().Current().events;
  const auto found = events.find(event);
  return found != events.end() && found->second.start;
}

void AddSubscriber(std::string_view event, Callback code, std::string_view place) {
  state->subscribers[std::string(event)].push_back(
      std::make_shared<Subscriber>(Subscriber{std::string(place), std::move(code)}));
}

void AddSubscribersToQueue(std::string_view event) {
  const auto found = state->subscribers.find(std::string(event));
  if (found == state->subscribers.end()) return;
  for (const SubscriberPtr& subscriber : found->second) {
    // A step told twice before its place is reached queues the subscriber once.
    if (!std::exchange(subscriber->queued, true)) state->queue.push_back(subscriber);
  }
}

void CallRoomEventHandlers(std::string_view place) {
  const auto here = [place](const SubscriberPtr& next) { return next->place == place || next->place == "instant"; };
  // What is called may tell of further steps, which changes the queue: look it through afresh each time.
  for (auto next = std::ranges::find_if(state->queue, here); next != state->queue.end();
       next = std::ranges::find_if(state->queue, here)) {
    // Holds the subscriber past the erase, after which `next` can't be used.
    const SubscriberPtr subscriber = *next;
    state->queue.erase(next);
    // Cleared before the code runs, so the code may tell the same step and be queued again.
    subscriber->queued = false;
    subscriber->code();
  }
}

void CallEventHandler(std::string_view event, std::string_view place) {
  AddSubscribersToQueue(event);
  if (!place.empty()) return CallRoomEventHandlers(place);
  // Both are copied before any handler runs, since a handler may move the player or close a
  // subroom.
  const std::string room = room::GetCurrent();
  const std::vector<std::string> subrooms = GetListSubRoom();
  for (const std::string& subroom : subrooms) CallRoomEventHandlers(subroom);
  CallRoomEventHandlers(room);
}

}  // namespace common
