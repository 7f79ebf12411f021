#include "game/interface/int_task/int_task.h"

#include <deque>
#include <string>

#include "engine/bus.h"
#include "engine/platform.h"
#include "game/interface/common/stage.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/save.h"

namespace interface {

using namespace engine;

namespace {

constexpr double FADE = 0.7;
constexpr const char* NO_TASK = "none";

// The scroll that tells a task. The story often goes on when it is closed, so what was asked for is shown in turn and
// nothing is ever dropped.
class IntDialogTask : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Dialog_Task;

  void Init() override {
    Object("obj_int_dialog_task").OnPress([this] { Hide(); });
    Subscribe<PointerPress>([this](const PointerPress&) { Hide(); });  // who goes on has read it
  }

  void Show(const std::string& task, const std::string& state, const Callback& end) {
    waiting_.push_back({task, state, end});
    if (!open_) return OpenNext();
    Hide();
  }

  // The player's own look at the task: a second one closes it.
  void Toggle() {
    if (open_) return Hide();
    Show(common::Saved().Current().task_current, "current_task", {});
  }

  bool Back() override {
    if (!open_) return false;
    Hide();
    return true;
  }

 private:
  struct Request {
    std::string task, state;
    Callback end;
  };

  // A task is told where it can be read, and when nothing else is seen to happen.
  void OpenNext() {
    if (open_ || waiting_.empty()) return;
    if (!IsPlaceInView() || IsLocked()) {
      return After(
          0, [this] { OpenNext(); }, "cmn_timers");
    }
    const Request request = waiting_.front();
    waiting_.pop_front();
    open_ = true;
    end_ = request.end;
    Send(Event_DeployInv_Close{});
    Lock(2 * FADE);
    common::PlayAudio(common::sfx, "aud_global_task");
    Object("txt_int_dialog_task_header").SetText("str_dialog_task_header_" + request.state);
    const Object text("txt_int_dialog_task_description");
    text.SetText("str_dialog_task_" + request.task).SetAlpha(0);
    Object("anm_int_task_show").SetVisible(request.state == "done_task").Play();
    Object("obj_int_dialog_task").SetAlpha(0).AnimateTo(Prop::Alpha, 1, FADE, SlowBoth, [this, text] {
      text.AnimateTo(Prop::Alpha, 1, FADE, Linear, [this] {
        Object("obj_int_dialog_task").SetInput(true);
        readable_ = true;
        if (!waiting_.empty()) Hide();
      });
    });
  }

  void Hide() {
    if (!std::exchange(readable_, false)) return;
    Lock(FADE);
    Object("obj_int_dialog_task").SetInput(false).AnimateTo(Prop::Alpha, 0, FADE, SlowBoth, [this] {
      open_ = false;
      const Callback end = std::exchange(end_, {});
      end();
      OpenNext();
    });
  }

  bool open_ = false, readable_ = false;
  Callback end_;
  std::deque<Request> waiting_;
};
REGISTER_WIDGET(IntDialogTask);

void ShowDialog(std::string_view task, const std::string& state, const Callback& end) {
  if (!Loaded<IntDialogTask>()) return end();
  Tell(&IntDialogTask::Show, std::string(task), state, end);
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
  ShowDialog(task, "new_task", end);
}

void KeyTaskDone(std::string_view task, std::string_view next, Callback end) {
  SetTask(next);
  if (next == NO_TASK) return ShowDialog(task, "done_task", end);
  ShowDialog(task, "done_task", [next = std::string(next), end] { ShowDialog(next, "new_task", end); });
}

}  // namespace interface
