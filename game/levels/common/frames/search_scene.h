// A search, written as it is played. Its Story() lists what can be found, and then what must be done first:
//   Task({.name = "wine"});
//   Tool({.task = "wine", .tool = "spr_*_corkscrew", .place = "obj_*_use_corkscrew"});
// Everywhere `*` is the search's short name: "spr_*_wine" is "spr_shiphos_wine". The same class and the same document
// make the replay, whose things are called "spr_shiphos_scr_wine"; so names in code go through Own().
//
// The tasks are shown in words, unless the document draws pictures for them (task_strip.h). A search of Item rows has a
// panel from which things are dragged to their places.
//
// An area "obj_storehos_look_bear" needs no row: it says "bbt_storehos_look_bear".
//
// In all rows `show` is what is seen of it, `end` is what is different from then on, also after a load, and `then` is
// what follows once.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/interface/common/task_list.h"
#include "game/levels/common/frames/actions.h"
#include "game/levels/common/frames/replay.h"
#include "game/levels/common/frames/task_strip.h"
#include "game/shared/mod_common/save.h"
#include "game/shared/mod_room/mod_room.h"

namespace common_impl {

class SearchScene : public room::Room {
 public:
  struct Setting {
    std::string room;           // where its gate is and the player comes back to
    std::string reward = {};    // the item for the winner, which flies out of "spr_*_win"
    Names effects = {};         // stand still with reduced effects
    bool cools = false;         // winning it takes a step of warmth
    std::string ambience = {};  // when it doesn't sound like its room
  };
  explicit SearchScene(Setting setting) : setting_(std::move(setting)) {}

  Names Ambience() const override;
  void Init() override;
  void PreOpen() override;
  void Open() override;
  void PreClose() override;
  void Close() override;
  void HoComplete() override;
  bool HoCompleteFunction() override;
  // Of a replay: everything is back in its place.
  void Reset(std::string_view event) override;

  // What its rows name and nobody has, for the test of all chapters.
  Names Faults() const;

 protected:
  using Code = engine::Callback;

  virtual void Story() = 0;
  // Puts what depends on how far the player is as it should be, at once. It comes on every visit, and after every find
  // and deed.
  virtual void Arrange() {}

  // Something to find: "spr_*_<name>", or several. Its shadow "..._shadow" and its sparkle "anm_*_<name>" go with it.
  struct TaskRow {
    std::string name;
    Names objects = {};
    Names with = {};               // goes with the last of them
    std::vector<Names> hint = {};  // where a hint leads, when that isn't the thing itself (PanelTask)
  };
  void Task(const TaskRow& row);

  // Something loose that must be dragged to its place before the task's thing can be taken. Several may be needed, also
  // on one place.
  struct ToolRow {
    std::string task = {};
    std::string tool, place;
    std::string shadow = {};  // "<tool>_shadow" when empty
    std::string sound = {};
    Action show = {};
    Changes end = {};
    Code then = {};
  };
  void Tool(const ToolRow& row);

  // Something that is pressed away. It may hide a task's thing.
  struct PressRow {
    std::string on;
    std::string task = {};
    std::string sound = {};
    Action show = {};
    Changes end = {};
    Code then = {};
  };
  void Press(const PressRow& row);

  // Something that is done in a way of its own, and then told by SetDone(name).
  struct DeedRow {
    std::string name;
    std::string task = {};
    Names hint = {};     // what a hint shows, one after the other
    bool marked = true;  // the task's word shows that something is to be done
    Changes end = {};
    Code then = {};
  };
  void Deed(const DeedRow& row);
  void SetDone(const std::string& name);
  bool IsDone(const std::string& name) const;
  // Everything is done for it.
  bool IsReady(const std::string& task) const;

  // "itm_*_<name>" of the panel is dragged to "obj_*_<name>_use", which becomes "obj_*_<name>_used".
  struct ItemRow {
    std::string name;
    std::string sound = {};
    Action show = {};
    Changes end = {};
    bool last = false;  // it comes when all others stand
  };
  void Item(const ItemRow& row);

  // What a press on something says.
  void Remark(std::string_view on, std::string_view text);

  void Find(const std::string& object, const std::string& task);
  bool IsFound(const std::string& object) const;
  // For things that are covered for a while: the word is marked, and they can't be taken.
  void SetMarked(const std::string& task, bool marked) const;
  // Things that are still to be found or placed.
  int Left() const;
  // The words in place of the document's own panel, or that panel again.
  void ShowWords(bool on) const;

  // Something moves, and the player goes on. When he leaves, the ends of all that still moves come at once.
  void See(const Action& show, const Code& end);

  std::string Own(std::string_view name) const;
  bool IsReplay() const;
  // What the search keeps of its own.
  common::OwnValues& Kept() const;

 private:
  struct Wanted {
    StripTask task;
    Names with;
    std::vector<Names> hint;
  };

  std::string ShortName() const;
  std::string Of(const char* event) const { return event + ShortName(); }  // "win_" is "win_storehos"
  Names Resolve(Names names) const;
  std::string RemarkOn(const std::string& place) const;
  const Wanted* Get(const std::string& task) const;
  bool IsMarked(const std::string& task) const;
  bool IsMissingAt(const std::string& place) const;
  void PressNext(engine::Object tool) const;
  std::vector<interface::PanelTask> Lines() const;

  void Take(const std::string& object, const std::string& task);
  Names GoesWith(const std::string& object, const std::string& task) const;
  std::vector<StripTask> Pictured() const;  // the tasks that the strip shows
  void LetTake();
  void CloseUpStrip();
  void Restore();

  void AnswerPlace() const;
  void Place(const ItemRow& row);
  void Stand(const ItemRow& row) const;
  void ShowItems() const;
  void OfferLast() const;

  void EndSeen(int number);

  Setting setting_;
  std::vector<Wanted> wanted_;
  std::vector<DeedRow> deeds_;
  std::map<std::string, Names> toolsOf_;  // of each task
  bool hangs_ = false;                    // a tool, on the pointer, without being held
  std::vector<ItemRow> items_;
  std::optional<TaskStrip> strip_;
  std::map<int, Code> seen_;  // the ends of what moves
  int lastSeen_ = 0;
  int flying_ = 0;  // to the strip
  bool restored_ = false, rewarded_ = false;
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
