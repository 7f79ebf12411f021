// Flashes and glows that the document of this widget draws once and others copy.
#pragma once

#include <vector>

#include "engine/object.h"

namespace interface {

// For a moment these glow: what a hint in a search points at.
void ShowHoHint(const std::vector<engine::Object>& targets);

}  // namespace interface
