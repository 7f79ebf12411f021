#include "engine/bus.h"

#include <map>

namespace engine {
namespace {

using Receiver = BasicCallback<const void*>;
std::map<std::type_index, std::map<Subscription, Receiver>> subscribers;
Subscription last = 0;

}  // namespace

Subscription detail::Subscribe(std::type_index type, Receiver code) {
  subscribers[type].emplace(++last, std::move(code));
  return last;
}

void Unsubscribe(Subscription subscription) {
  for (auto& [type, receivers] : subscribers) receivers.erase(subscription);
}

void DropSubscriptions() { subscribers.clear(); }

void detail::Send(std::type_index type, const void* message) {
  auto& receivers = subscribers[type];
  std::erase_if(receivers, [](const auto& entry) { return !entry.second; });
  // A receiver may subscribe or unsubscribe, itself or others: go by number, and ask again before each call.
  for (Subscription next = 0;;) {
    const auto entry = receivers.upper_bound(next);
    if (entry == receivers.end()) return;
    next = entry->first;
    const Receiver receiver = entry->second;
    receiver(message);
  }
}

}  // namespace engine
