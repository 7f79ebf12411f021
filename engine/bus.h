// Messages between modules that don't know each other. A message is a struct: Send(Event_ButtonMap_Click{}) reaches
// every subscriber before it returns. A subscription ends with the module that made it.
#pragma once

#include <typeindex>

#include "engine/callback.h"

namespace engine {

namespace detail {
void Subscribe(std::type_index type, BasicCallback<const void*> code);
void Send(std::type_index type, const void* message);
}  // namespace detail

template <class Message, class F>
void Subscribe(F code) {
  detail::Subscribe(typeid(Message), [code](const void* message) { code(*static_cast<const Message*>(message)); });
}

// For the engine's own stop.
void DropSubscriptions();

template <class Message>
void Send(const Message& message) {
  detail::Send(typeid(Message), &message);
}

}  // namespace engine
