// The strategy guide's book. Each chapter of the game writes its own pages, in game/levels/<level>/guide.md:
//   # The town                          a chapter of the book
//   pictures: rm_lane, zz_policevan     a page begins, with the scenes that it shows
//   - Take the magnet.                  its points
#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "tools/scenes/document.h"

namespace scenes {

// Draws a scene as the picture of this path; false when there is no such scene.
using Pictured = std::function<bool(const std::string& scene, const std::string& picture)>;

// In the order of the story.
std::vector<std::filesystem::path> GuideSources(const std::filesystem::path& root);
void CompileGuide(const std::filesystem::path& root, const std::filesystem::path& out, const Pictured& pictured,
                  std::vector<Problem>& problems);

}  // namespace scenes
