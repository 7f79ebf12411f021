// A search, written as it is played. Its Story() lists what can be found, a row for each task, and what must be done
// first:
//   Task({.name = "wine"});
//   Tool({.task = "wine", .tool = "spr_*_corkscrew", .place = "obj_*_use_corkscrew"});
// Everywhere `*` is the search's short name: "spr_*_wine" is "spr_shiphos_wine". The same class and the same document
// make the replay, whose things are called "spr_shiphos_scr_wine"; so names in code go through Own().
//
// The words of the tasks are shown, unless the document draws pictures for them (task_strip.h). "anm_*_wine" and
// "spr_*_wine_shadow" go with the wine.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "game/levels/common/frames/replay.h"
#include "game/levels/common/frames/steps.h"
#include "game/levels/common/frames/task_strip.h"
#include "game/shared/interface/task_list.h"
#include "game/shared/mod_room/mod_room.h"

namespace common_impl {

class SearchScene : public room::Room {
 public:
  struct Setting {
    std::string room;    // where its gate is and the player comes back to
    std::string reward;  // the item for the winner, which flies out of "spr_*_win"
    Names effects = {};  // stand still with reduced effects
    bool cools = false;  // winning it takes a step of warmth
  };
  explicit SearchScene(Setting setting) : setting_(std::move(setting)) {}

  void Init() override;
  void PreOpen() override;
  void Open() override;
  void PreClose() override;
  void Close() override;
  void HoComplete() override;
  bool HoCompleteFunction() override;
  // Of a replay: everything is back in its place.
  void Reset(std::string_view event) override;

 protected:
  virtual void Story() = 0;
  // What depends on how much has been found. It comes on every visit, and after every find.
  virtual void Arrange() {}

  struct TaskRow {
    std::string name;
    Names objects = {};  // "spr_*_<name>" when empty
  };
  void Task(const TaskRow& row);

  // Something loose that must be dragged to its place before the task's thing can be taken.
  struct ToolRow {
    std::string task;
    std::string tool, place;
    std::string sound = {};
    Step show = {};
    std::function<void()> end = {};  // what is different from then on
  };
  void Tool(const ToolRow& row);

  std::string Own(std::string_view name) const;
  bool IsReplay() const;
  // Things that are still to be found.
  int Left() const;

 private:
  struct Wanted {
    StripTask task;
    interface::PanelTask line;
  };

  std::string ShortName() const;
  std::string Of(const char* event) const { return event + ShortName(); }  // "win_" is "win_storehos"
  void Restore();
  void Find(const std::string& object, const std::string& task);
  void Drop(const ToolRow& row) const;
  std::vector<StripTask> Tasks() const;
  std::vector<StripTask> Pictured() const;  // those that the strip shows
  void UpdatePerformanceMode() const;

  Setting setting_;
  std::vector<Wanted> wanted_;
  std::vector<ToolRow> tools_;
  std::optional<TaskStrip> strip_;
};

// Makes the search and its replay known: REGISTER_SEARCH(Store, "level1", "storehos");
#define REGISTER_SEARCH(Class, level, search)                                                  \
  REGISTER_MODULE(Class, "assets/levels/" level "/ho_" search "/mod_" search, "ho_" search);   \
  [[maybe_unused]] static const bool replayOf_##Class =                                        \
      ::engine::RegisterModule({"assets/levels/levelscr/ho_" search "_scr/mod_" search "_scr", \
                                "ho_" search "_scr",                                           \
                                ::engine::FolderOf(__FILE__),                                  \
                                [] { return std::make_unique<Class>(); },                      \
                                {search, search "_scr"}})

}  // namespace common_impl
