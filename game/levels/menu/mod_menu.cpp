// The front end: intro, main menu and the rooms around it.
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/menu.h"

namespace menu {

class Menu : public common::Level {
  void Start(const std::string& param) override {
    // The main menu comes last: it offers the ways to what is there.
    common::MenuLoad(param, {"rm_intro", "rm_obb", "rm_credits", "rm_extra", "rm_achievements", "rm_collectibles",
                             "rm_collectibles2", "rm_sequel", "rm_moregames", "rm_menu"});
  }
};
REGISTER_MODULE(Menu, "assets/levels/menu/mod_menu", "menu");

}  // namespace menu
