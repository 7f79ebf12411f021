// The chapters of the story: a new one needs no line in a test.
#pragma once

#include <string>
#include <vector>

#include "game/shared/mod_common/level.h"

inline std::vector<std::string> Chapters() {
  std::vector<std::string> names = common::ChapterNames();
  std::erase_if(names, [](const std::string& name) { return !name.starts_with("level") || name == "levelscr"; });
  return names;
}
