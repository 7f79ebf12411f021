// Arrows at the edges of a room that is larger than the screen. Who points at one sees what lies there.
#pragma once

#include <string>
#include <vector>

#include "engine/object.h"

namespace interface {

struct Panorama {
  engine::Object center;           // holds all that moves; it stands at 0, 0 while the middle is in view
  std::vector<std::string> sides;  // where there is more to see: "left", "right", "up", "down"
  double way = 0;                  // how far the center moves; to the sides farther where the screen is narrow
  // Before the view moves: to which side, and from where, a side or "mid".
  engine::BasicCallback<std::string, std::string> moves = {};
};
// When the room has opened, and again when there is more or less to see.
void InitSlider(const Panorama& room);
// When the player leaves.
void CloseSlider();

// The arrow that brings a thing of the room into view; empty when it is.
engine::Object SliderArrowTo(const engine::Object& thing);

}  // namespace interface
