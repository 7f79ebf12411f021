// What a search asks for, at the bottom of the screen. The search opens its panel in PreOpen and hides it in PreClose;
// finds are told by common_impl::HoTaskFind.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace interface {

struct PanelTask {
  std::string name;     // "bottle" is the text "tsk_<search>_bottle"
  int count = 1;        // how many there are, found or not
  bool marked = false;  // something must be done before it can be taken
  // What a hint shows: the first chain that begins with an object that takes input, as far as its objects take input.
  // Without one it is "spr_<search>_<name>".
  std::vector<std::vector<std::string>> hint = {};
};

// What was found and unmarked before is counted.
void TaskPanelShow(const std::vector<PanelTask>& tasks);
void TaskPanelHide();

// The search's own picture "obj_<search>_taskpanel" in place of the words; call it after TaskPanelShow. And back.
void HideTextPanel(std::string_view search);
void ShowTextPanel(std::string_view search);

// For the rules: the lists of small searches in an item ("inv_bag") and in a close-up ("zz_chest"), and the reward of
// any search, which the player takes with a press.
void DeployMiniHoShow(std::string_view item, const std::vector<PanelTask>& tasks);
void ButtonMiniHoShow(std::string_view closeUp, const std::vector<PanelTask>& tasks);
void DialogHoShow(std::string_view picture);

}  // namespace interface
