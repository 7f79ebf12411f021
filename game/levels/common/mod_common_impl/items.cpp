#include "game/levels/common/mod_common_impl/items.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <map>
#include <ranges>
#include <string>

#include "engine/engine.h"
#include "engine/module.h"
#include "engine/object.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/interface/press.h"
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

// What can be pressed in a scene, whether it is open just now or not. What lies in front comes first.
std::vector<Object> PressableIn(const Object& scene) {
  std::vector<Object> all;
  for (const Object& thing : scene.Children() | std::views::reverse) {
    if (!thing.Active() || !thing.Input()) continue;
    std::ranges::copy(PressableIn(thing), std::back_inserter(all));
    if (thing.GetHandlers().press) all.push_back(thing);
  }
  return all;
}

// What the item may have been meant for, the nearest first.
std::vector<Object> ThingsUnder(const Object& item, const Object& view) {
  const auto distance = [](const Object& thing) {
    const Vec way = thing.FieldMiddle() - Pointer();
    return std::hypot(way.x, way.y);
  };
  std::vector<Object> things = PressableIn(view);
  std::erase_if(things, [&](const Object& thing) { return !Overlap(item, thing) && !IsMeantFor(item, thing); });
  std::ranges::stable_sort(things, {}, distance);
  return things;
}

// Also those behind a way to a close-up.
std::vector<std::string> PlacesOf(const std::vector<Object>& things) {
  std::vector<std::string> places;
  const auto add = [&](const Object& place) { places.push_back(common::GetObjectName(place.Name())); };
  for (const Object& thing : things) {
    add(thing);
    const Object closeUp = thing.Data("target");
    if (common::GetObjectPrefix(closeUp.Name()) != "zz") continue;
    std::ranges::for_each(PressableIn(closeUp), add);
    add(closeUp);
  }
  return places;
}

// Whether the item is still of use in this place, only not where it was let go.
bool BelongsTo(const std::string& place, const std::string& thing) {
  const std::string name = "obj_" + place + "_use_" + thing;
  const Object own(name), ofAll(name.substr(0, name.find_last_not_of("0123456789_") + 1));
  return own.TakesInput() || ofAll.TakesInput();
}

// An idea that leads nowhere may have earned an answer of its own.
bool AnswerIdea(const Object& item, const std::vector<std::string>& places) {
  for (const std::string& place : places) {
    const std::string text = Written("bbt_" + place + "_with_" + common::GetObjectName(item.Name()));
    if (text.empty()) continue;
    Answer(text);
    return true;
  }
  return false;
}

// The last place is the whole that the others are in.
void Refuse(const Object& item, const std::vector<std::string>& places, bool isDoneByHand = false) {
  if (AnswerIdea(item, places)) return;
  if (isDoneByHand) return AnswerByHand();
  const std::string closeUp = "deploy_" + item.Name();
  const bool opens = Object(closeUp) && GetCurrentInv() != closeUp;  // and becomes what may belong here
  if (opens) return AnswerAlike("bbt_unready");
  BelongsTo(places.back(), common::GetObjectName(item.Name())) ? AnswerAlike("bbt_nearapply") : WrongApply();
}

Object Below(const Object& item) {
  item.SetInput(false);
  const Object thing = ObjectAt(Pointer());
  item.SetInput(true);
  return thing;
}

// Let go over a thing, the item was meant for it. Over nothing it just flies back.
void DropOnWrongPlace(const Object& item, bool pressed) {
  constexpr double INVENTORY = 680;
  const std::string other = interface::InventoryItemAt(Pointer()), open = GetCurrentInv();
  if (!other.empty() && other != item.Name()) {
    const std::vector<std::string> place = {common::GetObjectName(other)};
    if (!pressed) return Refuse(item, place);
    AnswerIdea(item, place);
    return;
  }
  if (Pointer().y > INVENTORY) return;
  if (!open.empty()) return Refuse(item, {common::GetObjectName(common::GetObjectName(open))});
  const std::string view = common::IsInSubRoom() ? common::GetCurrentSubRoom() : room::GetCurrent();
  const std::vector<Object> things = ThingsUnder(item, view);
  if (things.empty()) return;
  std::vector<std::string> places = PlacesOf(things);
  places.push_back(common::GetObjectName(view));
  Refuse(item, places, IsDoneByHand(things[0].Name()));
}

}  // namespace

void OnItemDrop(std::string_view item, std::function<bool()> use) {
  (*uses)[std::string(item)].push_back({std::move(use), CurrentOwner()});
}

bool IsMeantFor(const Object& item, const Object& place) {
  const std::vector<Object> things = place.Parent().Children();
  const auto lies = [&](const Object& thing, const char* kind) {
    return thing.Name().find(kind) != std::string::npos && thing.TakesInput() && common::ApplyObj(item, thing);
  };
  const auto isMeant = [&](const Object& other) { return other != place && lies(other, "_use_"); };
  if (std::ranges::any_of(things, isMeant)) return false;
  return std::ranges::any_of(things,
                             [&](const Object& whole) { return lies(whole, "_look_") && Overlap(whole, place); });
}

void RefuseItem(std::function<void()> answer) { *refusal = std::move(answer); }

bool DropItem(std::string_view item, bool pressed) {
  if (IsNoteOpen()) {  // the item waits until its place is free
    CloseNotes();
    interface::InventoryKeep();
    return false;
  }
  const bool onItem = !interface::InventoryItemAt(Pointer()).empty();
  if (pressed && !onItem && interface::IsButton(Below(item))) return false;  // which is pressed next
  const auto found = uses->find(item);
  *refusal = {};
  // A copy, since a use may add others.
  const std::vector<Use> all = found == uses->end() ? std::vector<Use>() : found->second;
  const bool used = std::ranges::any_of(all, [](const Use& use) {
    const RunAs room(use.owner);
    return use.code();
  });
  if (used) return true;
  *refusal ? (*refusal)() : DropOnWrongPlace(item, pressed);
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
