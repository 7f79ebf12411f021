// The burner gets a handle, and then it is a torch. In the lantern a wick lies below three other things.
#include "game/interface/int_inventory/int_inventory.h"
#include "game/levels/common/frames/steps.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/levels/common/mod_common_impl/items.h"
#include "game/levels/common/mod_common_impl/search.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace {

using namespace common_impl;

class Items : public room::Room {
 public:
  void Init() override {
    engine::Object("inv_burner").OnPress([] { ShowDeployInv("inv_burner"); });
    AddDeployInventory(
        {.item = "inv_burner", .needs = {"use_handle"}, .results = {"get_torch"}, .give = [](auto) { GetTorch(); }});

    HintRecord hint{.room = "int_deploy_inv", .zz = "deploy_inv_burner", .zz_gate = "inv_burner"};
    hint.get_obj = "spr_burner_torch";
    AddHint("get_torch", hint);
    hint = {.type = HintType::Use, .room = hint.room, .zz = hint.zz, .zz_gate = hint.zz_gate};
    hint.inv_obj = "inv_handle";
    hint.use_place = "obj_burner_use_handle";
    AddHint("use_handle", hint);

    OnItemDrop("inv_handle", [] {
      if (GetCurrentInv() != "deploy_inv_burner" || !common::ApplyObj("inv_handle", "obj_burner_use_handle"))
        return false;
      common::SetEventDone("use_handle");
      common::CallEventHandler("use_handle", "inv_burner");
      return true;
    });
    common::AddSubscriber("use_handle", [] { interface::InventoryItemRemove("inv_handle"); });
    common::AddSubscriber(
        "use_handle",
        [] {
          Delete({"obj_burner_use_handle"});
          Show({"spr_burner_torch"});
          Free({"spr_burner_torch"});
        },
        "inv_burner");
    engine::Object("spr_burner_torch").OnPress(GetTorch);
    common::AddSubscriber("get_torch", [] {
      interface::InventoryItemAdd("inv_torch", "spr_burner_torch");
      interface::InventoryItemRemove("inv_burner");
    });

    AddMiniHo("inv_lantern", {"match", "button", "ring"});
    engine::Object("inv_lantern").OnPress([] {
      if (!common::IsEventStart("win_mini_ho_lantern")) InitMiniHo("inv_lantern");
      ShowDeployInv("inv_lantern");
    });
    AddHint("win_mini_ho_lantern",
            {.type = HintType::Win, .room = "int_deploy_inv", .zz = "deploy_inv_lantern", .zz_gate = "inv_lantern"});
    common::AddSubscriber("win_mini_ho_lantern", [] {
      if (!common::IsEventDone("win_mini_ho_lantern")) return;
      interface::InventoryItemAdd("inv_wick", "spr_lantern_win");
      interface::InventoryItemRemove("inv_lantern");
    });
  }

 private:
  static void GetTorch() {
    common::SetEventDone("get_torch");
    common::CallEventHandler("get_torch", "inv_burner");
    HideDeployInv();
  }
};
REGISTER_MODULE(Items, "assets/levels/testchapter/mod_testchapter_inv", "testchapter_inv");

}  // namespace
