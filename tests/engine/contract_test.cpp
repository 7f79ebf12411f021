// What every scene and module relies on: how things hang together, move, end and take presses.
#include <gtest/gtest.h>

#include <fstream>
#include <numbers>

#include "engine/bus.h"
#include "engine/engine.h"
#include "engine/module.h"
#include "engine/node.h"
#include "engine/platform.h"
#include "tests/temp_folder.h"

namespace engine {
namespace {

// Drives a real engine without window or sound and checks what its callbacks do and in which
// order. A test builds a few objects, moves time and the pointer by hand, and lets callbacks write
// words into one log. Take then returns the log and empties it, so a comparison covers just what
// happened since the last one. The engine is started before each test and stopped after it, so
// nothing is carried over.
class Contract : public testing::Test {
 protected:
  void SetUp() override {
    // Both files are written before Start, which gets this folder for its assets and its data.
    std::ofstream(folder / "strings.txt") << "";
    std::ofstream(folder / "config.json") << "{}";
    Start({.assets = folder.Path(), .data = folder.Path(), .window = false, .sound = false});
  }
  void TearDown() override { Stop(); }

  // A square of 100 with its corner at the given place.
  static Object Square(std::string_view name, Vec place, Object parent = Stage()) {
    return Create(Kind::Group, name, parent).SetPosition(place).SetHitArea({0, 0, 100, 100});
  }
  static Object Video(std::string_view name, double length, std::vector<SubtitleDef> subtitles = {}) {
    // The video is defined in code, with the one sequence "DoAnim", so it needs no entry in the
    // assets.
    ObjectDef def{.name = std::string(name), .kind = Kind::Video};
    def.sequences["DoAnim"] = {.length = length, .subtitles = std::move(subtitles)};
    const Object video(MakeNode(def));
    video.Attach(Stage());
    return video;
  }
  Callback Log(std::string_view text) {
    // The callback owns a copy of the text, because the view may point to a string that is gone by
    // the time it runs. Each word ends with a space, which the expected strings have too.
    return [this, text = std::string(text)] { log += text + " "; };
  }
  std::string Take() { return std::exchange(log, {}); }
  void Listen(Object object) {
    const std::string& name = object.Name();
    object.OnPress(Log(name + ":press")).OnEnter(Log(name + ":enter")).OnLeave(Log(name + ":leave"));
  }
  static void Click(Vec place) {
    PointerMove(place);
    PointerDown();
    PointerUp();
  }
  // One tick is a tenth of a second unless told otherwise, so Ticks(3) passes .3 seconds.
  static void Ticks(int count, double seconds = .1) {
    while (count-- > 0) Tick(seconds);
  }

  TempFolder folder;
  std::string log;
};

// ---- missing things

TEST_F(Contract, MissingObjectsAreHarmlessAndNeverHoldUpAStory) {
  const Object none("spr_none");
  none.SetAlpha(.5).SetText("x").StartTimer(1).SetFrame(3).OnPress(Log("press")).Stop();
  none.Attach(Stage());
  EXPECT_FALSE(none || none.Clone("_2") || none.Visible() || Overlap(none, none));
  EXPECT_EQ(none.Alpha(), 0);
  EXPECT_EQ(none.Name() + none.Text() + none.Data("target"), "");

  // A story that waits for an end must go on even if the object is missing. The animation is five
  // seconds long, yet on a missing object it ends with the next tick. Nothing is called within
  // Animate or Play itself.
  none.Animate(Prop::Alpha, {{0, 0, 0}, {5, 0, 1}}, Log("animation")).Play("DoAnim", Log("video"));
  // An object that exists but lacks the sequence gets its end in the same way.
  Square("spr_still", {}).Play("DoWhatItCannot", Log("sequence"));
  EXPECT_EQ(Take(), "");
  Ticks(1);
  EXPECT_EQ(Take(), "animation video sequence ");
}

// ---- properties

TEST_F(Contract, WhatIsSwitchedOffTakesNoPressesOrStandsStill) {
  // Each row changes one thing and says who then gets the press, and whether the animation and the
  // timer of the front square still run.
  struct Case {
    const char* name;
    std::function<void(Object)> change;
    const char* pressed;
    bool moves;
  };
  const Case cases[] = {
      {"as it is", [](Object) {}, "front:press ", true},
      {"invisible", [](Object o) { o.SetVisible(false); }, "front:press ", true},
      {"alpha 0", [](Object o) { o.SetAlpha(0); }, "front:press ", true},
      {"inactive", [](Object o) { o.SetActive(false); }, "back:press ", false},
      {"input off", [](Object o) { o.SetInput(false); }, "back:press ", true},
      {"scale 0", [](Object o) { o.SetScale(0); }, "back:press ", true},
      {"parked", [](Object o) { o.Detach(); }, "back:press ", false},
  };
  for (const Case& each : cases) {
    // The change is made once to the square and once to the group around it, and both must have
    // the same effect.
    for (const char* changed : {"front", "group"}) {
      SCOPED_TRACE(std::string(each.name) + ", " + changed);
      // Both squares cover the same place. The front one is made later and lies on top, so a press
      // that it doesn't take falls to the back one.
      const Object back = Square("back", {}), group = Create(Kind::Group, "group", Stage());
      const Object front = Square("front", {}, group);
      back.OnPress(Log("back:press"));
      front.OnPress(Log("front:press")).Animate(Prop::Angle, {{0, 0, 0}, {1, 0, 1}}).StartTimer(1);
      each.change(Object(changed));
      Ticks(1);
      // The angle starts at 0 and the timer at 1, so after one tick any movement shows in both.
      EXPECT_EQ(front.Angle() > 0, each.moves);
      EXPECT_EQ(front.TimerSeconds() < 1, each.moves);
      Click({50, 50});
      EXPECT_EQ(Take(), each.pressed);
      EXPECT_EQ(front.TakesInput(), std::string(each.pressed) == "front:press ");
      back.Delete();
      group.Delete();
      // A parked square has left its group and isn't deleted with it. In the other rows it is
      // already gone, and deleting it again does nothing.
      front.Delete();
    }
  }
}

TEST_F(Contract, PlacesFollowAtOnce) {
  const Object arm = Create(Kind::Group, "arm", Stage()).SetPosition({100, 100});
  const Object hand = Create(Kind::Group, "hand", arm).SetPosition({10, 0});
  // The hand is 10 from the arm, the scale makes that 20, and the quarter turn points it up. As y
  // grows downwards, it stands at 100 - 20 = 80.
  arm.SetAngle(std::numbers::pi / 2).SetScale(2, 1);
  EXPECT_NEAR(hand.FieldPosition().x, 100, 1e-9);
  EXPECT_NEAR(hand.FieldPosition().y, 80, 1e-9);  // counter-clockwise: what pointed right now points up
  // Seen from the hand, scale and turn are undone, and the arm is 10 to the left again.
  EXPECT_NEAR(Object("arm").PositionIn(hand).x, -10, 1e-9);
  // Attaching keeps the position as a number within the parent, not the place on the screen, so
  // the hand lands at 10, 0.
  hand.Attach(Stage());
  EXPECT_EQ(hand.FieldPosition(), (Vec{10, 0}));
}

TEST_F(Contract, LaterOnesLieOnTopAmongEqualZ) {
  const Object first = Square("first", {}), second = Square("second", {}), third = Square("third", {});
  const auto top = [] { return ObjectAt({50, 50}).Name(); };
  EXPECT_EQ(top(), "third");
  first.SetZ(1);
  EXPECT_EQ(top(), "first");
  // With equal z again, the order among the siblings decides as before, and the third is the last
  // of them.
  first.SetZ(0);
  EXPECT_EQ(top(), "third");
  // Attaching something anew makes it the last child, even under the same parent.
  second.Attach(Stage());
  EXPECT_EQ(top(), "second");
  second.SetZ(-1);
  third.Detach();
  EXPECT_EQ(top(), "first");
}

// ---- the tree

TEST_F(Contract, ParkedThingsGoOnWhereTheyStood) {
  const Object room = Create(Kind::Group, "room", Stage()), lamp = Square("lamp", {}, room);
  // The animation takes one second and the timer half a second. After .3 seconds the room is
  // parked, and the two seconds that follow must count for neither: .2 are left on the timer. Back
  // on the stage, two ticks make it ring, and five more end the animation.
  lamp.Animate(Prop::Alpha, {{0, 0, 0}, {1, 0, 1}}, Log("lit")).StartTimer(.5, Log("rang"));
  Ticks(3);
  room.Detach();
  Ticks(20);
  EXPECT_EQ(Object("lamp"), lamp);
  EXPECT_NEAR(lamp.Alpha(), .3, 1e-9);
  EXPECT_NEAR(lamp.TimerSeconds(), .2, 1e-9);
  room.Attach(Stage());
  Ticks(2);
  EXPECT_EQ(Take(), "rang ");
  Ticks(5);
  EXPECT_EQ(Take(), "lit ");
}

TEST_F(Contract, AThingCanMoveInTheTimeOfAnother) {
  const Object level = Create(Kind::Group, "level", Stage()), room = Create(Kind::Group, "room", level);
  const Object lamp = Square("lamp", {}, room).SetTimeOf(level);
  lamp.Animate(Prop::Alpha, {{0, 0, 0}, {1, 0, 1}}, Log("lit"));
  // The lamp is parked with its room, but its time is that of the level, which is still on the
  // stage, so it goes on to .3.
  room.Detach();
  Ticks(3);
  EXPECT_NEAR(lamp.Alpha(), .3, 1e-9);
  // Now the reverse: the room is back on the stage and active, but the level's time stands still
  // and the lamp waits with it. The room hangs on the stage itself from here on, so deleting the
  // level leaves it alone.
  level.SetActive(false);
  room.Attach(Stage());
  Ticks(3);
  EXPECT_NEAR(lamp.Alpha(), .3, 1e-9);
  level.Delete();  // then it has its own time again
  Ticks(7);
  EXPECT_EQ(Take(), "lit ");
}

TEST_F(Contract, DeletingTakesTheSubtreeAndWhatItWaitedFor) {
  const Object room = Create(Kind::Group, "room", Stage()), lamp = Square("lamp", {}, room);
  lamp.Animate(Prop::Alpha, {{0, 0, 0}, {.1, 0, 1}}, Log("lit")).StartTimer(.1, Log("rang"));
  // The delayed call is bound to the room and must vanish with it, like the lamp's animation and
  // timer.
  After(.1, Log("later"), room);
  room.Delete();
  EXPECT_FALSE(lamp || Object("lamp"));
  Ticks(5);
  EXPECT_EQ(Take(), "");
  const Object other = Square("lamp", {});
  // A handle belongs to one object and not to a name, so a new lamp doesn't bring the old handle
  // back to life.
  EXPECT_FALSE(lamp);
  EXPECT_NE(lamp, other);
  EXPECT_EQ(Create(Kind::Group, other.Name()).Name(), "lamp");  // of the very thing that it replaces
}

TEST_F(Contract, ClonesAreNamedAndListenLikeTheirModel) {
  const Object lock = Square("lock", {300, 0}), bolt = Square("bolt", {100, 0}, lock);
  bolt.OnPress(Log("bolt")).Animate(Prop::Alpha, {{0, 0, 0}, {.1, 0, 1}}, Log("end"));
  const Object copy = lock.Clone("_2");
  EXPECT_EQ(copy.Name(), "lock_2");
  EXPECT_EQ(Object("bolt_2").Parent(), copy);
  EXPECT_EQ(copy.Parent(), Stage());
  // The copy moves to the corner, so its bolt covers x from 100 to 200, and the click at 150
  // presses the copy's bolt with the listener it got from the model.
  copy.SetPosition({0, 0});
  Click({150, 50});
  Ticks(2);
  // Two bolts exist, but the end of the animation is told once.
  EXPECT_EQ(Take(), "bolt end ");
  EXPECT_EQ(Object("bolt_2").Alpha(), 1);
  // Cloning again under the same name replaces the copy with its subtree, so there is still one
  // bolt in it.
  EXPECT_EQ(lock.Clone("_2").Children().size(), 1u);
  EXPECT_FALSE(copy);  // replaced by the new one of its name
}

// ---- animations

TEST_F(Contract, AnimationsPassTheirKeys) {
  struct Case {
    const char* name;
    std::vector<Key> keys;
    double time, value;
  };
  // The middle number of a key chooses the curve. Halfway through, slow start gives .5 * .5 = .25
  // of the way, and slow end gives 1 - .25 = .75. Slow both at .2 gives 3 * .04 - 2 * .008 = .104,
  // so 1.04 of 10.
  const Case cases[] = {
      {"linear", {{0, 0, 0}, {1, 0, 10}}, .5, 5},
      {"slow start", {{0, 0, 0}, {1, 1, 10}}, .5, 2.5},
      {"slow end", {{0, 0, 0}, {1, 2, 10}}, .5, 7.5},
      {"slow both", {{0, 0, 0}, {1, 3, 10}}, .2, 1.04},
      {"the code of the first key serves when the last has none", {{0, 1, 0}, {1, 0, 10}}, .5, 2.5},
      {"the code of the last key wins", {{0, 1, 0}, {1, 2, 10}}, .5, 7.5},
      {"a late first key applies at once", {{.5, 0, 4}, {1, 0, 8}}, 0, 4},
      {"and holds until its time", {{.5, 0, 4}, {1, 0, 8}}, .5, 4},
      {"before a jump", {{0, 0, 0}, {.5, 0, 0}, {.5, 0, 7}, {1, 0, 7}}, .4, 0},
      {"after a jump", {{0, 0, 0}, {.5, 0, 0}, {.5, 0, 7}, {1, 0, 7}}, .6, 7},
      {"past the end", {{0, 0, 0}, {1, 0, 10}}, 3, 10},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(each.name);
    const Object object = Square("object", {}).Animate(Prop::X, each.keys);
    // At time 0 there is no tick at all, so the first key must have been applied by Animate
    // itself.
    if (each.time > 0) Tick(each.time);
    EXPECT_NEAR(object.Position().x, each.value, 1e-9);
  }
}

TEST_F(Contract, AnimateToBeginsWhereThePropertyIs) {
  for (const Prop property : {Prop::X, Prop::Y, Prop::Z, Prop::ScaleX, Prop::ScaleY, Prop::Scale, Prop::Angle,
                              Prop::Alpha, Prop::Color, Prop::Crop}) {
    SCOPED_TRACE(static_cast<int>(property));
    const Object object = Square("object", {});
    object.Get()->picture.area = {0, 0, 50, 50};
    // The single key sets the property to .2 at once. From there to .6 in one second makes .4 at
    // the half.
    object.Animate(property, {{0, 0, .2}}).AnimateTo(property, .6, 1);
    Tick(.5);
    EXPECT_NEAR(object.Value(property), .4, 1e-9);
  }
  const Object object = Square("object", {10, 20}).MoveTo({20, 60}, 1, SlowStart, Log("there"));
  Tick(.5);
  // Slow start has covered a quarter of the way at half time: 10 + 2.5 and 20 + 10.
  EXPECT_EQ(object.Position(), (Vec{12.5, 30}));
  Tick(.5);
  EXPECT_EQ(Take(), "there ");
}

TEST_F(Contract, ANewAnimationDropsTheEndOfTheOld) {
  const Object object = Square("object", {5, 5});
  const std::vector<Key> keys{{0, 0, 0}, {.2, 0, 1}};
  object.Animate(Prop::Alpha, keys, Log("old alpha")).Animate(Prop::Alpha, keys, Log("new alpha"));
  // An animation of the position takes over x as well, so the one for x is dropped with its end,
  // and yet x still counts as animated.
  object.Animate(Prop::X, keys, Log("x")).Animate(Prop::Position, keys, Log("position"));
  object.Animate(Prop::Scale, keys, Log("scale")).StopAnimation(Prop::Scale);
  EXPECT_TRUE(object.Animating(Prop::X));
  EXPECT_FALSE(object.Animating(Prop::Scale));
  Ticks(5);
  EXPECT_EQ(Take(), "new alpha position ");
}

TEST_F(Contract, LengthZeroEndsOnTheNextTick) {
  const Object object = Square("object", {});
  object.SetAlpha(0).Animate(Prop::Alpha, {{0, 0, 1}}, Log("end"));
  // The value is there at once, but the end waits for a tick, even for one in which no time
  // passes. A caller can therefore finish its own work before the end is called.
  EXPECT_EQ(object.Alpha(), 1);
  EXPECT_EQ(Take(), "");
  Tick(0);
  EXPECT_EQ(Take(), "end ");
}

TEST_F(Contract, LoopsGoOn) {
  const Object object = Square("object", {}).AnimateLoop(Prop::X, {{0, 0, 0}, {1, 0, 10}});
  // After 2.3 seconds the third round is .3 through, which puts x at 3.
  Ticks(23);
  EXPECT_NEAR(object.Position().x, 3, 1e-6);
}

// ---- one tick

TEST_F(Contract, EndsComeAfterAllValuesInTheOrderOfTheStarts) {
  // The objects are made in the opposite order to their animations, so the result shows that the
  // starts decide and not the tree.
  const Object second = Square("second", {}), first = Square("first", {});
  const std::vector<Key> keys{{0, 0, 0}, {.1, 0, 1}};
  first.Animate(Prop::Alpha, keys, [=, this] {
    log += second.Alpha() == 1 ? "all-written " : "too-early ";
    // The second object's end was already due in this tick, so it is still called after the object
    // is deleted. An animation started in a callback waits for the next tick.
    second.Delete();
    first.Animate(Prop::Alpha, keys, Log("again"));
  });
  second.Animate(Prop::Alpha, keys, Log("second"));
  Ticks(1);
  EXPECT_EQ(Take(), "all-written second ");
  Ticks(1);
  EXPECT_EQ(Take(), "again ");
}

TEST_F(Contract, TimersFireOnALaterTickAndBeforeAnimationsEnd) {
  const Object clock = Create(Kind::Timer, "clock", Stage());
  Square("object", {}).Animate(Prop::Alpha, {{0, 0, 0}}, Log("animation"));
  // The animation was started first, but the timer's callback comes before its end. A timer
  // started anew from its own callback, even with 0 seconds, doesn't fire in the same tick.
  clock.StartTimer(0, [=, this] {
    log += "timer ";
    clock.StartTimer(0, Log("timer-again"));
  });
  EXPECT_EQ(Take(), "");
  Ticks(1);
  EXPECT_EQ(Take(), "timer animation ");
  Ticks(1);
  EXPECT_EQ(Take(), "timer-again ");
  Ticks(1);
  EXPECT_EQ(Take(), "");
}

TEST_F(Contract, TimersAreReplacedStoppedAndOvertaken) {
  const Object a = Create(Kind::Timer, "a", Stage()), b = Create(Kind::Timer, "b", Stage());
  // One object has one timer: the second start replaces the first, and the old callback is lost.
  a.StartTimer(.05, Log("old")).StartTimer(.3, Log("new"));
  b.StartTimer(.2, Log("b"));
  Ticks(1);
  b.StopTimer();
  Ticks(5);
  EXPECT_EQ(Take(), "new ");
  // A stopped timer keeps what was left: .2 less one tick of .1.
  EXPECT_NEAR(b.TimerSeconds(), .1, 1e-9);

  // Both are due in one tick: the one that was due first fires first, and may stop the other.
  b.StartTimer(.08, Log("late"));
  // Timer b was started first but is due at .08, while this one is due at .03. Both fall into the
  // same tick, so a wrong order would log "late" before b could be stopped.
  a.StartTimer(.03, [=, this] {
    log += "early ";
    b.StopTimer();
  });
  Ticks(3);
  EXPECT_EQ(Take(), "early ");

  b.StartStopwatch(5);
  Ticks(10);
  // The stopwatch counts upwards from 5, so ten ticks make it 6.
  EXPECT_NEAR(b.TimerSeconds(), 6, 1e-9);
}

// ---- input

TEST_F(Contract, APressStopsAtTheFrontMostThing) {
  const Object back = Square("back", {}), stopper = Square("stopper", {});
  Listen(back);
  Click({50, 50});
  // The stopper has no listeners and still keeps the press from what lies behind it. Only with its
  // input off does the back square hear anything.
  EXPECT_EQ(Take(), "");
  stopper.SetInput(false);
  Click({50, 51});
  EXPECT_EQ(Take(), "back:enter back:press ");
}

TEST_F(Contract, PartsThatDoNotListenBelongToTheThingAroundThem) {
  const Object button = Square("button", {}), gem = Square("gem", {100, 0}, button);
  Square("caption", {50, 0}, button);
  Listen(button);
  gem.OnPress(Log("gem:press"));
  // At 175 only the gem is hit, as the caption ends at 150. The gem listens for presses but not
  // for entering, so the enter goes to the button around it.
  Click({175, 50});
  EXPECT_EQ(Take(), "button:enter gem:press ");
  // The caption listens to nothing, so its press is the button's. No second enter comes, because
  // the pointer has stayed within the button all the time.
  Click({75, 50});
  EXPECT_EQ(Take(), "button:press ");
  EXPECT_EQ(ObjectAt({75, 50}), button);
  EXPECT_EQ(ObjectAt({300, 50}), Object());
  // The children widen where the button can be pressed but not its own hit area.
  EXPECT_EQ(button.HitArea(), (Rect{0, 0, 100, 100}));
}

TEST_F(Contract, EnterAndLeaveBalance) {
  // In all of these ways but the last the pointer rests and the thing changes, so the engine must
  // notice within the ticks. Exactly one leave is expected, even from a thing that has been
  // deleted.
  const std::pair<const char*, std::function<void(Object)>> ways[] = {
      {"moved", [](Object o) { o.SetX(500); }},          {"deleted", [](Object o) { o.Delete(); }},
      {"detached", [](Object o) { o.Detach(); }},        {"input off", [](Object o) { o.SetInput(false); }},
      {"covered", [](Object) { Square("lid", {}); }},    {"inactive", [](Object o) { o.SetActive(false); }},
      {"pointer", [](Object) { PointerMove({0, 700}); }}};
  for (const auto& [name, leave] : ways) {
    SCOPED_TRACE(name);
    // The lid left over from the covering case would lie in the way of the next thing.
    Object("lid").Delete();
    const Object thing = Square("thing", {});
    Listen(thing);
    PointerMove({50, 50});
    Ticks(1);
    EXPECT_EQ(Take(), "thing:enter ");
    leave(thing);
    Ticks(2);
    EXPECT_EQ(Take(), "thing:leave ");
    // Moving away lets the next thing be entered anew.
    PointerMove({0, 700});
  }
  const Object late = Square("late", {0, 650});
  Ticks(1);
  // The pointer already rests on this square when it begins to listen, and the enter comes with
  // the next tick, without a movement.
  Listen(late);
  Ticks(1);
  EXPECT_EQ(Take(), "late:enter ");
}

// Adds a tool that covers 100 to 200 both ways and logs each stage of a press or a drag, so the
// tests differ in the mode and in the path of the pointer.
class Drags : public Contract {
 protected:
  Object Tool(Drag drag) {
    const Object tool = Square("tool", {100, 100});
    tool.SetDrag(drag).OnPress(Log("press")).OnDragStart(Log("start")).OnDrag(Log("drag")).OnDrop(Log("drop"));
    return tool;
  }
};

TEST_F(Drags, AreToldFromAPressByTheirMovement) {
  Tool(Drag::Move);
  Click({150, 150});
  EXPECT_EQ(Take(), "press ");
  PointerDown();
  // Two pixels each way are still a press, while the eight pixels further down begin a drag.
  PointerMove({152, 152});
  PointerUp();
  EXPECT_EQ(Take(), "press ");
  PointerDown();
  PointerMove({160, 152});
  // A drag that has begun goes on without input until the release, and the second release finds
  // nothing more to drop.
  Object("tool").SetInput(false);
  PointerMove({170, 150});
  PointerUp();
  PointerUp();
  EXPECT_EQ(Take(), "start drag drag drop ");
}

TEST_F(Drags, DoNotBeginUnderALockThatCameBetween) {
  Tool(Drag::Move);
  // The first round releases without moving and the second moves 40 pixels. With the lock in front
  // there is neither a press nor a drag.
  for (const Vec to : {Vec{150, 150}, Vec{190, 150}}) {
    PointerMove({150, 150});
    PointerDown();
    const Object lock = Square("lock", {100, 100});
    PointerMove(to);
    PointerUp();
    EXPECT_EQ(Take(), "");
    lock.Delete();
  }
}

TEST_F(Drags, LeaveTheObjectWhereItsModeSays) {
  // The first place is checked right after the drop and the second half a second later, when a
  // tool that returns has arrived.
  struct Case {
    const char* name;
    Drag drag;
    std::function<void(Object)> drop;
    Vec after, later;
  };
  // The pointer goes from 150 to 350, so a tool that follows it moves from 100 to 300.
  const Vec home{100, 100}, away{300, 100};
  const Case cases[] = {
      {"move", Drag::Move, [](Object) {}, away, away},
      {"report", Drag::Report, [](Object) {}, home, home},
      {"return", Drag::Return, [](Object) {}, away, home},
      {"return, placed",
       Drag::Return,
       [](Object o) {
         // Placing the tool in the drop handler calls off its return. Without this rule it would
         // fly home from where it was put to use.
         o.SetPosition({7, 7});
       },
       {7, 7},
       {7, 7}},
      {"return, kept where it is", Drag::Return, [](Object o) { o.SetDrag(Drag::None); }, away, away},
      {"return, deleted", Drag::Return, [](Object o) { o.Delete(); }, {}, {}},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(each.name);
    const Object tool = Tool(each.drag).OnDrop([&] { each.drop(Object("tool")); });
    PointerMove({150, 150});
    PointerDown();
    PointerMove({350, 150});
    PointerUp();
    EXPECT_EQ(tool.Position(), each.after);
    Ticks(5);
    EXPECT_EQ(tool.Position(), each.later);
  }
}

TEST_F(Drags, CaughtOnItsWayHomeAToolStillBelongsThere) {
  const Object tool = Tool(Drag::Return);
  PointerMove({150, 150});
  PointerDown();
  PointerMove({750, 150});
  PointerUp();
  Ticks(1);
  // The tool is caught somewhere between the drop and its home. Home must stay the place of the
  // first drag, or the tool would end up in the air where it was caught.
  const Vec flying = tool.Position();
  PointerMove(flying + Vec{50, 50});
  PointerDown();
  PointerMove({900, 600});
  PointerUp();
  Ticks(5);
  EXPECT_EQ(tool.Position(), (Vec{100, 100}));
}

TEST_F(Drags, CanBeStartedAndEndedByCode) {
  const Object tool = Tool(Drag::Move), tile = Square("tile", {500, 500});
  // Without input the tool can't be grabbed, and it doesn't cover the tile when it lies there
  // after the first drag.
  tool.SetInput(false);
  tile.OnPress([=] { tool.StartDrag(); });
  PointerMove({550, 550});
  PointerDown();
  // The tile's press comes when the pointer goes down, and the tool jumps with its corner to the
  // pointer at once.
  EXPECT_EQ(tool.Position(), (Vec{550, 550}));
  PointerUp();
  EXPECT_EQ(Take(), "start drop ");

  // The new handler takes the place of the logging one, so "drag" is missing from the log. It ends
  // the drag on the first move, and neither the second move nor the release has any effect.
  tool.OnDrag([=] { tool.EndDrag(); });
  PointerDown();
  PointerMove({600, 550});
  PointerMove({650, 550});
  PointerUp();
  EXPECT_EQ(Take(), "start drop ");
  EXPECT_EQ(tool.Position(), (Vec{600, 550}));
}

TEST_F(Contract, TheDropTestAsksOnlyWhereThingsLie) {
  const Object tool = Square("tool", {0, 0});
  const Object place = Create(Kind::Group, "place", Stage());
  Square("inner", {50, 50}, place);
  // Both orders are asked, as the answer must not depend on which of the two is the tool.
  const auto lies = [&] { return Overlap(tool, place) && Overlap(place, tool); };
  EXPECT_TRUE(lies());  // a group is where its children are
  place.SetInput(false).SetVisible(false).SetAlpha(0);
  EXPECT_TRUE(lies());
  // The tool now reaches from -51 to 49, one short of the inner square at 50.
  tool.SetX(-51);
  EXPECT_FALSE(lies());
  // At a tenth of its size the tool covers 60 to 70, inside the square from 50 to 150, where no
  // edges cross.
  tool.SetPosition({60, 60}).SetScale(.1);
  EXPECT_TRUE(lies());  // one wholly inside the other
  tool.SetScale(0);
  EXPECT_FALSE(lies());
  tool.SetScale(1);
  place.Detach();
  EXPECT_FALSE(lies());
}

TEST_F(Contract, TypedTextGoesToTheEntryThatIsShown) {
  const Object entry = Create(Kind::TextEntry, "ted_name", Stage());
  // The limit counts letters and not bytes. After "left" and "backspace" the text is "Zë" with the
  // cursor between the letters, so é and x still fit, and y and z are dropped.
  entry.SetData("limit", "4");
  TypeText("Zoë");
  PressKey("left");
  PressKey("backspace");
  TypeText("éxyz");
  EXPECT_EQ(entry.Text(), "Zéxë");
  const double width = entry.Drawn().w;
  entry.SetText("");
  TypeText("%0<b");  // no parameter, no mark: letters
  EXPECT_EQ(entry.Text(), "%0<b");
  EXPECT_GT(entry.Drawn().w, width);
  entry.SetText("Zéxë").SetVisible(false);
  TypeText("a");
  EXPECT_EQ(entry.Text(), "Zéxë");
}

// ---- videos

TEST_F(Contract, VideosEndOnlyByThemselves) {
  const std::pair<std::function<void(Object)>, const char*> cases[] = {
      {[](Object) {}, "end "},
      {[](Object o) { o.Pause(); }, ""},
      {[](Object o) { o.Pause().Resume(); }, "end "},
      {[](Object o) { o.Stop(); }, ""},
      {[](Object o) { o.Stop().Resume(); }, ""},
      {[](Object o) { o.Detach(); }, ""},
      {[](Object o) { o.Delete(); }, ""},
  };
  for (const auto& [change, expected] : cases) {
    const Object video = Video("vid_end", .5).Play("DoAnim", Log("end"));
    Ticks(2);
    // Two ticks are .2 seconds, and frame 6 means 30 frames in a second.
    EXPECT_EQ(video.Frame(), 6);
    change(video);
    // A further second is well past the end of the video, so an end that is missing now won't
    // come.
    Ticks(10);
    EXPECT_EQ(Take(), expected);
  }
  const Object video = Video("vid_end", .5).SetFrame(200);
  // Half a second has 15 frames, and a number beyond them is cut to the last.
  EXPECT_EQ(video.Frame(), 15);
}

TEST_F(Contract, SubtitlesComeAndGoWithTheirVideo) {
  Subscribe<Subtitle>([this](const Subtitle& line) { log += (line.show ? "+" : "-") + line.text + " "; });
  const std::vector<SubtitleDef> lines{{0, .3, "one"}, {.3, .6, "two"}};
  const Object video = Video("vid_talk", 1, lines).Play();
  Ticks(10);
  // At .3 seconds both lines meet, and the old one must go before the new one comes.
  EXPECT_EQ(Take(), "+one -one +two -two ");
  // The plus signs turn the three lambdas into plain function pointers, as a list needs elements
  // of one type. Deleting comes last, because the video can't be played again after it.
  for (const auto& end : {+[](Object o) { o.Stop(); }, +[](Object o) { o.Detach(); }, +[](Object o) { o.Delete(); }}) {
    video.Play();
    Ticks(1);
    end(video);
    Ticks(1);
    EXPECT_EQ(Take(), "+one -one ");
    video.Attach(Stage());
  }
}

// ---- messages, modules, levels

struct Ping {};

// Counts the messages that reach it. It subscribes in its constructor, so the tests can see
// whether its subscription ends with the module.
class TestRoom : public Module {
 public:
  TestRoom() {
    Subscribe<Ping>([this](const Ping&) { ++pings; });
  }
  int pings = 0;
};
// LoadModule takes the path, while Loaded, FindModule and UnloadModule take the name at the end.
REGISTER_MODULE(TestRoom, "assets/tests/mod_room", "rm_test");

struct Progress {
  int steps = 1;
};
// Each level gets its own value, which begins with steps at 1.
PerLevel<Progress> progress;

TEST_F(Contract, AMessageReachesAllWhoStillListen) {
  auto* room = LoadModule("assets/tests/mod_room");
  Subscribe<Ping>([&](const Ping&) {
    log += "first ";
    if (Loaded<TestRoom>("rm_test")) Subscribe<Ping>([&](const Ping&) { log += "late "; });
    // This happens in the middle of a message. The module's own listener, "gone", hasn't been
    // reached yet and must be skipped, while "late", added during the same message, still hears it
    // after all the others.
    UnloadModule("rm_test");
  });
  {
    // What is subscribed in this block belongs to the room and goes with it.
    const RunAs itself(room->GetOwner());
    Subscribe<Ping>([&](const Ping&) { log += "gone "; });
  }
  Subscribe<Ping>([&](const Ping&) { log += "last "; });
  Send(Ping{});
  EXPECT_EQ(Take(), "first last late ");
}

TEST_F(Contract, WhatAModuleMadeGoesWithIt) {
  EXPECT_EQ(LoadModule("assets/tests/mod_none"), nullptr);
  auto* first = static_cast<TestRoom*>(LoadModule("assets/tests/mod_room"));
  ASSERT_EQ(Loaded<TestRoom>("rm_test"), first);
  const Object lamp = Square("lamp", {});
  {
    // The press and the first delayed call belong to the module. The inner RunAs then hands the
    // second call to the level, so that one outlives the module.
    RunAs as(first->GetOwner());
    lamp.OnPress(Log("module's"));
    After(.1, Log("module's"));
    RunAs level(nullptr);
    After(.1, Log("level's"));
  }
  // Loading the path again takes the place of the first module and drops all that it owned. The
  // lamp was made outside the block and stays, but a click on it logs nothing.
  auto* second = static_cast<TestRoom*>(LoadModule("assets/tests/mod_room"));
  Send(Ping{});
  EXPECT_EQ(first->pings, 0);
  EXPECT_EQ(second->pings, 1);
  Click({50, 50});
  Ticks(2);
  EXPECT_EQ(Take(), "level's ");
  UnloadModule("rm_test");
  EXPECT_EQ(FindModule("rm_test"), nullptr);
}

TEST_F(Contract, ALevelSwitchWaitsForTheRunningCallbackAndDropsTheRest) {
  Subscribe<Ping>([this](const Ping&) { log += "core "; });
  LoadModule("assets/tests/mod_room");
  progress->steps = 5;
  const Object exit = Square("exit", {});
  exit.StartTimer(.1, [=, this] {
    // The switch waits until this callback is over, so the exit still exists in the line after it.
    // Then the old level goes, the new one starts with fresh progress, and the listener made
    // outside any module still answers.
    SwitchLevel([this] {
      log += Object("exit") || Loaded<TestRoom>("rm_test") ? "old " : "new ";
      log += std::to_string(progress->steps) + " ";
      Send(Ping{});
      // Even with 0 seconds this waits for the first tick of the new level.
      After(0, Log("first-tick"));
    });
    log += exit ? "still-there " : "gone ";
  });
  // This call and the animation's end are due in the very tick of the switch, and neither may
  // reach the new level.
  After(.1, Log("dropped"));
  exit.Animate(Prop::Alpha, {{0, 0, 1}}, Log("dropped"));
  Ticks(1);
  EXPECT_EQ(Take(), "still-there new 1 core ");
  Ticks(1);
  EXPECT_EQ(Take(), "first-tick ");
}

}  // namespace
}  // namespace engine
