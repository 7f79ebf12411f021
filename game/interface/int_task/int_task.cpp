#include "game/interface/int_task/int_task.h"

#include <deque>
#include <string>
#include <vector>

#include "engine/bus.h"
#include "engine/platform.h"
#include "game/interface/common/stage.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/save.h"
#include "game/shared/mod_room/mod_room.h"

namespace interface {

using namespace engine;

namespace {

constexpr double FADE = 0.7, CHANGE = 0.4;
constexpr double LOOK = 2.5;    // at what has just changed, before the scroll comes
constexpr double PRAISE = 4.5;  // nobody need press "Done!" away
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
  }

  struct Request {
    std::string task, state;
    Callback end = {};
  };

  void Show(const std::vector<Request>& requests) {
    waiting_.insert(waiting_.end(), requests.begin(), requests.end());
    if (open_) return GoOn();
    look_ = LOOK;
    Await();
  }

  // The player's own look at the task: a second one closes it.
  void Toggle() {
    if (open_) return GoOn();
    waiting_.push_front({common::Saved().Current().task_current, "current_task"});
    OpenNext();
  }

  bool Back() override {
    if (!open_) return false;
    GoOn();
    return true;
  }

 private:
  // A task is told where it can be read, and when nothing else is seen to happen.
  void Await() {
    if (open_ || waiting_.empty()) return;
    if (IsCalm()) {
      if (look_ <= 0) return OpenNext();
      look_ -= STEP;
    }
    timer_.StartTimer(STEP, [this] { Await(); });
  }

  void OpenNext() {
    open_ = true;
    Send(Event_DeployInv_Close{});
    common::PlayAudio(common::sfx, "aud_global_task");
    TellNext();
    Object("obj_int_dialog_task").SetAlpha(0).AnimateTo(Prop::Alpha, 1, FADE, SlowBoth, [this] { LetRead(); });
  }

  void TellNext() {
    const Request next = waiting_.front();
    waiting_.pop_front();
    end_ = next.end;
    const bool done = next.state == "done_task";
    Object("txt_int_dialog_task_header").SetText("str_dialog_task_header_" + next.state);
    Object("txt_int_dialog_task_description").SetText("str_dialog_task_" + next.task);
    Object("anm_int_task_show").SetVisible(done).Play();
    done ? timer_.StartTimer(FADE + PRAISE, [this] { EndPraise(); }) : timer_.StopTimer();
  }

  void EndPraise() {
    IsCalm() ? GoOn() : void(timer_.StartTimer(STEP, [this] { EndPraise(); }));
  }

  void LetRead() {
    readable_ = true;
    Object("obj_int_dialog_task").SetInput(true);
  }

  // From "Done!" to what comes next the scroll stays.
  void GoOn() {
    if (!std::exchange(readable_, false)) return;
    if (waiting_.empty() || end_ || !HasRoom()) return Close();
    TellNext();
    for (const Object text : {"txt_int_dialog_task_header", "txt_int_dialog_task_description"})
      text.SetAlpha(0).AnimateTo(Prop::Alpha, 1, CHANGE);
    After(
        CHANGE, [this] { LetRead(); }, Root());
  }

  void Close() {
    timer_.StopTimer();
    Object("obj_int_dialog_task").SetInput(false).AnimateTo(Prop::Alpha, 0, FADE, SlowBoth, [this] {
      open_ = false;
      const Callback end = std::exchange(end_, {});
      end();
      Await();
    });
  }

  const Object timer_ = "tmr_int_dialog_task";
  bool open_ = false, readable_ = false;
  double look_ = 0;  // seconds left
  Callback end_;
  std::deque<Request> waiting_;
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
