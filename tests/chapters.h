// The chapters of the story, as their code registers them: a new one needs no line in a test.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/module.h"

inline std::vector<std::string> Chapters() {
  std::vector<std::string> names;
  for (const engine::ModuleEntry& module : engine::RegisteredModules()) {
    const bool part = module.name.find('_') != std::string::npos;
    const bool replays = module.name == "levelscr";
    if (module.name.starts_with("level") && !part && !replays) names.push_back(module.name);
  }
  std::ranges::sort(names);
  return names;
}
