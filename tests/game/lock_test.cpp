#include "game/shared/interface/int_lock/int_lock.h"
#include "tests/game/interface_test.h"

using namespace engine;

class LockTest : public InterfaceTest {
 protected:
  void SetUp() override {
    InterfaceTest::SetUp();
    interface::WidgetAdd(interface::InterfaceWidget_Lock);
    button_ = Create(Kind::Group, "obj_button", level_);
    button_.SetHitArea({0, 0, 1024, 768});
  }
  bool Blocked() const { return ObjectAt({512, 384}) != button_; }

  Object button_;
};

TEST_F(LockTest, TimedLocksLastUntilTheLatestEnd) {
  struct Case {
    double first, second;  // the second lock is asked for after 0.2 s
    double end;
  };
  for (const auto& [first, second, end] : {Case{1, 0.5, 1}, Case{0.5, 1, 1.2}, Case{0.1, 0.3, 0.5}}) {
    SCOPED_TRACE(testing::Message() << first << ", " << second);
    interface::Lock(first);
    Run(0.2);
    interface::Lock(second);
    Run(end - 0.2 - 0.03);
    EXPECT_TRUE(Blocked());
    Run(0.06);
    EXPECT_FALSE(Blocked());
  }
}

TEST_F(LockTest, LocksDontKnowOfOneAnother) {
  interface::LockShow();
  interface::CustomLockShow("subroom");
  interface::CustomLockShow("subroom");
  interface::CustomLockShow("story");
  interface::Lock(0.1);
  Run(0.2);
  interface::LockHide();
  EXPECT_TRUE(Blocked());
  interface::CustomLockHide("subroom");
  EXPECT_TRUE(Blocked());
  EXPECT_TRUE(interface::IsLocked());
  interface::CustomLockHide("story");
  EXPECT_FALSE(Blocked());
  EXPECT_FALSE(interface::IsLocked());
}
