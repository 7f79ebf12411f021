/*
 * Checks how frames get their size from their text and where popups stand. The pure rules are
 * tried first, then a grid with its corner point, then the popup widget over time. Sizes are read
 * from the grid's hit area, which is relative to its panel, so an edge on the screen is the
 * panel's position plus that area.
 */
#include "game/shared/interface/frame.h"

#include "game/interface/int_popup/int_popup.h"
#include "tests/game/interface_test.h"

using namespace engine;
using interface::FrameRules;

TEST(FrameTest, FollowsTheTextWithinItsRules) {
  struct Case {
    FrameRules rules;
    Vec text, size;
  };
  // The width is 400 whatever the text, and the height is the text's plus 120: a text of 350 by 40
  // gives 400 by 160, one without height gives 400 by 120.
  const FrameRules talk{.w = {.fixed = 400}, .h = {.border = 120, .min = 120}};
  // Where the least is above the most, the most wins: a width of 10 ends at 200, not 300. The
  // height of 45 and its border of 10 make 55, cut to 50.
  const FrameRules contrary{.w = {.min = 300, .max = 200}, .h = {.border = 10, .max = 50}};
  for (const auto& [rules, text, size] : {Case{{}, {350, 40}, {350, 40}}, Case{talk, {350, 40}, {400, 160}},
                                          Case{talk, {600, 0}, {400, 120}}, Case{contrary, {10, 45}, {200, 50}}}) {
    EXPECT_EQ(GetParamsForGrid(rules, text), size) << text.x << ", " << text.y;
  }
}

class FrameGridTest : public InterfaceTest {};

TEST_F(FrameGridTest, IsNeverSmallerThanItsPicture) {
  Object grid = Create(Kind::Grid, "grd_box"), corner = Create(Kind::Group, "pnt_box_rgt_bot");
  grid.SetData("corner-x", "247");
  grid.SetData("corner-y", "131");
  // The smallest size is twice the corner, 2 * 247 by 2 * 131, so 300 by 200 grows to 494 by 262.
  // The grid lies around its middle, which puts the corner point at half the size.
  EXPECT_EQ(interface::FrameGridSet("box", {300, 200}), (Vec{494, 262}));
  EXPECT_EQ(grid.HitArea(), (Rect{-247, -131, 494, 262}));
  EXPECT_EQ(corner.Position(), (Vec{247, 131}));
  interface::FrameGridSet("box", {600, 400});
  EXPECT_EQ(grid.HitArea(), (Rect{-300, -200, 600, 400}));
}

TEST_F(FrameGridTest, PopupsStayInTheFieldAndOffThePointer) {
  interface::WidgetAdd(interface::InterfaceWidget_Popup);
  const Object panel("obj_int_popup_impl"), grid("grd_int_popup");
  struct Case {
    const char* text;
    Vec pointer;
    double left, bottom;  // 0: not told
  };
  // Over a pointer at 400 the popup ends at 380, 20 above it. At x -160 its left edge is held at
  // -151. With the pointer at 10, near the top, it stands to the right instead, its edge 52 away
  // at -98.
  for (const auto& [text, pointer, left, bottom] :
       {Case{"a name that is long", {512, 400}, 0, 380}, Case{"a name that is long", {-160, 400}, -151, 380},
        Case{"a name that is long", {-150, 10}, -98, 0}, Case{"pop_square", {512, 500}, 0, 480}}) {
    SCOPED_TRACE(testing::Message() << text << " at " << pointer.x << ", " << pointer.y);
    PointerMove(pointer);
    interface::PopupShow(text);
    Run(0.3);
    // The name comes with a delay: not yet after 0.3 seconds, but by 0.6.
    EXPECT_FALSE(panel.Visible());
    Run(0.3);
    EXPECT_TRUE(panel.Visible());
    const Rect area = grid.HitArea();
    if (left != 0) {
      EXPECT_NEAR(panel.Position().x + area.x, left, 1);
    }
    if (bottom != 0) {
      EXPECT_NEAR(panel.Position().y + area.y + area.h, bottom, 1);
    }
    interface::PopupHide();
    Run(0.3);
    EXPECT_FALSE(panel.Visible());
  }
}

// It names a place for a while, for no finger ever leaves it.
TEST_F(FrameGridTest, TheTimeOfOneNameIsNotTheEndOfTheNext) {
  Launch("android");
  interface::Init();
  interface::WidgetAdd(interface::InterfaceWidget_Popup);
  const Object panel("obj_int_popup_impl"), grid("grd_int_popup");
  interface::PopupShow("pop_square");
  Run(2.2);
  EXPECT_NEAR(panel.Position().y + grid.HitArea().h / 2, 605, 1);
  interface::PopupShow("pop_bus");
  // The first name has been timed for 2.8 seconds now, longer than a name lasts, as the end of
  // this test shows. If its time still counted, it would take the second name away here.
  Run(0.6);
  EXPECT_EQ(Object("txt_int_popup").Text(), "pop_bus");
  EXPECT_TRUE(panel.Visible());
  Run(2);
  EXPECT_FALSE(panel.Visible());
}
