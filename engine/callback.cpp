/*
 * Keeps the one current owner; each RunAs swaps it and later restores it.
 */
#include "engine/callback.h"

namespace engine {

static Owner current;

const Owner& CurrentOwner() { return current; }

RunAs::RunAs(Owner owner) : before_(std::move(current)) { current = std::move(owner); }
RunAs::~RunAs() { current = std::move(before_); }

}  // namespace engine
