// A short text in a box over the scene, which goes with a press.
#pragma once

#include <string_view>

#include "engine/geometry.h"

namespace interface {

void DialogShow(std::string_view text, engine::Vec middle = engine::FIELD.Centre());
void DialogHide();
bool DialogShows(std::string_view text);  // also while it goes

}  // namespace interface
