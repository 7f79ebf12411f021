// A search in which things are put back to where they have left their shade.
#include <string>
#include <vector>

#include "game/shared/interface/item_panel.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace {

const char* const THINGS[] = {"key", "coin", "pump", "awl", "crowbar", "ruler", "handle", "burner", "auger"};

class Shelf : public room::Room {
 public:
  void Init() override {
    exitroom = "rm_yard";
    for (const std::string thing : THINGS) {
      engine::Object("itm_shelf_" + thing).OnDrop([=] { Place(thing); });
    }
  }
  void PreOpen() override {
    std::vector<interface::PanelItem> items;
    for (const char* thing : THINGS) items.push_back({thing});
    interface::ItemPanelShow(items);
  }
  void PreClose() override { interface::ItemPanelHide(); }

 private:
  static void Place(const std::string& thing) {
    const std::string item = "itm_shelf_" + thing, place = "obj_shelf_" + thing;
    if (!common::ApplyObj(item, place)) return;
    common::OwnValues& own = common::Event("win_shelf").own;
    auto found = own.Get<std::vector<std::vector<std::string>>>("found");
    found.push_back({item, place});
    own.Set("found", found);
    interface::ItemPanelItemRemove(item);
    engine::Object(place).SetInput(false);
    interface::ItemPanelTryToComplete();
  }
};
REGISTER_MODULE(Shelf, "assets/levels/testchapter/ho_shelf/mod_shelf", "ho_shelf");

}  // namespace
