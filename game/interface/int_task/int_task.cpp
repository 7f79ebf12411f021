#include "game/interface/int_task/int_task.h"

#include <deque>
#include <string>
#include <utility>
#include <vector>

#include "engine/bus.h"
#include "engine/platform.h"
#include "game/interface/common/stage.h"
#include "game/interface/int_deploy_inv/int_deploy_inv.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/save.h"
#include "game/shared/mod_room/mod_room.h"

namespace interface {

using namespace engine;

namespace {

constexpr double FADE = 0.7, CHANGE = 0.4;
constexpr double LOOK = 2.5;   // at what has just changed, before the scroll comes
constexpr double SHORT = 4.5;  // for what nobody need press away
constexpr double STEP = 0.1;
constexpr const char* NO_TASK = "none";

// In a search it would lie over the list of what is looked for.
bool HasRoom() { return IsPlaceInView() && !IsStageTaken() && room::GetCurrent().starts_with("rm_"); }
bool IsCalm() { return HasRoom() && !IsLocked(); }

// The scroll that tells a task, unrolled over the inventory so that the picture stays free. The story often goes on
// when it is closed, so what was asked for is shown in turn and nothing is ever dropped.
class IntDialogTask : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Dialog_Task;

  void Init() override {
    Object("obj_int_dialog_task").OnPress([this] { GoOn(); });
    // Who goes on has seen what has changed, and read what is told.
    Subscribe<PointerPress>([this](const PointerPress&) {
      if (look_ < LOOK) look_ = 0;
      GoOn();
    });
    Subscribe<ItemFlies>([this](const ItemFlies&) { GiveWay(); });
  }

  struct Request {
    std::string task, state;
    Callback end = {};
  };

  void Show(const std::vector<Request>& requests) {
    waiting_.insert(waiting_.end(), requests.begin(), requests.end());
    if (state_ != State::Gone) return GoOn();
    look_ = LOOK;
    Await();
  }

  // The player's own look at the task: a second one closes it.
  void Toggle() {
    if (state_ != State::Gone) return GoOn();
    waiting_.push_front({common::Saved().Current().task_current, "current_task"});
    OpenNext();
  }

  bool Back() override {
    if (state_ == State::Gone) return false;
    GoOn();
    return true;
  }

 private:
  enum class State { Gone, Coming, Readable, Going };

  // A task is told where it can be read, and when nothing else is seen to happen. It would close an open item.
  void Await() {
    if (state_ != State::Gone || waiting_.empty()) return;
    if (IsCalm() && DeployInvCurrent().empty()) {
      if (look_ <= 0) return OpenNext();
      look_ -= STEP;
    }
    timer_.StartTimer(STEP, [this] { Await(); });
  }

  void OpenNext() {
    state_ = State::Coming;
    Send(Event_DeployInv_Close{.covered = true});
    common::PlayAudio(common::sfx, "aud_global_task");
    TellNext();
    Object("obj_int_dialog_task").SetAlpha(0).AnimateTo(Prop::Alpha, 1, FADE, SlowBoth, [this] { LetRead(); });
  }

  void TellNext() {
    const Request& next = waiting_.front();
    const bool done = next.state == "done_task";
    Object("txt_int_dialog_task_header").SetText("str_dialog_task_header_" + next.state);
    Object("txt_int_dialog_task_description").SetText("str_dialog_task_" + next.task);
    Object("anm_int_task_show").SetVisible(done).Play();
    done ? timer_.StartTimer(FADE + SHORT, [this] { GoOnWhenCalm(); }) : timer_.StopTimer();
  }

  void GoOnWhenCalm() {
    IsCalm() ? GoOn() : void(timer_.StartTimer(STEP, [this] { GoOnWhenCalm(); }));
  }

  void LetRead() {
    if (state_ != State::Coming) return;
    state_ = State::Readable;
    Object("obj_int_dialog_task").SetInput(true);
    // Who has opened a close-up meanwhile wants the items that it lies over.
    if (common::IsInSubRoom()) timer_.StartTimer(SHORT, [this] { GoOnWhenCalm(); });
  }

  // From "Done!" to what comes next the scroll stays.
  void GoOn() {
    if (state_ != State::Readable) return;
    const Callback end = TakeFirst();
    if (waiting_.empty() || end || !HasRoom()) return Close(end);
    state_ = State::Coming;
    TellNext();
    for (const Object text : {"txt_int_dialog_task_header", "txt_int_dialog_task_description"})
      text.SetAlpha(0).AnimateTo(Prop::Alpha, 1, CHANGE);
    After(
        CHANGE, [this] { LetRead(); }, Root());
  }

  Callback TakeFirst() {
    const Callback end = waiting_.front().end;
    waiting_.pop_front();
    return end;
  }

  // An item is seen to reach its slot. The story doesn't wait, but a task that couldn't be read yet comes again.
  void GiveWay() {
    look_ = LOOK;
    if (state_ == State::Gone || state_ == State::Going) return;
    const bool unread = state_ == State::Coming && waiting_.front().state != "done_task";
    Close(unread ? std::exchange(waiting_.front().end, {}) : TakeFirst());
  }

  void Close(const Callback& end = {}) {
    state_ = State::Going;
    timer_.StopTimer();
    Object("obj_int_dialog_task").SetInput(false).AnimateTo(Prop::Alpha, 0, FADE, SlowBoth, [=, this] {
      state_ = State::Gone;
      Follow(end);
      Await();
    });
  }

  // The press that closes the scroll may open the map, and the story goes on in the room.
  void Follow(const Callback& end) {
    if (!end || HasRoom()) return end();
    After(
        STEP, [=, this] { Follow(end); }, Root());
  }

  const Object timer_ = "tmr_int_dialog_task";
  State state_ = State::Gone;
  double look_ = 0;              // seconds left
  std::deque<Request> waiting_;  // the first is the one that is told
};
REGISTER_WIDGET(IntDialogTask);

void ShowDialog(const std::vector<IntDialogTask::Request>& requests) {
  if (!Loaded<IntDialogTask>()) return requests.back().end();
  Tell(&IntDialogTask::Show, requests);
}

// While there is a task.
void ShowButton() {
  const std::string& task = common::Saved().Current().task_current;
  Object("int_button_task").SetOn(!task.empty() && task != NO_TASK);
}

void SetTask(std::string_view task) {
  common::Saved().Current().task_current = task;
  ShowButton();
}

class IntButtonTask : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Button_Task;

  void Load() override { ShowButton(); }
  void Init() override {
    HoverButton("obj_int_button_task");
    Object("obj_int_button_task").OnPress([] {
      common::PlayAudio(common::sfx, "aud_click_menu");
      Tell(&IntDialogTask::Toggle);
    });
  }
};
REGISTER_WIDGET(IntButtonTask);

}  // namespace

void KeyTaskSet(std::string_view task) { SetTask(task); }

void KeyTaskAdd(std::string_view task, Callback end) {
  SetTask(task);
  ShowDialog({{std::string(task), "new_task", end}});
}

void KeyTaskDone(std::string_view task, std::string_view next, Callback end) {
  SetTask(next);
  const std::string done(task), then(next);
  if (next == NO_TASK) return ShowDialog({{done, "done_task", end}});
  ShowDialog({{done, "done_task"}, {then, "new_task", end}});
}

}  // namespace interface
