// Nine-slice frames of any size. A frame is a grid, "grd_<name>", laid out about its own centre, and points on which
// hangs what follows an edge: "pnt_<name>_mid", "_top", "_bot", "_lft", "_rgt", "_lft_top", "_rgt_top", "_lft_bot",
// "_rgt_bot".
#pragma once

#include <string_view>

#include "engine/object.h"

namespace interface {

// How one direction of a frame follows from the text's size. 0 means not set; `fixed` beats the rest.
struct FrameSide {
  double border = 0, min = 0, max = 0, fixed = 0;
};
struct FrameRules {
  FrameSide w, h;
};

// The size of the frame around a text of this size.
engine::Vec GetParamsForGrid(const FrameRules& rules, engine::Vec text);

// Lays the frame out and answers its size: it is never smaller than its corners, whose size the document tells by
// data-corner="w h".
engine::Vec FrameGridSet(std::string_view name, engine::Vec size);

}  // namespace interface
