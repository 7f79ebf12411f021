// What is seen when something is done: it always comes to its end, and the lock with it.
#include "game/levels/common/frames/actions.h"

#include "game/shared/interface/int_lock/int_lock.h"
#include "tests/game/interface_test.h"

using common_impl::Move;
using engine::Object;
using engine::Prop;

class ActionsTest : public InterfaceTest {
 protected:
  void SetUp() override {
    // The base comes first, since level_ is used below.
    InterfaceTest::SetUp();
    interface::WidgetAdd(interface::InterfaceWidget_Lock);
    engine::Create(engine::Kind::Group, "cmn_timers", level_);
  }
  Object Thing() {
    const Object room = engine::Create(engine::Kind::Group, "room", level_);
    // Actions look the thing up by this name, so tests don't have to hand over the object.
    return engine::Create(engine::Kind::Group, "thing", room);
  }
};

TEST_F(ActionsTest, TakeTheirTimeWhateverBecomesOfTheThing) {
  const std::pair<const char*, void (*)(Object)> cases[] = {
      {"it moves on", [](Object) {}},
      {"it is deleted", [](Object thing) { thing.Delete(); }},
      {"it takes up another movement",
       [](Object thing) {
         thing.Animate(Prop::X, {{0, 0, 5}, {9, 0, 5}});
       }},
      {"it is stopped", [](Object thing) { thing.StopAnimation(Prop::X); }},
      {"its place is covered", [](Object thing) { thing.Parent().SetActive(false); }},
      {"its place is left", [](Object thing) { thing.Parent().Detach(); }},
  };
  for (const auto& [name, change] : cases) {
    SCOPED_TRACE(name);
    const Object thing = Thing();
    int ends = 0;
    // Keys hold the time first and the value last: X goes from 0 to 10 in one second. The change
    // comes at .5 s, at .9 s the lock must still hold, and at 1.1 s it must be gone with the end
    // told exactly once, whatever happened to the thing.
    common_impl::Run(Move("thing", Prop::X, {{0, 0, 0}, {1, 0, 10}}), [&] { ++ends; });
    Run(.5);
    change(thing);
    Run(.4);
    EXPECT_TRUE(interface::IsLocked());
    EXPECT_EQ(ends, 0);
    Run(.2);
    EXPECT_FALSE(interface::IsLocked());
    EXPECT_EQ(ends, 1);
  }
}

TEST_F(ActionsTest, StandStillWithTheLevel) {
  const Object thing = Thing();
  bool ended = false;
  common_impl::Run(Move("thing", Prop::X, {{0, 0, 0}, {1, 0, 10}}), [&] { ended = true; });
  Run(.5);
  level_.SetActive(false);
  Run(2);
  EXPECT_FALSE(ended);
  // Half of the way was done when the level stopped, and the 2 seconds after that don't count.
  EXPECT_NEAR(thing.Position().x, 5, .2);
}

TEST_F(ActionsTest, EachHoldsALockOfItsOwn) {
  common_impl::Run(common_impl::Wait(1));
  common_impl::Run(common_impl::Wait(.5));
  // At .7 s the shorter wait is over, and its end must not open the lock that the longer one holds
  // until 1 s.
  Run(.7);
  EXPECT_TRUE(interface::IsLocked());
  Run(.4);
  EXPECT_FALSE(interface::IsLocked());
}

TEST_F(ActionsTest, AJokeLocksNothingAndIsSeenToItsEnd) {
  int told = 0;
  const common_impl::Action joke =
      common_impl::InTurn({common_impl::Do([&] { ++told; }), Move(Thing().Name(), Prop::X, {{0, 0, 0}, {1, 0, 9}})});
  common_impl::Aside("joke", joke);
  Run(.5);
  // The first joke still runs until 1 s, so the same one is not begun again and told stays 1.
  common_impl::Aside("joke", joke);
  EXPECT_FALSE(interface::IsLocked());
  EXPECT_EQ(told, 1);
  bool begun = false;
  common_impl::Run(common_impl::Do([&] { begun = true; }));  // may change the same thing
  // The lock closes at once, but the action waits for the joke to end, since both may move the
  // same thing. At .5 + .6 = 1.1 s it has run and the lock is open.
  EXPECT_TRUE(interface::IsLocked());
  EXPECT_FALSE(begun);
  Run(.6);
  EXPECT_TRUE(begun);
  EXPECT_FALSE(interface::IsLocked());
  // With the earlier one over, the same joke may be told again.
  common_impl::Aside("joke", joke);
  EXPECT_EQ(told, 2);
}

TEST_F(ActionsTest, QuickPressesPushNothingOutOfShape) {
  const Object thing = Thing();
  for (int press = 0; press < 12; ++press) {
    // Presses follow each other every .15 s, so a nudge can begin while the thing is out of place.
    // If it took that place for its rest, the thing would drift and not end at exactly 0.
    common_impl::Nudge("thing", 10, .6, Prop::X)({});
    Run(.15);
  }
  Run(1);
  EXPECT_EQ(thing.Position().x, 0);
}
