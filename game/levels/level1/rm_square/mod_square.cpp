// Goes with the level that stands in for the first chapter.
#include "game/shared/mod_room/mod_room.h"

using room::Room;
REGISTER_MODULE(Room, "assets/levels/level1/rm_square/mod_square", "rm_square");
