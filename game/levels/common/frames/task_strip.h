// The row of pictures in which a search shows what it asks for, a few at a time: only the things whose pictures are in
// view can be found. A picture fills as its things are found; a full one goes, and the others close up.
//
// It is drawn as "obj_<search>_taskpanel" with an entry "obj_<search>_taskpanel_<task>" for each task; the first two
// tell where all the others stand. An entry holds its picture, "spr_..._<task>", and over it the same in colour:
// "_1" and "_2", of which more is seen with every find. "txt_..." counts what is left, "anm_..." calls for the first
// find, and "spr_..._inv" is the golden rim of what has begun, or needs something else to be done first.
#pragma once

#include <string>
#include <vector>

#include "game/levels/common/frames/actions.h"

namespace common_impl {

struct StripTask {
  std::string name;
  Names objects = {};   // all of them
  int found = 0;        // so many are gone
  bool marked = false;  // something must be done before it can be taken

  int Left() const { return static_cast<int>(objects.size()) - found; }
};

class TaskStrip {
 public:
  // Call it before anything has moved.
  explicit TaskStrip(const std::string& search);

  bool Has(const StripTask& task) const { return static_cast<bool>(Entry(task)); }

  // Where it stands, or will as soon as all have closed up.
  bool InView(const StripTask& task, const std::vector<StripTask>& tasks) const;

  // Everything as it stands, at once.
  void Show(const std::vector<StripTask>& tasks) const;

  void Mark(const StripTask& task) const;

  // One of the task's things was just found, and is counted already: it flies to its picture, and a full one goes.
  Action Find(const std::string& object, const StripTask& task, const std::vector<StripTask>& tasks) const;
  // The pictures that are left close up. Nothing may fly to them when they begin to.
  Action CloseUp(const std::vector<StripTask>& tasks) const;

 private:
  std::string Part(const char* kind, const StripTask& task, const std::string& end = "") const;
  engine::Object Entry(const StripTask& task) const { return Part("obj", task); }
  // Of the task's coloured pictures the one that shows the last find, and how much of it is seen.
  engine::Object Layer(const StripTask& task) const;
  double Shown(const StripTask& task) const;
  void Count(const StripTask& task) const;

  // Where its picture stands, or will as soon as all have closed up.
  double PlaceOf(const StripTask& task, const std::vector<StripTask>& tasks) const;
  Action Fly(const std::string& object, const StripTask& task, double place) const;
  Action Fill(const StripTask& task) const;

  std::string search_;
  double first_ = 0, step_ = 0;
};

}  // namespace common_impl
