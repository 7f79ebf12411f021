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

constexpr double HIDE = 0.3;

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

void InterfaceSetVisible(bool on, bool inputOnly) {
  for (const Object widget : {"int_inventory", "int_slider", "int_button_hint", "int_button_map", "int_button_menu",
                              "int_button_guide", "int_mask"}) {
    widget.SetInput(on);
    if (on) {
      widget.StopAnimation(Prop::Alpha).SetVisible(true).SetAlpha(1);
    } else if (!inputOnly) {
      widget.Animate(Prop::Alpha, {{0, Linear, widget.Alpha()}, {HIDE, Linear, 0}});
    }
  }
}

}  // namespace common_impl
