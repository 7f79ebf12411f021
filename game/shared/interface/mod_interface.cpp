#include "game/shared/interface/mod_interface.h"

namespace interface {

using namespace engine;

void Init() {
  const Object all = Create(Kind::Group, JORV_INTERFACE, Stage());
  all.SetZ(1000);
  Create(Kind::Group, originhub, all);
  Create(Kind::Group, InterfaceWidget_Top_Name, all).SetInput(false);  // a quick player presses what they fly across
}

void WidgetsSetVisible(bool visible) { Object(originhub).SetVisible(visible); }

void InterfaceSetInput(bool on) { Object(originhub).SetInput(on); }

}  // namespace interface
