/*
 * Moves the center of a large room between its middle and its ends, and shows arrows for the ways
 * that are open. Open adjusts the center to the field's width, and Offer then works out from the
 * center's position which arrows belong on the screen. Scroll takes the input from all arrows,
 * moves the center and lets Offer decide anew on arrival. No separate record of the view is kept:
 * the position alone tells whether the middle or an end is shown.
 */
#include "game/interface/int_slider/int_slider.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/cursor.h"
#include "engine/settings.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"

namespace interface {

using namespace engine;

namespace {

constexpr double SCROLL = 2;

// An arrow, and the way that the room's center goes to show what lies there.
struct Side {
  std::string name;
  // To show what lies at the left the room moves right, so "left" has 1, 0.
  Vec way;
  bool shown = false;

  Object Area() const { return "obj_int_slider_clk_" + name; }
  Object Part(const char* kind, const char* suffix = "") const { return kind + ("_focus_arrow_" + name) + suffix; }
  // How far a point lies along this way. With the center at x -300, "right" gives 300, as that end
  // is in view, and "left" gives -300, as it leads back.
  double Along(Vec at) const { return at.x * way.x + at.y * way.y; }
};

void Play(const std::string& sound) { common::PlayAudio(common::sfx, "aud_display_" + sound); }

class IntSlider : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Slider;

  void Init() override {
    for (Side& side : sides_) {
      const Vec out = side.way * -4;
      side.Part("spr").AnimateLoop(Prop::Position, {{0, Linear, 0, 0}, {1, Linear, out.x, out.y}, {2, Linear, 0, 0}});
      side.Area().OnPress([&side, this] { Scroll(side); });
      side.Area().OnEnter([&side, this] {
        engine::ShowCursor(common::CURSOR_HAND);
        HoverFade(side.Part("fx"), true);
        // A pointer that hasn't moved since the arrows were offered doesn't scroll, or the view
        // would run back and forth under a resting hand. A press still does.
        if (Pointer() != rested_) Scroll(side);
      });
      side.Area().OnLeave([&side, this] {
        rested_ = {};
        engine::ShowCursor(common::CURSOR_DEFAULT);
        HoverFade(side.Part("fx"), false);
      });
    }
  }

  void Open(const Panorama& room) {
    room_ = room;
    WideScreenUpdate();
    Offer();
  }
  void Close() { Open({}); }

  // The center stands as far out as the field's new width asks.
  void WideScreenUpdate() override {
    const double x = room_.center.Position().x;
    // copysign keeps the end that is in view: with a way of 300 and 50 hidden, a center at -280
    // goes to -350. One at 0 stays in the middle.
    if (x != 0) room_.center.SetX(std::copysign(room_.way + Hidden(), x));
  }

  Object ArrowTo(const Object& thing) const {
    if (!thing.Within(room_.center)) return {};
    const Rect field = ShownField();
    const Vec off = thing.FieldMiddle() - field.Centre(), half{field.w / 2, field.h / 2};
    // A thing is out of view on a side when it lies more than half a field against that side's
    // way. In a field 1000 wide, a thing 700 to the right of the middle gives 700 for "right",
    // which is more than 500.
    const auto side = std::ranges::find_if(
        sides_, [&](const Side& each) { return each.shown && -each.Along(off) > std::abs(each.Along(half)); });
    return side == sides_.end() ? Object() : side->Area();
  }

 private:
  // What a narrow field doesn't show of the wide one, at each side.
  static double Hidden() { return ShownField().x - WIDE_FIELD.x; }

  std::string InView() const {
    const Vec at = room_.center.Position();
    const auto side = std::ranges::find_if(sides_, [&](const Side& each) { return each.Along(at) > 0; });
    return side == sides_.end() ? "mid" : side->name;
  }

  // From the middle to an end, and from an end back to the middle.
  void Scroll(const Side& side) {
    const Vec from = room_.center.Position();
    room_.moves(side.name, InView());
    const double at = side.Along(from), out = room_.way + (side.way.x != 0 ? Hidden() : 0);
    // From the middle, "right" with a way of 300 and nothing hidden leads to -300. There "left"
    // measures -300, so it goes back by exactly 300, to 0.
    const Vec to = from + side.way * (at < 0 ? -at : out);
    Lock(SCROLL);
    Play("move");
    // No second scroll may start from a position halfway; Offer gives the input back.
    for (const Side& each : sides_) each.Area().SetInput(false);
    room_.center.MoveTo(to, SCROLL, Linear, [this] { Offer(); });
  }

  void Offer() {
    rested_ = Pointer();  // an arrow that comes under the pointer isn't pointed at yet
    const Vec at = room_.center.Position();
    bool come = false, go = false;
    for (Side& side : sides_) {
      const double along = side.Along(at);
      // The arrow back is on even if the room doesn't list its side. The others need a center at 0
      // on their axis and a place in the list.
      const bool on = along < 0 || (along == 0 && std::ranges::count(room_.sides, side.name));
      side.Area().SetInput(on);
      // The input is set before this check, because Scroll has also taken it from arrows that
      // stay.
      if (std::exchange(side.shown, on) == on) continue;
      (on ? come : go) = true;
      Slide(side, on);
    }
    if (come) Play("show_arrow");
    if (go) Play("hide_arrow");
  }

  static void Slide(const Side& side, bool on) {
    const Object still = side.Part("spr"), moves = side.Part("vid", on ? "_on" : "_off");
    still.SetAlpha(0);
    // The opposite film may still be running if the arrow changes its mind quickly.
    side.Part("vid", on ? "_off" : "_on").Stop().SetAlpha(0);
    side.Area().SetAlpha(1);
    moves.SetAlpha(1).Play("DoAnim", [=] {
      moves.SetAlpha(0);
      still.SetAlpha(on ? 1 : 0);
    });
  }

  Panorama room_;
  std::vector<Side> sides_{{"left", {1, 0}}, {"right", {-1, 0}}, {"up", {0, 1}}, {"down", {0, -1}}};
  Vec rested_;
};
REGISTER_WIDGET(IntSlider);

}  // namespace

void InitSlider(const Panorama& room) { Bring(&IntSlider::Open, room); }
void CloseSlider() { Tell(&IntSlider::Close); }
Object SliderArrowTo(const Object& thing) {
  const auto* slider = Loaded<IntSlider>();
  return slider ? slider->ArrowTo(thing) : Object();
}

}  // namespace interface
