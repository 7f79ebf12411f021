// Hidden-object scenes. A scene is a room "ho_<name>"; what was found is kept in its step "win_<name>". Its panels are
// int_taskpanel.h and int_itempanel.h.
//
// A small search lies in an item or a close-up and wins "win_mini_ho_<place>".
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace common_impl {

// Starts a scene afresh.
void InitHo(std::string_view scene);

// An object of a task was found in the shown scene.
void HoTaskFind(std::string_view object, std::string_view task);
// An item of the panel was dropped; true when it found its place.
bool HoItemFind(std::string_view item);

// A small search: a few things in an item ("inv_bag") or in a close-up ("zz_chest"), each called
// "spr_<place>_mini_ho_<thing>". Its chapter or room adds it in Init and starts it when the player gets there. Its list
// shows whenever the item is open; a close-up asks for it when it has opened.
void AddMiniHo(std::string_view place, std::vector<std::string> things);
void InitMiniHo(std::string_view place);
void MiniHoTaskPanelShow(std::string_view place);

// For the hint button: lights up something that is still to be found in the shown scene. False when there is nothing to
// show.
bool HoHintShow();
// The same in a small search that lies over a room. False when none is open.
bool MiniHoHintShow();

// Everything is found, and the player has seen the reward.
void DialogHo_Show();
void DialogHo_Hide();

}  // namespace common_impl
