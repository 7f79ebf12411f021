#include "game/shared/interface/widget.h"

#include <vector>

#include "engine/bus.h"
#include "engine/settings.h"
#include "game/shared/interface/mod_interface.h"
#include "game/shared/interface/motion.h"

namespace interface {

using namespace engine;

namespace {

constexpr double NO = -1;  // the level doesn't show the widget
constexpr double WIDE_FIELD = 1366;

struct Row {
  WidgetId id;
  double chapter, secretLevel, frontEnd;  // z among the children of the parent
  const char* parent = originhub;
};

// What hangs in another widget stands below it. The thermometer comes with the cold of the main story.
constexpr Row WIDGETS[] = {
    {InterfaceWidget_Pause, 10000000, 10000000, 10000000},
    {InterfaceWidget_BtnMenu, 12, 12, NO},
    {InterfaceWidget_BtnGuide, 13, NO, NO},
    {InterfaceWidget_BtnHint, 10, 9, NO},
    {InterfaceWidget_BtnSkip, 10, 12, NO},
    {InterfaceWidget_Deploy_Inv, 9, NO, NO},  // below the buttons of a puzzle that lies in it
    {InterfaceWidget_BtnInfo, 9, 9, NO},
    {InterfaceWidget_BtnReset, 9, 9, NO},
    {InterfaceWidget_Inventory, 9, 9, NO},
    {InterfaceWidget_BtnLock, 0, 0, NO, "obj_int_inventory_lock"},
    {InterfaceWidget_Button_Task, 1, NO, NO, "obj_int_inventory_task"},
    {InterfaceWidget_TaskPanel, 9, 10, NO},
    {InterfaceWidget_Effects, 11, 11, 4},
    {InterfaceWidget_BtnMap, 7, NO, NO},
    {InterfaceWidget_DialogHo, 12, 10, NO},
    {InterfaceWidget_Lock, 1490, 1490, 1490},
    {InterfaceWidget_FrameSubroom, 8, 8, 8},
    {InterfaceWidget_MiniHO, 8, NO, NO, "int_frame_subroom_impl"},
    {InterfaceWidget_ItemPanel, 9, 14, NO},
    {InterfaceWidget_Popup, 17, 15, 6},
    {InterfaceWidget_BlackBarText, 1500, 1500, NO},
    {InterfaceWidget_Dialog, 19, 17, NO},
    {InterfaceWidget_DialogVideo, 30, 18, 3},
    {InterfaceWidget_DialogCharacter, 8, 8, NO},
    {InterfaceWidget_StrategyGuide, 23, NO, 5},
    {InterfaceWidget_Window, 664, 664, 664},
    {InterfaceWidget_Tutorial, 25, 21, NO},
    {InterfaceWidget_Map, 26, NO, NO},
    {InterfaceWidget_DeployMiniHO, 8, NO, NO, "obj_int_deploy_inv"},
    {InterfaceWidget_Dialog_Hint, 0, NO, NO},
    {InterfaceWidget_Dialog_Task, 20, NO, NO},
    {InterfaceWidget_Diary, 28, NO, NO},
    {InterfaceWidget_Puzzle_Help, 13, 13, NO},
    {InterfaceWidget_collectibles, 25, NO, NO},
    {InterfaceWidget_collectibles2, 25, NO, NO},
    {InterfaceWidget_achievements, 25, 25, NO},
    {InterfaceWidget_morph, 25, NO, NO},
    {InterfaceWidget_Mask, NO, NO, NO},
};

double ZIn(Hud hud, const Row& row) {
  if (hud == Hud::Chapter) return row.chapter;
  return hud == Hud::SecretLevel ? row.secretLevel : row.frontEnd;
}

void ForEachLoaded(void (Widget::*function)()) {
  for (const Row& row : WIDGETS) {
    if (auto* widget = engine::Loaded<Widget>(row.id.Name())) Call(widget, function);
  }
}

struct Sided {
  Object object;
  double x, direction;
};

void FindSided(const Object& object, std::vector<Sided>& found) {
  const std::string& side = object.Data("side");
  if (!side.empty()) found.push_back({object, object.Position().x, side == "left" ? -1.0 : 1.0});
  for (const Object& child : object.Children()) FindSided(child, found);
}

}  // namespace

void WidgetsAdd(Hud hud) {
  for (const Row& row : WIDGETS) {
    if (const double z = ZIn(hud, row); z != NO) WidgetAdd(row.id, z, row.parent);
  }
}

void WidgetsLoad() { ForEachLoaded(&Widget::Load); }
void WidgetsSave() { ForEachLoaded(&Widget::Save); }

void WidgetAdd(const WidgetId& id, double z, Object parent) {
  auto* widget = dynamic_cast<Widget*>(LoadModule(id.path));
  if (!widget) return;
  widget->Root().SetZ(z).Attach(parent);

  const RunAs itself(widget->GetOwner());
  widget->Init();
  std::vector<Sided> sided;
  FindSided(widget->Root(), sided);
  const auto place = [widget, sided](const ScreenChanged&) {
    const double cut = (WIDE_FIELD - FieldWidth()) / 2;
    for (const auto& [object, x, direction] : sided) object.SetX(x - direction * cut);
    widget->WideScreenUpdate();
  };
  place({});
  Subscribe<ScreenChanged>(place);
}

void WidgetSetInput(const WidgetId& id, bool on) { Object(id.Name()).SetInput(on); }

void WidgetSetVisible(const WidgetId& id, bool visible, bool fade, double seconds) {
  FadeVisible(id.Name(), visible, fade ? seconds : 0);
}

}  // namespace interface
