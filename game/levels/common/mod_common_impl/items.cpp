#include "game/levels/common/mod_common_impl/items.h"

#include <algorithm>
#include <map>
#include <string>

#include "engine/module.h"
#include "engine/object.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace common_impl {

using namespace engine;

namespace {

struct Use {
  std::function<bool()> code;
  Owner owner;
};
PerLevel<std::map<std::string, std::vector<Use>, std::less<>>> uses;
PerLevel<Callback> refusal;
PerLevel<std::map<std::string, std::vector<std::string>>> partsOf;  // of an item, the steps that give them

bool Touches(const Object& item, const Object& view) {
  return std::ranges::any_of(view.Children(), [&](const Object& thing) {
    const bool pressed = thing.GetHandlers().press && thing.TakesInput();
    return (pressed && Overlap(item, thing)) || Touches(item, thing);
  });
}

// Let go over a thing, the item was meant for it. Over nothing it just flies back.
void DropOnWrongPlace(const Object& item) {
  constexpr double INVENTORY = 680;
  const std::string other = interface::InventoryItemAt(Pointer());
  if (!other.empty() && other != item.Name()) return WrongApply();
  if (Pointer().y > INVENTORY) return;
  if (!GetCurrentInv().empty()) return WrongApply();
  const std::string view = common::IsInSubRoom() ? common::GetCurrentSubRoom() : room::GetCurrent();
  if (Touches(item, view)) WrongApply();
}

}  // namespace

void OnItemDrop(std::string_view item, std::function<bool()> use) {
  (*uses)[std::string(item)].push_back({std::move(use), CurrentOwner()});
}

void RefuseItem(std::function<void()> answer) { *refusal = std::move(answer); }

bool DropItem(std::string_view item) {
  const auto found = uses->find(item);
  *refusal = {};
  // A copy, since a use may add others.
  const std::vector<Use> all = found == uses->end() ? std::vector<Use>() : found->second;
  const bool used = std::ranges::any_of(all, [](const Use& use) {
    const RunAs room(use.owner);
    return use.code();
  });
  if (used) return true;
  *refusal ? (*refusal)() : DropOnWrongPlace(item);
  return false;
}

void AddItemPart(const std::string& item, const std::string& step, const std::string& picture) {
  const std::string thing = common::GetObjectName(item);
  const std::string part = common::Or(picture, "spr_" + thing + step.substr(step.rfind('_')));
  (*partsOf)[item].push_back(step);
  common::AddSubscriber(step, [=] {
    if (!common::IsEventDone(step)) return;  // of a search it is also told that it is only begun
    Object(part).SetAlpha(1);
    const auto taken = std::ranges::count_if(partsOf->at(item), common::IsEventDone);
    Object("txt_" + thing).SetText("str_" + thing, {std::to_string(taken)});
  });
}

}  // namespace common_impl
