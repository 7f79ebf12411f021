// The thermometer: five lines tell how warm the player is, and at the lowest one everything is frosted. The rules of
// the cold (mod_common_impl/cold.h) change the save and then call these.
#pragma once

#include "game/shared/interface/widget.h"

namespace interface {

class IntMask : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Mask;
  void Init() override;

  void MaskUpdate();  // as the save says, without a show
  void AnimMinus();   // colder
  void AnimPlus();    // warm again
  void Shake();
};

}  // namespace interface
