#include "game/shared/interface/lock.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/task_list.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/rooms.h"

namespace interface {

using namespace engine;

namespace {

struct IntDeployMiniHo : Widget {
  static constexpr WidgetId ID = InterfaceWidget_DeployMiniHO;
};
REGISTER_WIDGET(IntDeployMiniHo);

const TaskLines LINES{.widget = "int_deploy_mini_ho", .rows = 2, .width = 560, .height = 27};

Panel Sheet() { return {.body = "obj_int_deploy_mini_ho"}; }

}  // namespace

void DeployMiniHoShow(std::string_view item, const std::vector<PanelTask>& tasks) {
  TaskListOpen(LINES, "mini_ho_" + common::GetObjectName(item), tasks);
  Lock(Sheet().seconds);
  Sheet().Show();
}

void DeployMiniHoHide() {
  if (!Sheet().body.Visible()) return;
  TaskListClose();
  Lock(Sheet().seconds);
  Sheet().Hide();
}

}  // namespace interface
