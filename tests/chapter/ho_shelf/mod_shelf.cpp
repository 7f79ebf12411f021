// A search in which things are put back to where they have left their shade.
#include <string>
#include <vector>

#include "game/interface/int_itempanel/int_itempanel.h"
#include "game/levels/common/mod_common_impl/search.h"
#include "game/shared/mod_room/mod_room.h"

namespace {

// One list of names drives both the objects and the panel. Init gives each object a drop handler
// that reports a find, PreOpen shows the same names in the panel, and ItemFound lets the panel
// check whether it is complete.
const char* const THINGS[] = {"key", "coin", "pump", "awl", "crowbar", "ruler", "handle", "burner", "auger"};

class Shelf : public room::Room {
 public:
  void Init() override {
    exitroom = "rm_yard";
    for (const std::string thing : THINGS) {
      // The handler copies the name, since it runs after the loop has ended.
      engine::Object("itm_shelf_" + thing).OnDrop([=] { common_impl::HoItemFind("itm_shelf_" + thing); });
    }
  }
  void PreOpen() override {
    std::vector<interface::PanelItem> items;
    for (const char* thing : THINGS) items.push_back({thing});
    interface::ItemPanelShow(items);
  }
  void PreClose() override { interface::ItemPanelHide(); }
  void ItemFound(std::string_view) override { interface::ItemPanelTryToComplete(); }
};
REGISTER_MODULE(Shelf, "assets/levels/testchapter/ho_shelf/mod_shelf", "ho_shelf");

}  // namespace
