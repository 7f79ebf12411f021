// Stands in for the first chapter, with one black room, and goes when that comes.
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_room/mod_room.h"

namespace {

struct Level1 : common::Level {
  void Start(const std::string& param) override {
    interface::WidgetsAdd(interface::Hud::Chapter);
    common::LevelLoad({.level = "level1", .start_room = "rm_square", .room_names = {"rm_square"}}, param);
  }
};
REGISTER_MODULE(Level1, "assets/levels/level1/mod_level1", "level1");

}  // namespace
