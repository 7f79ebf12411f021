// The things to find in the search that is being played: one list, whichever panel shows it. A panel opens and closes
// it, the rules of searches (search.h) tell it of finds. With the last one the search is won.
#pragma once

#include <string>
#include <vector>

#include "engine/object.h"

namespace interface {

struct PanelTask {
  std::string name;     // "bottle" is the text "tsk_<search>_bottle"
  int count = 1;        // how many there are, found or not
  bool marked = false;  // something must be done before it can be taken
  // What a hint shows: the first chain that begins with an object that takes input, as far as its objects take input.
  // Without one it is "spr_<search>_<name>".
  std::vector<std::vector<std::string>> hint = {};
};

// A panel's lines, "obj_<widget>_task_1" and so on, are laid out in rows about the middle of the group that holds them.
struct TaskLines {
  std::string widget;
  int rows = 1;
  double width = 0, height = 0;  // of a row
};

// What the search remembers as found is taken off. `search` is what its step wins: "win_" and the name.
void TaskListOpen(const TaskLines& lines, const std::string& search, const std::vector<PanelTask>& tasks);
void TaskListClose();

// The object flashes and is gone, and then its word. True when it was the last.
bool TaskListFind(const std::string& task, const engine::Object& object);
void TaskListMark(const std::string& task, bool marked);
// Hints pass over what isn't asked for yet.
void TaskListAsk(const std::string& task, bool asked);
// Objects that show how to go on with one of the tasks, chosen by chance.
std::vector<engine::Object> TaskListHint();

}  // namespace interface
