// The frame around an open subroom, with the button that closes it. It hangs in the subroom, so it zooms and goes with
// it.
#pragma once

#include <optional>
#include <string_view>

#include "engine/geometry.h"

namespace interface {

enum class SubroomFrame { Over, Under, None };  // over the content, under it, or the closing button alone

// The frame fits the subroom as it is drawn now. The closing button sits in its top right corner, if no place is given.
void ShowFrameSubroom(std::string_view subroom, SubroomFrame frame, std::optional<engine::Vec> closeButton = {});
void HideFrameSubroom(std::string_view subroom);

}  // namespace interface
