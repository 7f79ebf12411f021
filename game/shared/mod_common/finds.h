// What a search remembers in its step "win_<search>": the finds, and the marked tasks that are no longer so.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace common {

struct HoFind {
  std::string task;  // or the panel's item
  std::string object;
};
// In the order of finding.
std::vector<HoFind> HoFound(std::string_view search);
void AddFind(std::string_view search, const HoFind& find);

bool IsUnmarkedTask(std::string_view search, std::string_view task);
void AddUnmarkedTask(std::string_view search, std::string_view task);

// Nothing found, nothing unmarked.
void BeginSearch(std::string_view search);

}  // namespace common
