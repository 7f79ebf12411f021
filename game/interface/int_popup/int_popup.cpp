/*
 * Shows a framed name a moment after it is asked for. PopupShow sets the flag for a finger's name
 * and starts a timer; when that fires, Open writes the text, fits the frame to it and lets the
 * panel grow while it moves to the spot from Place. PopupHide stops the timer and closes the
 * panel, but returns at once while the flag is set; then the hide timer started by Open does the
 * closing.
 */
#include "game/interface/int_popup/int_popup.h"

#include <algorithm>
#include <string>

#include "engine/bus.h"
#include "engine/module.h"
#include "engine/settings.h"
#include "game/shared/interface/frame.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace interface {

using namespace engine;

namespace {

// A finger covers what it points at, and is lifted before a name can be read. So the name stays, and goes by itself.
PerLevel<bool> forFinger;

class IntPopup : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Popup;
  void Init() override {
    // The flag is cleared first, since PopupHide does nothing while it is set.
    Subscribe<common::PlaceLeft>([](const auto&) {
      *forFinger = false;
      PopupHide();
    });
  }
};
REGISTER_WIDGET(IntPopup);

constexpr FrameRules FRAME{.w = {.border = 28}, .h = {.border = 1}};
constexpr double DELAY = 0.35, SECONDS = 0.2;
constexpr double EDGE = 20;               // stays free beside the popup
constexpr double POINTER_WIDTH = 32;      // isn't covered by a popup to its right
constexpr Vec ABOVE_INVENTORY{512, 625};  // and above a remark

// Above the pointer and inside the field; below and beside it where there is no room above.
Vec Place(Vec pointer, Vec size, double gap) {
  const Rect field = ShownField();
  const double left = field.x, right = field.x + field.w, reach = size.x / 2 + EDGE;
  // With a size of 200 by 50, a gap of 20 and the pointer at 100, 60, only 40 is left above, so
  // the popup goes below, to y 60 + 25 + 20 = 105. If the field begins at 0, x 100 also counts as
  // the corner, and the popup stands to the right, at 100 + 120 + 32 = 252.
  if (pointer.y - gap < size.y) {
    const bool corner = pointer.x < left + size.x;
    return {corner ? pointer.x + reach + POINTER_WIDTH : pointer.x - reach, pointer.y + size.y / 2 + gap};
  }
  // The inner max keeps the upper bound from falling below the lower one when the popup is too
  // wide for the field; std::clamp needs that, and the left edge wins.
  return {std::clamp(pointer.x, left + reach, std::max(left + reach, right - reach)), pointer.y - size.y / 2 - gap};
}

bool IsForFinger(std::string_view text) {
  const bool names = text.find("pop_") != std::string::npos || text.find("inv_") != std::string::npos;
  return names && !port::IsPC();
}

void Close() {
  const Object panel("obj_int_popup_impl");
  if (!panel.Visible()) return;
  panel.AnimateTo(Prop::Scale, 0, SECONDS, SlowEnd);
  panel.AnimateTo(Prop::Alpha, 0, SECONDS, SlowEnd, [panel] { panel.SetActive(false).SetVisible(false); });
}

void Open(const std::string& text, const std::vector<std::string>& params, double gap) {
  const Object panel("obj_int_popup_impl");
  const Rect drawn = Object("txt_int_popup").SetText(text, params).Drawn();
  const Vec size = FrameGridSet("int_popup", GetParamsForGrid(FRAME, {drawn.w, drawn.h}));

  const Vec from = *forFinger ? ABOVE_INVENTORY : Pointer(), to = Place(from, size, gap);
  panel.SetActive(true).SetVisible(true);
  panel.SetPosition(from).MoveTo(to, SECONDS, SlowStart);
  panel.SetScale(0).AnimateTo(Prop::Scale, 1, SECONDS, SlowStart);
  panel.SetAlpha(0).AnimateTo(Prop::Alpha, 1, SECONDS, SlowStart);

  const Object hide("tmr_int_popup_hide");
  // A popup for the pointer stops this timer, or one left over from a finger's name would close
  // it.
  const bool searching = room::GetCurrent().starts_with("ho_");
  *forFinger ? hide.StartTimer(searching ? 0.5 : 2, Close) : hide.StopTimer();
}

}  // namespace

void PopupShow(std::string_view text, std::vector<std::string> params, double gap) {
  const RunAs level(nullptr);
  *forFinger = IsForFinger(text);
  // The text is copied into a string, as the view may point to nothing by the time the timer
  // fires.
  Object("tmr_int_popup_show").StartTimer(DELAY, [text = std::string(text), params = std::move(params), gap] {
    Open(text, params, gap);
  });
}

void PopupHide() {
  if (*forFinger) return;
  const RunAs level(nullptr);
  Object("tmr_int_popup_show").StopTimer();
  Close();
}

}  // namespace interface
