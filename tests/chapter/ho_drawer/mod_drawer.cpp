// A search with a casket that takes a key from the inventory, so the player has both bars; and with little time.
#include "game/interface/int_button_timer/int_button_timer.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/interface/int_taskheader/int_taskheader.h"
#include "game/levels/common/frames/search_scene.h"
#include "game/levels/common/mod_common_impl/items.h"
#include "game/shared/mod_common/rooms.h"

namespace {

using namespace common_impl;

// Adds a header and a countdown to the shared search and puts the ring behind a deed. The bars are
// shown after the base class has prepared to open and hidden after it has prepared to close.
// Dropping the key on the casket marks the deed done, and its end takes the casket away and
// enables the ring.
class Drawer : public SearchScene {
 public:
  Drawer() : SearchScene({.room = "rm_study"}) {}

  void PreOpen() override {
    SearchScene::PreOpen();
    interface::TaskHeaderShow();
    interface::ButtonTimerShow(20, [] { common::GotoRoom("rm_study"); });
  }
  void PreClose() override {
    SearchScene::PreClose();
    interface::TaskHeaderHide();
    interface::ButtonTimerHide();
  }

 private:
  void Story() override {
    Task({.name = "ball"});
    Task({.name = "cup"});
    Task({.name = "ring"});
    Deed({.name = "casket",
          .task = "ring",
          .hint = {"obj_drawer_use_key"},
          .end = {.gone = {"obj_drawer_use_key", "spr_drawer_casket"}, .enabled = {"spr_drawer_ring"}}});
    // A drop that misses the casket returns false before the key is removed, so the key isn't
    // spent.
    OnItemDrop("inv_key", [this] {
      if (!common::ApplyObj("inv_key", "obj_drawer_use_key")) return false;
      interface::InventoryItemRemove("inv_key");
      SetDone("casket");
      return true;
    });
  }
};
REGISTER_MODULE(Drawer, "assets/levels/testchapter/ho_drawer/mod_drawer", "ho_drawer");

}  // namespace
