/*
 * Hangs a clone of one template in a subroom, fits its frame to what is drawn there and places the
 * closing button. The handlers are bound once, on the template, and a press on a clone's button
 * leaves the subroom. The subroom's name is the suffix of every cloned part, and by it the later
 * lookups find them.
 */
#include "game/shared/interface/int_frame_subroom/int_frame_subroom.h"

#include <string>

#include "game/shared/interface/frame.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/rooms.h"

namespace interface {

using namespace engine;

namespace {

class IntFrameSubroom : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_FrameSubroom;

  // Copies of the frame keep these handlers.
  void Init() override {
    const Object button("obj_int_frame_subroom_button");
    button.OnPress(common::LeaveSubRoom);
    Hover(button);
  }
};
REGISTER_WIDGET(IntFrameSubroom);

constexpr FrameRules FRAME{.w = {.border = 140}, .h = {.border = 82}};
constexpr Vec BUTTON_WITHOUT_FRAME{154, -158};

}  // namespace

void ShowFrameSubroom(std::string_view subroom, SubroomFrame frame, std::optional<Vec> closeButton) {
  // The old copy goes before the room is measured and the new one is named, so it neither adds to
  // the size nor shares a name.
  HideFrameSubroom(subroom);
  const Object room(subroom);
  const Rect content = room.Drawn();
  const std::string suffix = "_" + std::string(subroom), name = "int_frame_subroom" + suffix;
  const Object copy = Object("int_frame_subroom").Clone(suffix, room);
  copy.SetVisible(true).SetInput(true).SetPosition({}).SetZ(frame == SubroomFrame::Under ? -5 : 100);

  const bool framed = frame != SubroomFrame::None;
  Object("grd_" + name).SetVisible(framed);
  Vec corner = BUTTON_WITHOUT_FRAME;
  if (framed) {
    const Vec size = FrameGridSet(name, GetParamsForGrid(FRAME, {content.w, content.h}));
    room.SetHitArea({-size.x / 2, -size.y / 2, size.x, size.y});  // a press on the frame isn't one beside the subroom
    // Content of 800 by 600 asks for a frame of 940 by 682, yet the button goes to 400, -300: the
    // corner of the content, not of the frame. Both are laid out about the room's own origin.
    corner = {content.w / 2, -content.h / 2};
  }
  Object("pnt_int_frame_subroom_rgt_top" + suffix).SetPosition(closeButton.value_or(corner));
}

void HideFrameSubroom(std::string_view subroom) { Object("int_frame_subroom_" + std::string(subroom)).Delete(); }

}  // namespace interface
