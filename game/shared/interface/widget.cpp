/*
 * Brings the widgets of the interface into a level and keeps them in place when the screen
 * changes. One table drives it: WidgetsAdd picks the rows meant for the level and gives each to
 * WidgetAdd, which loads the widget, hangs it in its parent, runs Init and then places its
 * objects, at once and again on ScreenChanged. WidgetsLoad and WidgetsSave walk the same table but
 * reach only the widgets that are loaded.
 */
#include "game/shared/interface/widget.h"

#include <algorithm>
#include <sstream>
#include <vector>

#include "engine/bus.h"
#include "engine/settings.h"
#include "game/shared/interface/mod_interface.h"

namespace interface {

using namespace engine;

namespace {

// Which levels show a widget from their start; 0 for what comes when it is needed.
constexpr int CHAPTER = static_cast<int>(Hud::Chapter), SECRET = static_cast<int>(Hud::SecretLevel),
              FRONT_END = static_cast<int>(Hud::FrontEnd), BOTH = CHAPTER | SECRET, ALL = BOTH | FRONT_END;

// The index of a row in WIDGETS becomes the Z of its widget, so moving a row changes what covers
// what. `levels` holds bits of Hud.
struct Row {
  WidgetId id;
  int levels;
  const char* parent = originhub;
};

// In drawing order, the lowest first. What hangs in another widget stands below it.
// No room of the story opens these yet, but those in tests/chapter do: slider, task header, timer, visor, loupe, phone,
// diary, story dialog, notification and puzzle help.
constexpr Row WIDGETS[] = {
    {InterfaceWidget_Slider, 0},
    {InterfaceWidget_Dialog_Hint, CHAPTER},
    {InterfaceWidget_Mask, 0},
    {InterfaceWidget_FrameSubroom, ALL},
    {InterfaceWidget_MiniHO, CHAPTER, "int_frame_subroom_impl"},
    {InterfaceWidget_DialogCharacter, BOTH},
    {InterfaceWidget_Deploy_Inv, CHAPTER},
    {InterfaceWidget_DeployMiniHO, CHAPTER, "obj_int_deploy_inv"},
    {InterfaceWidget_BtnMap, CHAPTER},
    {InterfaceWidget_BtnInfo, BOTH},
    {InterfaceWidget_BtnReset, BOTH},
    {InterfaceWidget_TaskHeader, 0},
    {InterfaceWidget_Inventory, CHAPTER},
    {InterfaceWidget_BtnLock, CHAPTER, "obj_int_inventory_lock"},
    {InterfaceWidget_Button_Task, CHAPTER, "obj_int_inventory_task"},
    {InterfaceWidget_TaskPanel, BOTH},
    {InterfaceWidget_ItemPanel, BOTH},
    {InterfaceWidget_BtnHint, BOTH},
    {InterfaceWidget_BtnSkip, BOTH},
    {InterfaceWidget_Button_Timer, 0},
    {InterfaceWidget_Visor, 0},
    {InterfaceWidget_Effects, ALL},
    {InterfaceWidget_BtnMenu, BOTH},
    {InterfaceWidget_DialogHo, BOTH},
    {InterfaceWidget_BtnGuide, CHAPTER},
    {InterfaceWidget_Loupe, 0},
    {InterfaceWidget_Puzzle_Help, BOTH},
    {InterfaceWidget_Popup, ALL},
    {InterfaceWidget_Dialog, BOTH},
    {InterfaceWidget_Dialog_Task, CHAPTER},
    {InterfaceWidget_Tutorial, BOTH},
    {InterfaceWidget_StrategyGuide, CHAPTER},
    {InterfaceWidget_collectibles, CHAPTER},
    {InterfaceWidget_collectibles2, CHAPTER},
    {InterfaceWidget_achievements, BOTH},
    {InterfaceWidget_morph, CHAPTER},
    {InterfaceWidget_PanelNotification, BOTH},
    {InterfaceWidget_Phone, 0},
    {InterfaceWidget_Map, CHAPTER},
    {InterfaceWidget_Diary, CHAPTER},
    {InterfaceWidget_DialogStory, BOTH},
    {InterfaceWidget_DialogVideo, ALL},
    {InterfaceWidget_Window, ALL},
    {InterfaceWidget_Lock, ALL},
    {InterfaceWidget_BlackBarText, ALL},
    {InterfaceWidget_Pause, ALL},
};

// Goes by the table and not by the level, so a listed widget that came later through WidgetAdd
// takes part too.
void ForEachLoaded(void (Widget::*function)()) {
  for (const Row& row : WIDGETS) {
    if (auto* widget = engine::Loaded<Widget>(row.id.Name())) Call(widget, function);
  }
}

// What puts the objects in their places whenever the field has changed its width.
void FindPlacing(const Object& object, std::vector<Callback>& found) {
  // Read once, before any callback has moved the object. The callbacks reckon from this copy, so
  // repeated screen changes don't add up.
  const Vec wide = object.Position();
  if (const std::string& side = object.Data("side"); !side.empty()) {
    // Any side but "left" counts as right. If the x of the shown field is 100 more than that of
    // the wide one, a left object moves by +100 and a right one by -100.
    const double direction = side == "left" ? 1 : -1;
    found.push_back([=] { object.SetX(wide.x + direction * (ShownField().x - WIDE_FIELD.x)); });
  }
  std::istringstream narrow(object.Data("narrow"));
  // Fewer than three numbers add nothing. This callback runs after the one for the side, so an
  // object that has both ends up where this one puts it.
  if (double x, y, scale; narrow >> x >> y >> scale) {
    found.push_back([=] { object.SetPosition(WideScreen() ? wide : Vec{x, y}).SetScale(WideScreen() ? 1 : scale); });
  }
  for (const Object& child : object.Children()) FindPlacing(child, found);
}

}  // namespace

void WidgetsAdd(Hud hud) {
  for (const Row& row : WIDGETS) {
    // BOTH is 3, so it meets Chapter (1) and SecretLevel (2) but not FrontEnd (4). A row with 0
    // meets none of them.
    if (row.levels & static_cast<int>(hud)) WidgetAdd(row.id);
  }
}

void WidgetsLoad() { ForEachLoaded(&Widget::Load); }
void WidgetsSave() { ForEachLoaded(&Widget::Save); }

// If the path gives no module, or one that is no Widget, nothing is attached or subscribed.
void WidgetAdd(const WidgetId& id) {
  auto* widget = dynamic_cast<Widget*>(LoadModule(id.path));
  if (!widget) return;
  const auto* row = std::ranges::find(WIDGETS, id.path, [](const Row& each) { return each.id.path; });
  const bool listed = row != std::end(WIDGETS);
  // For a widget without a row, `row` is the end of the table: its Z is then the table's length,
  // higher than any listed one, and the parent must not be read from it.
  widget->Root().SetZ(static_cast<double>(row - WIDGETS)).Attach(listed ? row->parent : originhub);

  // Holds until the function returns, so Init, the first placing and the subscription all run
  // under the widget's owner.
  const RunAs itself(widget->GetOwner());
  widget->Init();
  // Collected after Init, so a position that Init sets counts as the wide one. Objects that are
  // added later are not in the list.
  std::vector<Callback> placing;
  FindPlacing(widget->Root(), placing);
  // WideScreenUpdate comes last, so the widget's own layout finds the objects already placed and
  // can overrule that.
  const auto place = [widget, placing](const ScreenChanged&) {
    for (const Callback& put : placing) put();
    widget->WideScreenUpdate();
  };
  place({});
  Subscribe<ScreenChanged>(place);
}

}  // namespace interface
