/*
 * Checks the stack of windows that lie over the game. WindowShow and WindowHide take a window's
 * name, and the changes are animated, so the tests let time run before they look, or cut in half
 * way on purpose. What counts is which object a press would reach: the top window in the middle,
 * the shade beside it, and nothing once all are closed.
 */
#include "game/shared/interface/int_window/int_window.h"
#include "tests/game/interface_test.h"

using namespace engine;

class WindowTest : public InterfaceTest {
 protected:
  void SetUp() override {
    InterfaceTest::SetUp();
    interface::WidgetAdd(interface::InterfaceWidget_Window);
    // The area reaches 100 to each side of the window's own origin. A window in the middle of the
    // field thus covers the centre but not the point {10, 10}, where the shade has to answer.
    for (const char* name : {"wnd_a", "wnd_b", "wnd_c"}) Create(Kind::Group, name).SetHitArea({-100, -100, 200, 200});
  }
  // What a press in the middle of the field and one at its edge would reach.
  static std::string Centre() { return ObjectAt(FIELD.Centre()).Name(); }
  static std::string Beside() { return ObjectAt({10, 10}).Name(); }
};

TEST_F(WindowTest, OnlyTheTopWindowTakesInput) {
  const std::string backdrop = "spr_int_window_blackback";
  struct Step {
    const char* what;
    std::string top;
  };
  // Each step works on the stack the last one left. Showing wnd_a again while it lies under wnd_b
  // does not bring it up. Taking wnd_b from under wnd_c leaves the top as it was, and a second
  // time does nothing. So wnd_a is next when wnd_c goes.
  for (const auto& [what, top] :
       {Step{"+wnd_a", "wnd_a"}, Step{"+wnd_b", "wnd_b"}, Step{"+wnd_a", "wnd_b"}, Step{"+wnd_c", "wnd_c"},
        Step{"-wnd_b", "wnd_c"}, Step{"-wnd_b", "wnd_c"}, Step{"-wnd_c", "wnd_a"}, Step{"-wnd_a", ""}}) {
    SCOPED_TRACE(what);
    if (*what == '+') {
      // Skips the sign in front, so that the rest is the window's name.
      interface::WindowShow({.name = what + 1});
    } else {
      interface::WindowHide(what + 1);
    }
    Run(0.1);
    // A look into the middle of the change: wnd_a must not take presses for a moment while another
    // window comes or goes above it.
    EXPECT_TRUE(Centre() != "wnd_a" || top == "wnd_a");
    Run(0.4);
    EXPECT_EQ(Centre(), top);
    EXPECT_EQ(Beside(), top.empty() ? "" : backdrop);
  }
  EXPECT_FALSE(Object("wnd_a").InScene());
}

TEST_F(WindowTest, AWindowOpenedWhileItFliesOutStays) {
  interface::WindowShow({.name = "wnd_a"});
  Run(0.5);
  interface::WindowHide("wnd_a");
  Run(0.1);
  // The window is still flying out. Its end must not close the window that has just been shown
  // again, and window and shade have to return to their full alpha from wherever they were.
  interface::WindowShow({.name = "wnd_a"});
  Run(0.5);
  EXPECT_EQ(Centre(), "wnd_a");
  EXPECT_EQ(Object("wnd_a").Alpha(), 1);
  EXPECT_NEAR(Object("spr_int_window_blackback").Alpha(), 0.6, 1e-6);
}

TEST_F(WindowTest, AWindowThatLeavesTheShadeAndGoesTakesNoPress) {
  interface::WindowShow({.name = "wnd_a"});
  interface::WindowShow({.name = "wnd_b"});
  Run(0.5);
  interface::WindowHide("wnd_b");
  Run(0.2);
  // At this time wnd_b is still leaving and wnd_a is about to be the top window again. Getting its
  // input back must not outlast its own closing.
  interface::WindowHide("wnd_a");
  Run(0.2);
  EXPECT_FALSE(Object("wnd_a").Input());
}

TEST_F(WindowTest, ShowingAgainFillsTheWindowAfresh) {
  int filled = 0;
  interface::WindowShow({.name = "wnd_a", .open = [&] { ++filled; }});
  // The window is already open, yet its open callback runs again, and it runs within the call.
  // Showing twice does not count twice: a single WindowHide closes it.
  interface::WindowShow({.name = "wnd_a", .open = [&] { ++filled; }});
  EXPECT_EQ(filled, 2);
  interface::WindowHide("wnd_a");
  Run(0.5);
  EXPECT_EQ(Centre(), "");
}

TEST_F(WindowTest, TheBackKeyClosesTheTopWindowItsOwnWay) {
  int closed = 0;
  interface::WindowShow({.name = "wnd_a"});
  // A window with its own close callback has to hide itself in it, as the back key then leaves the
  // closing to the callback.
  interface::WindowShow({.name = "wnd_b", .close = [&] {
                           ++closed;
                           interface::WindowHide("wnd_b");
                         }});
  // Each call does more than ask: it closes the top window and tells whether there was one. The
  // first goes through the callback of wnd_b, the second closes wnd_a, and the third finds
  // nothing.
  EXPECT_TRUE(interface::GetIntShown());
  EXPECT_EQ(closed, 1);
  EXPECT_TRUE(interface::GetIntShown());
  EXPECT_FALSE(interface::GetIntShown());
}
