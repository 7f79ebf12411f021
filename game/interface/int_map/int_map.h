// The map: every place of the chapter that the player has been to. A press on one brings the player there.
//
// A chapter draws its pages in its own folder, as groups "obj_map_1_screen_<page>", and the map finds them. The room
// "rm_square" on page 1 is the group "obj_map_1_screen_1_square". In it "obj_..._marker" is what is pressed, and
// "spr_..._marker", "spr_..._marker_light" and "spr_..._marker_blocked" are its looks. "anm_map_1_screen_1_square" may
// draw the way there: it plays when the map is first opened after the visit. Arrows to the pages beside this one are
// "obj_map_1_screen_1_transition_previous" and "..._next".
#pragma once

#include <set>
#include <string>

namespace interface {

// Rooms by their name without "rm_".
struct MapRooms {
  std::set<std::string> visited, locked;
  std::set<std::string> tasks;  // where there is something to do
  std::string player;           // where the player is
};
void MapShow(const MapRooms& rooms);

}  // namespace interface
