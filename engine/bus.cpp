#include "engine/bus.h"

#include <map>

namespace engine {
namespace {

using Receiver = BasicCallback<const void*>;
std::map<std::type_index, std::map<int, Receiver>> subscribers;  // numbered in the order in which they came
int last = 0;

}  // namespace

void detail::Subscribe(std::type_index type, Receiver code) { subscribers[type].emplace(++last, std::move(code)); }

void DropSubscriptions() { subscribers.clear(); }

void detail::Send(std::type_index type, const void* message) {
  auto& receivers = subscribers[type];
  std::erase_if(receivers, [](const auto& entry) { return !entry.second; });
  // A receiver may bring others or send the same message: go by number, and ask again before each call.
  for (int next = 0;;) {
    const auto entry = receivers.upper_bound(next);
    if (entry == receivers.end()) return;
    next = entry->first;
    const Receiver receiver = entry->second;
    receiver(message);
  }
}

}  // namespace engine
