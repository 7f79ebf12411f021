// SVG's numbers, transforms and outlines, as the engine's matrices and polygons.
#pragma once

#include <pugixml.hpp>
#include <string_view>
#include <vector>

#include "engine/geometry.h"

namespace scenes {

using Polygon = std::vector<engine::Vec>;

std::vector<double> Numbers(std::string_view text);
// "translate(3 4) rotate(90)"; throws std::invalid_argument for what isn't a transform.
engine::Matrix Transform(std::string_view text);
// The outline of a rect, circle, ellipse, polygon, line or path, its own transform included; empty for anything else.
std::vector<Polygon> Outline(pugi::xml_node shape);

}  // namespace scenes
