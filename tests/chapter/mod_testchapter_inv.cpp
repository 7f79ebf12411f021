// The burner gets a handle, and then it is a torch. In the lantern a wick lies below three other things.
#include "game/interface/int_inventory/int_inventory.h"
#include "game/levels/common/frames/chapter_items.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/levels/common/mod_common_impl/search.h"
#include "game/shared/mod_common/events.h"

namespace {

using namespace common;
using namespace common_impl;

// Turns the burner into a torch and the lantern into a small search of its own. A press on the
// lantern starts that search or shows it again, and the end of the search swaps the lantern for
// the wick.
class Pockets : public ChapterItems {
 private:
  void Items() override {
    Use({.event = "use_handle", .inv = "inv_burner", .changes = {.shown = {"spr_burner_torch"}}});
    Take({.event = "get_torch", .inv = "inv_burner"});
    Lantern();
  }

  static void Lantern() {
    AddMiniHo("inv_lantern", {"match", "button", "ring"});
    engine::Object("inv_lantern").OnPress([] {
      // The search is set up only while its event hasn't started, so a later press just shows the
      // lantern again.
      if (!IsEventStart("win_mini_ho_lantern")) InitMiniHo("inv_lantern");
      ShowDeployInv("inv_lantern");
    });
    AddHint("win_mini_ho_lantern", {.room = "int_deploy_inv", .zz = "deploy_inv_lantern", .zz_gate = "inv_lantern"});
    AddSubscriber("win_mini_ho_lantern", [] {
      // The subscriber may be told before the event is done, and then nothing changes hands.
      if (!IsEventDone("win_mini_ho_lantern")) return;
      interface::InventoryItemAdd("inv_wick", "spr_lantern_win");
      interface::InventoryItemRemove("inv_lantern");
    });
  }
};
REGISTER_MODULE(Pockets, "assets/levels/testchapter/mod_testchapter_inv", "testchapter_inv");

}  // namespace
