/*
 * Two tab areas decide which of two overlapping panels lies in front, the list of tasks or the
 * inventory. A press runs Turn, which stores the tab in front_, sets the inventory aside or opens
 * it, and lights one tab as it dims the other. Hovering goes through Point, which reads front_ to
 * leave the lit tab alone. Show turns to the tasks before the bar slides in, so a bar that comes
 * back doesn't open on the items tab.
 */
#include "game/interface/int_taskheader/int_taskheader.h"

#include <string>

#include "engine/cursor.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/cursors.h"

namespace interface {

using namespace engine;

namespace {

constexpr const char *TASKS = "taskpanel", *ITEMS = "inventory";

class IntTaskHeader : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_TaskHeader;

  void Init() override {
    Object("int_inventory").SetZ(Object("int_taskpanel").Z() + .5);  // it covers the list
    for (const std::string tab : {TASKS, ITEMS}) {
      const Object area("obj_int_taskheader_" + tab);
      area.OnPress([=, this] { Turn(tab); });
      area.OnEnter([=, this] { Point(tab, true); });
      area.OnLeave([=, this] { Point(tab, false); });
    }
  }

  void Show() {
    Turn(TASKS);
    Slide().Show();
  }

  void Hide() { Slide().Hide(); }

  void Turn(const std::string& tab) {
    const bool items = tab == ITEMS;
    front_ = tab;
    InventorySetAside(!items);
    if (items) InventoryOpen(true);
    HoverFade(Light(tab), true);
    HoverFade(Light(items ? TASKS : ITEMS), false);
  }

  bool IsShown() const { return Root().Input(); }

 private:
  static Object Light(const std::string& tab) { return "spr_int_taskheader_" + tab + "_focus"; }

  // The tab in front stays lit.
  void Point(const std::string& tab, bool on) const {
    engine::ShowCursor(on ? common::CURSOR_HAND : common::CURSOR_DEFAULT);
    if (tab != front_) HoverFade(Light(tab), on);
  }

  // The bar rises by 854 - 668 = 186 and takes as long as the task panel does.
  Panel Slide() const {
    return {.body = Root(),
            .moved = "int_taskheader_impl",
            .property = Prop::Y,
            .closed = 854,
            .open = 668,
            .seconds = 0.6};
  }

  std::string front_;
};
REGISTER_WIDGET(IntTaskHeader);

}  // namespace

void TaskHeaderShow() { Bring(&IntTaskHeader::Show); }
void TaskHeaderHide() { Tell(&IntTaskHeader::Hide); }
// Without a loaded and shown header nothing happens; otherwise a find in a search without tabs
// would set the inventory aside.
void TaskHeaderTurnToTasks() {
  if (const auto* header = Loaded<IntTaskHeader>(); header && header->IsShown()) Tell(&IntTaskHeader::Turn, TASKS);
}

}  // namespace interface
