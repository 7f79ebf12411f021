// The hero's phone. It rings until it is answered, or waits until the player has called the right number.
#pragma once

#include <string>
#include <vector>

#include "engine/callback.h"

namespace interface {

struct PhoneCall {
  engine::Callback talk;                   // what is said
  std::string contact = {};                // whom the player must call; without one somebody calls
  std::vector<std::string> contacts = {};  // the other numbers: "police", "hospital", "store" or "home"
};
void PhoneRing(const PhoneCall& call);

}  // namespace interface
