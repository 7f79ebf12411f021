#include "game/levels/common/mod_common_impl/bonus.h"

#include <vector>

#include "engine/module.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/rooms.h"

namespace common_impl {

using namespace common;
using namespace interface;

namespace {

constexpr double FADE = 0.3;

// Windows and messages aren't among them: they must always be able to show.
constexpr WidgetId HIDDEN[] = {
    InterfaceWidget_BtnMenu,       InterfaceWidget_BtnHint,      InterfaceWidget_BtnSkip,
    InterfaceWidget_BtnInfo,       InterfaceWidget_BtnReset,     InterfaceWidget_Inventory,
    InterfaceWidget_TaskPanel,     InterfaceWidget_DialogHo,     InterfaceWidget_ItemPanel,
    InterfaceWidget_collectibles2, InterfaceWidget_collectibles, InterfaceWidget_achievements,
    InterfaceWidget_morph,         InterfaceWidget_Mask,         InterfaceWidget_BtnGuide,
    InterfaceWidget_BtnMap,        InterfaceWidget_Map,          InterfaceWidget_Deploy_Inv,
    InterfaceWidget_Dialog_Hint,   InterfaceWidget_Dialog_Task,  InterfaceWidget_Diary,
};

struct Before {
  engine::Object widget;
  bool input;
};
engine::PerLevel<std::vector<Before>> hidden;

}  // namespace

void EnterBonusRm(std::string_view room) {
  if (!engine::Object(room) || !hidden->empty()) return;
  for (const WidgetId& id : HIDDEN) {
    const engine::Object widget(id.Name());
    if (!widget.Visible()) continue;
    hidden->push_back({widget, widget.Input()});
    widget.SetInput(false);
    FadeVisible(widget, false, FADE);
  }
  GotoRoom(room, false);
}

void ExitBonusRm() {
  for (const auto& [widget, input] : std::exchange(*hidden, {})) {
    widget.SetInput(input);
    FadeVisible(widget, true, FADE);
  }
}

}  // namespace common_impl
