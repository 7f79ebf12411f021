// What was found in a search, as its step "win_<search>" remembers it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace common {

struct HoFind {
  std::string task;  // or the panel's item
  std::string object;

  bool operator==(const HoFind&) const = default;
};
// In the order of finding.
std::vector<HoFind> HoFound(std::string_view search);
void AddFind(std::string_view search, const HoFind& find);

// Keeps only what can be found there: a damaged save would keep a thing away that is still wanted.
void ForgetOtherFinds(std::string_view search, const std::vector<HoFind>& possible);

// Nothing found, and nothing else remembered.
void BeginSearch(std::string_view search);

}  // namespace common
