// The front end: intro, main menu and the rooms around it.
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/menu.h"

namespace menu {

class Menu : public common::Level {
  void Start(const std::string& param) override { common::MenuLoad(param, {"rm_intro", "rm_menu", "rm_credits"}); }
};
REGISTER_MODULE(Menu, "assets/levels/menu/mod_menu", "menu");

}  // namespace menu
