// The panel in which an item is seen large. It only shows: what opening and closing mean for the game is in
// mod_common_impl/closeup.h, which everybody else calls.
#pragma once

#include <string>

#include "game/shared/interface/widget.h"

namespace interface {

class IntDeployInv : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Deploy_Inv;
  void Init() override;
  void WideScreenUpdate() override;
  bool Back() override;

  // A close-up is an object "deploy_inv_<item>". Nothing happens while another one is seen.
  void Show(const std::string& closeUp, const engine::Callback& opened);
  void Hide();
  // The close-up that stands open: "" while it comes and as soon as it goes.
  std::string Current() const { return open_ ? shown_.Name() : ""; }

 private:
  engine::Object shown_, home_;
  bool open_ = false;
};

}  // namespace interface
