#include "game/levels/common/frames/search_scene.h"

#include <algorithm>
#include <utility>

#include "engine/bus.h"
#include "engine/settings.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/interface/int_taskpanel/int_taskpanel.h"
#include "game/levels/common/mod_common_impl/cold.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/levels/common/mod_common_impl/search.h"
#include "game/levels/common/mod_common_impl/statistics.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/finds.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/rooms.h"

namespace common_impl {

using namespace common;
using engine::Object;
using engine::Prop;

namespace {

constexpr const char* MUSIC = "common/audio/aud_ho_mus";
constexpr double ABOVE = 20, BESIDE = 0.3;

// What goes with a thing.
Names Beside(const std::string& object) { return {object + "_shadow", "anm_" + GetObjectName(object)}; }

}  // namespace

std::string SearchScene::ShortName() const { return GetObjectName(Name()); }
bool SearchScene::IsReplay() const { return Name().ends_with("_scr"); }

std::string SearchScene::Own(std::string_view name) const { return OwnName(name, Name()); }

// ---- the rows

void SearchScene::Task(const TaskRow& row) {
  Wanted wanted{.task = {.name = row.name}, .line = {.name = row.name}};
  for (const std::string& name : row.objects.empty() ? Names{"spr_*_" + row.name} : row.objects) {
    const std::string object = Own(name);
    wanted.task.objects.push_back(object);
    wanted.line.hint.push_back({object});
    Object(object).OnPress([=, this] { Find(object, row.name); });
  }
  wanted.line.count = static_cast<int>(wanted.task.objects.size());
  wanted_.push_back(std::move(wanted));
}

void SearchScene::Tool(const ToolRow& row) {
  ToolRow own = row;
  own.tool = Own(row.tool);
  own.place = Own(row.place);
  const auto wanted = std::ranges::find(wanted_, row.task, [](const Wanted& one) { return one.task.name; });
  wanted->line.marked = true;
  wanted->line.hint.insert(wanted->line.hint.begin(), {own.tool, own.place});

  const auto end = [=] {
    Delete({own.tool, own.tool + "_shadow", own.place});
    if (own.end) own.end();
  };
  AddSubscriber("unmark_" + own.task, end, Name());
  Object(own.tool).OnDragStart([=] {
    SetCursor(CURSOR_NULL);
    PlayAudio(sfx, "common/audio/aud_get");
    Object(own.tool).SetZ(ABOVE);
    Hide({own.tool + "_shadow"});
  });
  Object(own.tool).OnDrop([=, this] { Drop(own); });
  HandCursor(own.tool);
  tools_.push_back(std::move(own));
}

void SearchScene::Drop(const ToolRow& row) const {
  SetCursor(CURSOR_DEFAULT);
  if (!ApplyObj(row.tool, row.place)) {
    Object(row.tool).SetZ(0);
    return Show({row.tool + "_shadow"});
  }
  Hide({row.tool});
  if (!row.sound.empty()) PlayAudio(sfx, row.sound);
  Run(row.show, [=, this] {
    UnmarkTask(ShortName(), row.task);
    CallEventHandler("unmark_" + row.task);
  });
}

// ---- what has been found

std::vector<StripTask> SearchScene::Tasks() const {
  std::vector<StripTask> tasks;
  for (const Wanted& wanted : wanted_) tasks.push_back(wanted.task);
  for (const HoFind& find : HoFound(ShortName())) {
    const auto task = std::ranges::find(tasks, find.task, &StripTask::name);
    if (task != tasks.end()) ++task->found;
  }
  return tasks;
}

std::vector<StripTask> SearchScene::Pictured() const {
  if (!strip_) return {};
  std::vector<StripTask> tasks = Tasks();
  std::erase_if(tasks, [this](const StripTask& task) { return !strip_->Has(task); });
  return tasks;
}

int SearchScene::Left() const {
  int left = 0;
  for (const StripTask& task : Tasks()) left += task.Left();
  return left;
}

void SearchScene::Find(const std::string& object, const std::string& name) {
  HoTaskFind(object, name);
  for (const Object beside : Beside(object)) {
    beside.Animate(Prop::Alpha, {{0, engine::Linear, beside.Alpha()}, {BESIDE, engine::Linear, 0}});
  }
  // With reduced effects the fade may stand still, and would never end.
  engine::After(
      BESIDE, [object] { Delete(Beside(object)); }, Root());
  const std::vector<StripTask> tasks = Pictured();
  const auto task = std::ranges::find(tasks, name, &StripTask::name);
  if (task == tasks.end()) return Arrange();
  Run(strip_->Find(object, *task, tasks), [this] { Arrange(); });
}

// After a load the picture is whole again. What was taken from it goes before the player sees it.
void SearchScene::Restore() {
  for (const HoFind& find : HoFound(ShortName())) {
    Delete({find.object});
    Delete(Beside(find.object));
  }
  if (IsEventDone(Of("win_"))) return;
  for (const ToolRow& tool : tools_) {
    if (IsUnmarkedTask(ShortName(), tool.task)) CallEventHandler("unmark_" + tool.task, Name());
  }
}

// ---- the visit

void SearchScene::Init() {
  exitroom = IsReplay() ? REPLAY_HUB : setting_.room;
  const std::string room = GetObjectName(setting_.room), win = Of("win_");
  AddHint(win, {.room = setting_.room, .zz = Name(), .zz_gate = "gho_" + room + "_" + ShortName()});
  AddSubscriber(
      Of("update_performance_mode_"), [this] { UpdatePerformanceMode(); }, Name());
  if (Object("obj_" + ShortName() + "_taskpanel")) strip_.emplace(ShortName());
  Story();
  if (IsReplay()) {
    LeadWaysTo(REPLAY_HUB, Root());
  } else {
    AddSubscriber(win, [=, this] {
      if (IsEventDone(win)) interface::InventoryItemAdd(setting_.reward, Own("spr_*_win"));
    });
  }
  AddSubscriber(
      win, [this] { Restore(); }, Name());
}

void SearchScene::PreOpen() {
  if (!IsEventDone(Of("opn_"))) {
    InitHo(ShortName());
    SetEventDone(Of("opn_"));
  }
  CallEventHandler(Of("update_performance_mode_"));
  std::vector<interface::PanelTask> lines;
  for (const Wanted& wanted : wanted_) lines.push_back(wanted.line);
  interface::TaskPanelShow(lines);
  if (strip_) {
    interface::HideTextPanel(ShortName());
    strip_->Show(Pictured());
  }
  PlayAudio(mus, MUSIC, true);
  Arrange();
}

void SearchScene::Open() {
  if (!IsReplay()) PassingHoStart();
}

void SearchScene::PreClose() { interface::TaskPanelHide(); }

void SearchScene::Close() {
  if (strip_) interface::ShowTextPanel(ShortName());
  StopAudio(MUSIC, .5);
  if (IsReplay()) return;
  PassingHoStop();
  if (setting_.cools && IsEventDone(Of("win_"))) MaskMinus(Of("win_"));
}

void SearchScene::HoComplete() {
  if (!IsReplay()) PassingHoWin();
  PlayAudio(sfx, "common/audio/aud_ho_win");
}

bool SearchScene::HoCompleteFunction() {
  if (IsReplay()) engine::Send(ReplayWon{Name()});
  return IsReplay();
}

void SearchScene::Reset(std::string_view /*event*/) { InitLevelModules(game().level, {Name()}); }

void SearchScene::UpdatePerformanceMode() const {
  const bool full = engine::GetPerformance() == engine::Performance::FullEffects;
  for (const std::string& name : setting_.effects) Object(Own(name)).SetActive(full);
}

}  // namespace common_impl
