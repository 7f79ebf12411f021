#include "game/levels/common/mod_common_impl/items.h"

#include <algorithm>
#include <map>
#include <string>

#include "engine/module.h"

namespace common_impl {

using namespace engine;

namespace {

struct Use {
  std::function<bool()> code;
  Owner owner;
};
PerLevel<std::map<std::string, std::vector<Use>, std::less<>>> uses;

}  // namespace

void OnItemDrop(std::string_view item, std::function<bool()> use) {
  (*uses)[std::string(item)].push_back({std::move(use), CurrentOwner()});
}

bool DropItem(std::string_view item) {
  const auto found = uses->find(item);
  if (found == uses->end()) return false;
  const std::vector<Use> all = found->second;  // a use may add others
  return std::ranges::any_of(all, [](const Use& use) {
    const RunAs room(use.owner);
    return use.code();
  });
}

}  // namespace common_impl
