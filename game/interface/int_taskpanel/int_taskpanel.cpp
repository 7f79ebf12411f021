/*
 * Puts a list of tasks in the inventory's place: the inventory is set aside, the list is filled
 * under the name of the current room, and the panel slides up. Hiding gives the place back. The
 * widget has no code of its own; these functions reach its objects by name.
 */
#include "game/interface/int_taskpanel/int_taskpanel.h"

#include "game/interface/common/task_list.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_room/mod_room.h"

namespace interface {

using namespace engine;

namespace {

struct IntTaskPanel : Widget {
  static constexpr WidgetId ID = InterfaceWidget_TaskPanel;
};
REGISTER_WIDGET(IntTaskPanel);

constexpr const char *BODY = "obj_int_taskpanel_impl", *WORDS = "obj_int_taskpanel";
const TaskLines LINES{.widget = "int_taskpanel", .rows = 3, .width = 660, .height = 22};

Panel Slide() {
  return {.body = BODY, .moved = "int_taskpanel_impl", .property = Prop::Y, .closed = 777, .open = 685, .seconds = 0.6};
}

Object OwnPanel(std::string_view search) { return "obj_" + std::string(search) + "_taskpanel"; }

}  // namespace

void TaskPanelShow(const std::vector<PanelTask>& tasks) {
  InventorySetAside(true);
  TaskListOpen(LINES, common::GetObjectName(room::GetCurrent()), tasks);
  Slide().Show();
}

void TaskPanelHide() {
  InventorySetAside(false);
  TaskListClose();
  // A panel that isn't visible has nothing to slide, but the inventory and the list are released
  // all the same.
  if (Object(BODY).Visible()) Slide().Hide();
}

void HideTextPanel(std::string_view search) {
  Object(WORDS).SetVisible(false);
  OwnPanel(search).Attach(BODY);
}

void ShowTextPanel(std::string_view search) {
  Object(WORDS).SetVisible(true);
  OwnPanel(search).Detach();
}

}  // namespace interface
