// Tells which fragment of the four torn photos was found: "3_8" is the last one of the third photo. With the one that
// was still missing comes the whole photo.
#pragma once

#include <string>

namespace interface {

void Collectible2Show(const std::string& fragment, bool whole);

}  // namespace interface
