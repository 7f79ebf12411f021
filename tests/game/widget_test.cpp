/*
 * Checks how widgets behave with the window around them: where they stand in a wide and a narrow
 * field, what a pause of the application does to them, and how a highlight fades. A small widget
 * made for the test carries the data that the placing works from. Size changes and pauses come in
 * through the engine, as settings or messages, and the tests then let some time run and look at
 * the objects.
 */
#include "engine/bus.h"
#include "engine/platform.h"
#include "engine/settings.h"
#include "game/shared/interface/motion.h"
#include "tests/game/interface_test.h"

using namespace engine;

namespace {

class SidedWidget : public interface::Widget {
 public:
  static constexpr interface::WidgetId ID { "assets/interface/int_sided" };
  SidedWidget() {
    const Object root = Create(Kind::Group, "int_sided");
    for (const auto& [side, x] : {std::pair{"left", -100}, {"right", 1100}}) {
      Object object = Create(Kind::Group, std::string("obj_") + side, root);
      object.SetX(x);
      // Marks the object as belonging to one edge, so that it moves along when the field gets
      // narrower.
      object.SetData("side", side);
    }
    // The data holds place and scale for the narrow field: x 29, y 685 and scale .6. The position
    // set here is the one for the wide field.
    Create(Kind::Group, "obj_small", root).SetPosition({-118, 704}).SetData("narrow", "29 685 .6");
  }
};
REGISTER_WIDGET(SidedWidget);

using WidgetTest = InterfaceTest;

TEST_F(WidgetTest, StaysAtTheEdgesOfTheField) {
  interface::WidgetAdd(SidedWidget::ID);
  struct Case {
    bool wide;
    double left, right;
    Vec small;
    double scale;
  };
  const Case wideField{true, -100, 1100, {-118, 704}, 1};
  // The narrow field brings both edges in by 171: -100 becomes 71, and 1100 becomes 929. The wide
  // case comes twice, to show that the way back gives the first places again and that shifts do
  // not add up.
  for (const auto& [wide, left, right, small, scale] : {wideField, Case{false, 71, 929, {29, 685}, .6}, wideField}) {
    SetWideScreen(wide);
    // The new width takes effect with the next tick, not within SetWideScreen.
    Tick(0.01);
    EXPECT_EQ(Object("obj_left").Position().x, left);
    EXPECT_EQ(Object("obj_right").Position().x, right);
    EXPECT_EQ(Object("obj_small").Position(), small);
    EXPECT_EQ(Object("obj_small").ScaleX(), scale);
  }
}

TEST_F(WidgetTest, ThePauseHoldsStillWhatWasMoving) {
  interface::WidgetAdd(interface::InterfaceWidget_Pause);
  interface::WidgetAdd(SidedWidget::ID);
  const Object pause("obj_int_pause_pause"), widget("int_sided");
  // The pause has to remember what stood still before it came. Resuming starts the level again in
  // the first round and must leave it standing in the second, while the widget runs again in both.
  for (const bool playing : {true, false}) {
    level_.SetActive(playing);  // it stands still under the options
    Send(ApplicationPaused{});
    EXPECT_FALSE(level_.Active() || widget.Active() || Object("int_top").Active());
    // Even a press in the corner meets the pause, so nothing below it can be reached.
    EXPECT_EQ(ObjectAt({5, 5}), pause);
    Send(ApplicationResumed{});
    Run(0.6);
    EXPECT_EQ(level_.Active(), playing);
    EXPECT_TRUE(widget.Active());
    EXPECT_FALSE(pause.Visible());
  }
}

TEST_F(WidgetTest, AHighlightGoesBackAsFastAsItCame) {
  const Object button = Create(Kind::Group, "btn_lamp", level_),
               light = Create(Kind::Picture, "spr_lamp_focus", button);
  button.SetHitArea({0, 0, 100, 100});
  light.SetAlpha(0);
  interface::HoverButton(button);
  PointerMove({50, 50});
  // Half of the way, since the full change takes about 0.3 seconds. The bounds are wide because
  // the exact value depends on the ticks.
  Run(0.15);
  const double half = light.Alpha();
  EXPECT_GT(half, 0.2);
  EXPECT_LT(half, 0.95);
  PointerMove({500, 500});
  // Going back may take just as long as the light needed to come this far, plus a small margin: at
  // an alpha of 0.5 that is 0.15 + 0.02 seconds. A fade that took its full time from any alpha
  // would still be visible.
  Run(0.3 * half + 0.02);
  EXPECT_FALSE(light.Visible());
  PointerMove({50, 50});
  Run(0.32);
  EXPECT_EQ(light.Alpha(), 1);
}

}  // namespace
