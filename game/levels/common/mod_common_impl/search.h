// Hidden-object scenes. A scene is a room "ho_<name>"; what was found is kept in its step "win_<name>". Its panels are
// task_panel.h and item_panel.h.
// A small search lies in a close-up ("zz_<name>") or in an item ("inv_<name>") and wins "win_mini_ho_<name>".
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/shared/interface/task_panel.h"

namespace common_impl {

// Starts a scene afresh: nothing found, nothing unmarked.
void InitHo(std::string_view scene);

// An object of a task was found in the shown scene. Without `show` it just goes.
void HoTaskFind(std::string_view object, std::string_view task, bool show = true);
// An item of the panel was dropped; true when it found its place.
bool HoItemFind(std::string_view item);

// What was found, in the order of finding.
struct HoFind {
  std::string task;  // or the panel's item
  std::string object;
};
std::vector<HoFind> HoFound(std::string_view scene);

// A marked task asks for something else first; it is unmarked when that is done.
void SetMarkedTask(std::string_view scene, std::string_view task);
void UnmarkTask(std::string_view scene, std::string_view task);
bool IsUnmarkedTask(std::string_view scene, std::string_view task);

// Small searches: start it once, show its list whenever its place has opened, and tell what was found. The objects are
// called "spr_<name>_mini_ho_<task>". HoFound("mini_ho_<name>") answers for it.
void InitMiniHo(std::string_view name);
void MiniHoTaskPanelShow(std::string_view place, std::vector<interface::PanelTask> tasks);
void MiniHoTaskFind(std::string_view object, std::string_view task);

// For the hint button: lights up something that is still to be found in the shown scene.
void HoHintShow();
// The same in a small search that lies over a room. False when none is open.
bool MiniHoHintShow();

// Everything is found, and the player has seen the reward.
void DialogHo_Show();
void DialogHo_Hide();

}  // namespace common_impl
