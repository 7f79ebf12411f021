#include "game/interface/int_button_mini_ho/int_button_mini_ho.h"

#include "game/interface/common/task_list.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/names.h"

namespace interface {

using namespace engine;

namespace {

// It hangs in the frame of close-ups and is copied with it; the copy goes when the close-up does.
struct IntButtonMiniHo : Widget {
  static constexpr WidgetId ID = InterfaceWidget_MiniHO;
};
REGISTER_WIDGET(IntButtonMiniHo);

}  // namespace

void ButtonMiniHoShow(std::string_view closeUp, const std::vector<PanelTask>& tasks) {
  const std::string frame = "_" + std::string(closeUp), name = common::GetObjectName(closeUp);
  TaskListOpen({.widget = "int_button_mini_ho"}, "mini_ho_" + name, tasks);
  const Object picture("obj_" + name + "_mini_ho_taskpanel");
  picture.Clone("_shown", "obj_int_button_mini_ho_taskpanel" + frame).SetVisible(true);
  const Panel sheet{.body = "int_button_mini_ho" + frame};
  Lock(sheet.seconds);
  sheet.Show();
}

}  // namespace interface
