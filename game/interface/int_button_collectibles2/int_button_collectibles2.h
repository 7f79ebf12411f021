// Tells which fragment of the four torn photos was found: "3_8" is the last one of the third photo.
#pragma once

#include <string>

namespace interface {

void Collectible2Show(const std::string& fragment);

}  // namespace interface
