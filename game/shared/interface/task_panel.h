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
  std::vector<std::vector<std::string>> hint = {};
};

// What was found and unmarked before is counted.
void TaskPanelShow(const std::vector<PanelTask>& tasks);
void TaskPanelHide();

// The search's own picture "obj_<search>_taskpanel" in place of the words; call it after TaskPanelShow. And back.
void HideTextPanel(std::string_view search);
void ShowTextPanel(std::string_view search);

}  // namespace interface
