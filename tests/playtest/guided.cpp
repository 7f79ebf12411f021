// A player with the strategy guide in hand.
#include "game/interface/int_inventory/int_inventory.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/playtest/aim.h"
#include "tests/playtest/moves.h"
#include "tests/playtest/playtest.h"

namespace playtest {
namespace {

using engine::Object;

constexpr double PATIENCE = 40, LOOK = .1;

// The open item or close-up, when the thing isn't in it.
bool CloseWhatIsInFront(const Object& thing) {
  const std::string item = common_impl::GetCurrentInv(), closeUp = common::GetCurrentSubRoom();
  const std::string& front = item.empty() ? closeUp : item;
  if (front.empty() || thing.Name().starts_with("inv_") || thing.Within(front)) return false;
  const std::string button = item.empty() ? "obj_int_frame_subroom_button_" + closeUp : "spr_int_deploy_inv_close";
  if (Aim(button)) TryToPress(button);
  return true;
}

// Waits until it can be pressed, or something dropped on it, and looks twice, for a scene may just begin.
template <class Test>
void Reach(const std::string& name, Test test) {
  int looks = 0;
  for (double waited = 0; waited < PATIENCE; waited += LOOK) {
    const bool free = !ClearTheWay() && !interface::IsLocked() && !CloseWhatIsInFront(name) && test(name);
    looks = free ? looks + 1 : 0;
    if (looks == 2) return;
    Advance(LOOK);
  }
  throw Failure{"expected to reach " + name + ", but " + Obstacle(name)};
}

bool IsHeld(const Object& item) { return interface::HasItem(item.Name()); }

// An item may lie outside the part of the inventory that is seen. Other things don't lie in it.
void FindInInventory(const std::string& item) {
  if (!item.starts_with("inv_")) return;
  Reach(item, IsHeld);
  interface::InventoryShowObject(item);
  Advance(.5);
}

bool CanPress(const Object& thing) { return Aim(thing).has_value(); }
bool CanDropOn(const Object& place) { return place.InScene() && place.TakesInput(); }

}  // namespace

void Go(const std::string& room) {
  for (double waited = 0; room::GetCurrent() != room; waited += LOOK) {
    if (waited > PATIENCE) throw Failure{"there is no way from " + room::GetCurrent() + " to " + room};
    Advance(LOOK);
    const std::string gate = GateTowards(room);
    if (ClearTheWay() || interface::IsLocked() || CloseWhatIsInFront(gate) || !Aim(gate)) continue;
    TryToPress(gate);
    Advance(1);
  }
}

void Touch(const std::string& name) {
  FindInInventory(name);
  Reach(name, CanPress);
  Press(name);
  Advance(LOOK);
}

void Use(const std::string& item, const std::string& place) {
  Reach(place, CanDropOn);
  FindInInventory(item);
  Reach(item, CanPress);
  const std::string before = Story();
  Do({"drag", item, "to", place});
  for (double waited = 0; Story() == before; waited += LOOK) {
    if (waited > PATIENCE) throw Failure{"nothing comes of " + item + " on " + place};
    Advance(LOOK);
  }
}

}  // namespace playtest
