/*
 * Fills a sheet with the task rows of a small search in an open item and brings it in; the sheet
 * goes again when ItemClosed is sent. The list is opened before the sheet shows, and Lock holds
 * for as long as the panel's own motion takes.
 */
#include "game/interface/int_deploy_mini_ho/int_deploy_mini_ho.h"

#include "engine/bus.h"
#include "game/interface/common/task_list.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/names.h"

namespace interface {

using namespace engine;

namespace {

const TaskLines LINES{.widget = "int_deploy_mini_ho", .rows = 2, .width = 560, .height = 23};

Panel Sheet() { return {.body = "obj_int_deploy_mini_ho"}; }

void Hide() {
  // ItemClosed also comes for items that had no search. Then the sheet isn't seen and the task
  // list is left alone.
  if (!Sheet().body.Visible()) return;
  TaskListClose();
  Sheet().Hide();
}

struct IntDeployMiniHo : Widget {
  static constexpr WidgetId ID = InterfaceWidget_DeployMiniHO;
  void Init() override {
    Subscribe<ItemClosed>([](const auto&) { Hide(); });
  }
};
REGISTER_WIDGET(IntDeployMiniHo);

}  // namespace

void DeployMiniHoShow(std::string_view item, const std::vector<PanelTask>& tasks) {
  TaskListOpen(LINES, "mini_ho_" + common::GetObjectName(item), tasks);
  Lock(Sheet().seconds);
  Sheet().Show();
}

}  // namespace interface
