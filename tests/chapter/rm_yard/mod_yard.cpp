// A yard full of things to take, and a locked door.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/items.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/rooms.h"

using namespace common;

namespace {

// Fills the yard with things to pick up and lets the key open the way to the hall. The auger and
// the lock lie in the door's subroom.
class Yard : public common_impl::StoryRoom {
 public:
  Yard() : StoryRoom({}) {}

 private:
  void Story() override {
    for (const char* thing : {"key", "coin", "pump", "awl", "crowbar", "ruler", "handle", "burner"}) {
      PickUp({.event = std::string("get_") + thing});
    }
    PickUp({.event = "get_auger", .zz = "zz_door"});
    Use({.event = "use_key", .zz = "zz_door", .afar = {.also = [] { common_impl::Enable({"grm_yard_hall"}); }}});
    GateTo("win_shelf", "gho_yard_shelf");
    common_impl::OnItemDrop("inv_awl", [] {
      // On the lock the awl counts as a wrong tool, and the drop is still reported as handled.
      // Anywhere else the handler returns false.
      const bool onLock = ApplyObj("inv_awl", "obj_door_use_key", In::SubRoom);
      if (onLock) common_impl::WrongApply();
      return onLock;
    });
  }
};
REGISTER_MODULE(Yard, "assets/levels/testchapter/rm_yard/mod_yard", "rm_yard");

}  // namespace
