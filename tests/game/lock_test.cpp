/*
 * Checks what keeps the player's presses from the scene. A button as large as the field lies in
 * the level, and a lock is seen by something else being found at the field's centre. Timed locks
 * end by the clock; full locks last as long as the object that LockShow returns is held.
 */
#include "game/shared/interface/int_lock/int_lock.h"
#include "tests/game/interface_test.h"

using namespace engine;

class LockTest : public InterfaceTest {
 protected:
  void SetUp() override {
    InterfaceTest::SetUp();
    interface::WidgetAdd(interface::InterfaceWidget_Lock);
    button_ = Create(Kind::Group, "obj_button", level_);
    button_.SetHitArea(FIELD);
  }
  bool Blocked() const { return ObjectAt(FIELD.Centre()) != button_; }

  Object button_;
};

TEST_F(LockTest, TimedLocksLastUntilTheLatestEnd) {
  struct Case {
    double first, second;  // the second lock is asked for after 0.2 s
    double end;
  };
  // The end counts from the first lock: the later of `first` and 0.2 + `second`. For 1 and 0.5
  // that is 1, not 0.7; for 0.1 and 0.3 the first is already over and the second ends at 0.5.
  for (const auto& [first, second, end] : {Case{1, 0.5, 1}, Case{0.5, 1, 1.2}, Case{0.1, 0.3, 0.5}}) {
    SCOPED_TRACE(testing::Message() << first << ", " << second);
    interface::Lock(first);
    Run(0.2);
    interface::Lock(second);
    // Looks 0.03 seconds before the end and again 0.03 after it.
    Run(end - 0.2 - 0.03);
    EXPECT_TRUE(Blocked());
    Run(0.06);
    EXPECT_FALSE(Blocked());
  }
}

TEST_F(LockTest, FullLocksLastAsLongAsWhatTheyWaitFor) {
  const std::pair<const char*, void (*)(Object)> ends[] = {
      {"it ends", [](Object) { Run(1); }},
      {"it is stopped", [](Object thing) { thing.StopAnimation(Prop::Alpha); }},
      {"it is replaced",
       [](Object thing) {
         thing.Animate(Prop::Alpha, {{0, 0, 1}});
       }},
      {"its thing goes", [](Object thing) { thing.Delete(); }},
  };
  for (const auto& [name, end] : ends) {
    SCOPED_TRACE(name);
    const Object door = Create(Kind::Group, "door", level_), window = Create(Kind::Group, "window", level_);
    for (const Object& thing : {door, window}) {
      // The callback does nothing but hold the lock. However the animation goes, its callback goes
      // with it and releases the lock, so nobody has to unlock.
      thing.Animate(Prop::Alpha, {{0, 0, 0}, {1, 0, 1}}, [lock = interface::LockShow()] {});
    }
    end(door);
    // Compared with the window's animation, not with true: "it ends" runs the clock for a second,
    // which ends both animations at once.
    EXPECT_EQ(Blocked(), bool(window.Animating(Prop::Alpha)));
    EXPECT_EQ(interface::IsLocked(), Blocked());
    end(window);
    EXPECT_FALSE(Blocked());
  }
}
