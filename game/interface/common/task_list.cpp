/*
 * Keeps one list of tasks in state and takes it through a search. TaskListOpen fills and arranges
 * the lines; TaskListFind counts a find at once, while its word is redrawn by EndFind after
 * FIND_TIME. The win is sent by Complete when nothing is left and no find is still flashing,
 * either after a find or soon after a list opens with everything found. Both delays go through
 * Later, which drops a step whose list has been closed or replaced.
 */
#include "game/interface/common/task_list.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "engine/bus.h"
#include "engine/module.h"
#include "engine/strings.h"
#include "game/interface/int_taskheader/int_taskheader.h"
#include "game/shared/interface/flight.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/mod_interface.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/chance.h"
#include "game/shared/mod_common/finds.h"
#include "game/shared/mod_common/texts.h"

namespace interface {

using namespace engine;

namespace {

constexpr Color NORMAL{1, 1, 1}, MARKED{.7804, .60392, .42352}, DONE{.02745, .09019, .10588};
constexpr double FIND_TIME = 1;

struct Line {
  PanelTask task;
  std::string text;
  int left;
  // Counts from 1, as the names of the line's objects do.
  int number;
  bool asked = true;
};

struct State {
  TaskLines look;
  std::vector<Line> lines;
  int showing = 0;  // counts up, so that a flash that ends late leaves the next list alone
  // Finds whose EndFind is still to come; the reward waits until there are none.
  int flashing = 0;
  std::vector<Object> found = {};  // some may still flash, above whatever room comes next
};
PerLevel<State> state;

Object Part(const char* prefix, int number) { return prefix + state->look.widget + "_task_" + std::to_string(number); }

// Null when the list has no such task. The pointer leads into lines, so don't keep it across a
// change of the list.
Line* Find(const std::string& task) {
  const auto line = std::ranges::find(state->lines, task, [](const Line& each) { return each.task.name; });
  return line == state->lines.end() ? nullptr : &*line;
}

std::string TextId(std::string search, const std::string& task) {
  // The prefix has 8 characters: "mini_ho_attic" with "bottle" gives "tsk_attic_bottle", if
  // WithoutReplay takes nothing more off.
  if (search.starts_with("mini_ho_")) search.erase(0, 8);
  return "tsk_" + common::WithoutReplay(search) + "_" + task;
}

int LeftToFind() {
  int left = 0;
  for (const Line& line : state->lines) left += line.left;
  return left;
}

int CountLeft(const std::string& search, const PanelTask& task) {
  const auto finds = common::HoFound(search);
  // Of 3 things with 2 remembered finds, 1 is left. More finds than the count still give 0, so
  // that no line spoils the sum in LeftToFind.
  return std::max(0, task.count - static_cast<int>(std::ranges::count(finds, task.name, &common::HoFind::task)));
}

// ---- how the lines look

void Draw(const Line& line) {
  const std::string pattern = "str_" + state->look.widget + (line.left > 1 ? "_pattern_multiple" : "_pattern");
  const Object words = Part("txt_", line.number);
  words.SetText(pattern, {String(line.text), std::to_string(line.left)});
  // The mark comes first: a marked line keeps that colour even when nothing is left of it.
  words.SetColor(line.task.marked ? MARKED : line.left > 0 ? NORMAL : DONE);
}

// The rows share the lines evenly. A line too long for its share is drawn smaller.
void Arrange() {
  const TaskLines& look = state->look;
  // The fullest row sets the share for all. Seven lines in 3 rows make rows of 3, 2 and 2; at a
  // width of 600 each share is 200, so the first row stands at -200, 0 and 200 and the others at
  // -100 and 100.
  const int count = static_cast<int>(state->lines.size()), widest = (count + look.rows - 1) / look.rows;
  const double share = look.width / std::max(widest, 1);
  int number = 1;
  for (int row = 0; row < look.rows; ++row) {
    const int inRow = count / look.rows + (row < count % look.rows ? 1 : 0);
    for (int i = 0; i < inRow; ++i, ++number) {
      Part("obj_", number).SetPosition({(i - (inRow - 1) / 2.) * share, row * look.height}).SetVisible(true);
      const Object words = Part("txt_", number);
      // Leaves 10 units between neighbours: in a share of 200, words 380 wide are drawn at half
      // size. Words that measure 0 count as 1, which avoids a division by 0.
      words.SetScale(std::min(1., (share - 10) / std::max(words.Drawn().w, 1.)));
    }
  }
  // Hides the lines left over from a longer list. It ends at the first number without an object,
  // so the document must number them without gaps.
  for (; Part("obj_", number); ++number) Part("obj_", number).SetVisible(false);
}

// ---- a find

void Flash(const Object& object) {
  using common::PlayAudio, common::sfx;
  PlayAudio(sfx, "aud_hoclk" + std::to_string(common::Random(1, 3)) + "_sfx");
  PlayAudio(sfx, "aud_hide_sfx");
  object.SetInput(false);
  Object("anm_int_effects_ho_hint_" + object.Name()).Delete();
  Lift(object);
  // Lets TaskListClose delete the object if the list closes before the fade is over.
  state->found.push_back(object);
  const std::string suffix = "_" + object.Name();
  Object("anm_int_effects_find").Clone(suffix, object).SetPosition(object.HitArea().Centre()).SetVisible(true).Play();
  Object("pfx_int_effects_find").Clone(suffix, object).SetMask(object).SetVisible(true);
  const RunAs level(nullptr);
  object.Animate(Prop::Alpha, {{0, Linear, 1}, {FIND_TIME / 2, Linear, 1}, {FIND_TIME, Linear, 0}},
                 [object] { object.Delete(); });
}

void Complete() {
  // Both tests are needed. When the last two finds overlap, nothing is left already as the first
  // flash ends, and without the second test the message would go out twice.
  if (LeftToFind() == 0 && state->flashing == 0) Send(Event_DialogHo_Show{});
}

void EndFind(const std::string& task) {
  --state->flashing;
  if (const Line* line = Find(task)) Draw(*line);
  Complete();
}

// Unless the list has been closed until then.
void Later(double seconds, const std::function<void()>& code) {
  const RunAs level(nullptr);
  // The number is copied as the wait begins. TaskListOpen and TaskListClose both raise it, so a
  // step from an older list no longer matches and does nothing.
  const auto step = [code, showing = state->showing] {
    if (showing == state->showing) code();
  };
  After(seconds, step, InterfaceWidget_Top_Name);
}

}  // namespace

void TaskListOpen(const TaskLines& look, const std::string& search, const std::vector<PanelTask>& tasks) {
  *state = {.look = look, .lines = {}, .showing = state->showing + 1};
  for (PanelTask task : tasks) {
    if (task.hint.empty()) task.hint = {{"spr_" + search + "_" + task.name}};
    const int number = static_cast<int>(state->lines.size()) + 1;
    state->lines.push_back({task, TextId(search, task.name), CountLeft(search, task), number});
    Draw(state->lines.back());
  }
  // After the loop, because it needs the number of lines and measures the words that Draw has set.
  Arrange();
  // A player who left in the moment of the last find still gets the reward.
  if (!tasks.empty() && LeftToFind() == 0) Later(FIND_TIME, Complete);
}

void TaskListClose() {
  for (const Object& object : std::exchange(state->found, {})) object.Delete();
  state->lines.clear();
  // Raising showing cancels the EndFind calls that still wait, so none of them would count this
  // down.
  state->flashing = 0;
  ++state->showing;
}

bool TaskListFind(const std::string& task, const Object& object) {
  Line* line = Find(task);
  // False here means that the list has no such task; the object is then left untouched.
  if (!line) return false;
  line->left = std::max(0, line->left - 1);
  ++state->flashing;
  TaskHeaderTurnToTasks();
  // A find may come without an object; its line is counted and lit all the same.
  if (object) Flash(object);
  Part("spr_", line->number).Animate(Prop::Alpha, {{0, SlowEnd, 0}, {.7, SlowEnd, 1}, {FIND_TIME, SlowEnd, 0}});
  Later(FIND_TIME, [task] { EndFind(task); });
  // Goes by what is left, not by the flashes, so the caller knows at once, a second before the
  // reward is due.
  const bool last = LeftToFind() == 0;
  if (last) Lock(FIND_TIME);  // until the reward is shown
  return last;
}

void TaskListMark(const std::string& task, bool marked) {
  Line* line = Find(task);
  if (!line) return;
  line->task.marked = marked;
  Draw(*line);
}

void TaskListAsk(const std::string& task, bool asked) {
  if (Line* line = Find(task)) line->asked = asked;
}

std::vector<Object> TaskListHint() {
  std::vector<std::vector<Object>> choice;
  for (const Line& line : state->lines) {
    if (line.left == 0 || !line.asked) continue;
    for (const std::vector<std::string>& chain : line.task.hint) {
      std::vector<Object> possible(chain.begin(), chain.end());
      // Cuts the chain before its first object that takes no input. If only the third of three
      // refuses, the first two remain; if the first refuses, nothing remains and the task's next
      // chain is tried.
      const auto end = std::ranges::find_if_not(possible, &Object::TakesInput);
      possible.erase(end, possible.end());
      if (possible.empty()) continue;
      choice.push_back(possible);
      // One chain for each task, so that a task with several chains isn't chosen more often than
      // the others.
      break;
    }
  }
  return choice.empty() ? std::vector<Object>{} : choice[common::Random(0, static_cast<int>(choice.size()) - 1)];
}

}  // namespace interface
