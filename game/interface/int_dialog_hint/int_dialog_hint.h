// Shows the room in which the next thing can be done, and brings the player there at a press.
#pragma once

#include <string>

#include "game/shared/interface/widget.h"

namespace interface {

class IntDialogHint : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Dialog_Hint;
  void Init() override;
  void Show(const std::string& room);
  void Hide();
  bool IsShown() const { return !room_.empty(); }
  bool Back() override;

 private:
  void Travel();

  std::string room_;  // "" while it is closed
};

}  // namespace interface
