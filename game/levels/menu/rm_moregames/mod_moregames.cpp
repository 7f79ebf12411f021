// Eleven other tales in snow globes, each with a page of its own. A page leads to a shop if the configuration has its
// address: "shops": {"win_1": "https://..."}.
#include <string>

#include "engine/platform.h"
#include "engine/settings.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace menu {

using namespace common;
using engine::Object;
using engine::Prop;

// Binds one numbered family of objects for each tale: the globe opens a sub room, and the shop
// button leads from there to a page outside the game. All of it happens in Init and no state is
// kept, so the addresses are read once and a changed configuration isn't noticed later.
class MoreGames : public room::Room {
 public:
  void Init() override {
    RestWhenReduced(Name(), {"spr_moregames_light"});
    Object("spr_moregames_light")
        .AnimateLoop(Prop::Alpha, {{0, 0, .5}, {1.5, 0, 1}, {2.3, 0, .4}, {3, 0, .7}, {3.6, 0, .5}});
    Object("obj_moregames_collectors_edition").SetVisible(true);
    for (int tale = 1; tale <= 11; ++tale) {
      const std::string number = std::to_string(tale);
      const Object globe("obj_moregames_game" + number), shop("btn_moregames_button_drox" + number);
      // Attached here, before a press on the globe can open it as a sub room.
      Object("zz_drox" + number).Attach("room_hub");
      Object("spr_moregames_collectors_edition_zz" + number).SetVisible(true);
      HandCursor(globe, CURSOR_LOUPE);
      globe.OnPress([number] {
        GotoSubRoom("zz_drox" + number,
                    {.frame = interface::SubroomFrame::Under, .closeButton = engine::Vec{300, -230}});
      });
      // Only the Mac has keys of its own: tale 3 is looked up as mac_3 there and as win_3 on any
      // other platform.
      const std::string address =
          engine::ConfigText("shops", (engine::platform::Name() == "mac" ? "mac_" : "win_") + number);
      // Without an address just this button is switched off; the globe still opens its sub room.
      shop.SetOn(!address.empty());
      interface::Hover(shop, "spr_moregames_button_drox" + number + "_focus");
      shop.OnPress([address] { engine::platform::OpenPage(address); });
    }
    const Object back("spr_moregames_button_main_menu");
    interface::Hover(back, "spr_moregames_button_main_menu_focus");
    back.OnPress([] { GotoRoom("rm_menu"); });
  }

  std::vector<std::string> Ambience() const override { return {"aud_more_games_env"}; }

  bool Back() override {
    GotoRoom("rm_menu");
    return true;
  }
};
REGISTER_MODULE(MoreGames, "assets/levels/menu/rm_moregames/mod_moregames", "rm_moregames");

}  // namespace menu
