// The front end: intro, main menu and the rooms around it.
#include "engine/bus.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/menu.h"
#include "game/shared/mod_common/profile.h"
#include "game/shared/mod_room/mod_room.h"

namespace menu {

class Menu : public common::Level {
  void Start(common::Entry entry) override {
    // The main menu comes last: it offers the ways to what is there.
    const std::vector<std::string> rooms{"rm_intro",        "rm_obb",          "rm_credits",       "rm_extra",
                                         "rm_achievements", "rm_collectibles", "rm_collectibles2", "rm_sequel",
                                         "rm_moregames",    "rm_menu"};
    common::MenuLoad(entry, rooms);
    // Rooms show what a player has won, and needn't know how to take it away again: the next player gets new ones.
    engine::Subscribe<common::PlayerChanged>([rooms](const auto&) {
      for (const std::string& room : rooms) {
        if (room != room::GetCurrent()) common::InitLevelModules("menu", {room});
      }
    });
  }
};
REGISTER_MODULE(Menu, "assets/levels/menu/mod_menu", "menu");

}  // namespace menu
