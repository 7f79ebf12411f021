/*
 * Builds animations and sounds as steps: functions that take a callback and call it when they are
 * done, so that InTurn and Together can nest them into bigger ones. Building a step changes
 * nothing on the screen; its objects are looked up by name when it is called. Run starts a step
 * and keeps the interface locked until its end. The functions after Run act on objects at once,
 * without a callback.
 */
#include "game/levels/common/frames/steps.h"

#include <memory>

#include "game/interface/int_lock/int_lock.h"
#include "game/shared/mod_common/audio.h"

namespace common_impl {

using namespace common;
using engine::Callback;
using engine::Object;
using engine::Prop;

namespace {

// A thing that stands still would never end its animation.
Object Awake(const std::string& name) { return Object(name).SetActive(true).SetVisible(true); }

// The keys begin at `from`, whatever alpha the object has by then. All names fade together, and
// without names the step ends at once, as Together does.
Step Fade(Names objects, double from, double to, double seconds) {
  std::vector<Step> fades;
  for (const std::string& name : objects) {
    fades.push_back([=](Callback end) {
      Awake(name).Animate(Prop::Alpha, {{0, engine::Linear, from}, {seconds, engine::Linear, to}}, std::move(end));
    });
  }
  return Together(std::move(fades));
}

// Every step gets a callback that starts the next one: with two steps, the calls come with 0, 1
// and 2, and 2 equals the size and ends it. The callback holds the shared pointer, so the list
// lives on while a step still runs.
void RunFrom(const std::shared_ptr<const std::vector<Step>>& steps, size_t next, const Callback& end) {
  if (next == steps->size()) return end();
  (*steps)[next]([=] { RunFrom(steps, next + 1, end); });
}

double Value(const Object& object, Prop property) {
  switch (property) {
    case Prop::X:
      return object.Position().x;
    case Prop::Y:
      return object.Position().y;
    case Prop::Angle:
      return object.Angle();
    case Prop::Scale:
      return object.ScaleX();
    // Whatever has no case of its own is read as alpha, so Nudge needs a new case here before it
    // can move another property.
    default:
      return object.Alpha();
  }
}

}  // namespace

Step FadeIn(Names objects, double seconds) { return Fade(std::move(objects), 0, 1, seconds); }
Step FadeOut(Names objects, double seconds) { return Fade(std::move(objects), 1, 0, seconds); }

Step Play(std::string animation, std::string sequence) {
  return [=](Callback end) { Awake(animation).SetAlpha(1).Play(sequence, std::move(end)); };
}

Step Move(std::string object, Prop property, std::vector<engine::Key> keys) {
  return [=](Callback end) { Awake(object).Animate(property, keys, std::move(end)); };
}

Step Nudge(std::string object, double way, double seconds, Prop property) {
  return [=](Callback end) {
    // Read when the step starts, not when it is built. From x = 100 with way 8 in .4 seconds it
    // goes to 108 at .2 and is back at 100 at .4.
    const double rest = Value(object, property);
    Awake(object).Animate(property, {{0, 0, rest}, {seconds / 2, 0, rest + way}, {seconds, 0, rest}}, std::move(end));
  };
}

Step Sound(std::string path) {
  // Do ends as soon as the sound is started, so what follows in turn doesn't wait for it to be
  // over.
  return Do([=] { PlayAudio(sfx, path); });
}

Step Wait(double seconds) {
  return [=](Callback end) { engine::After(seconds, std::move(end), "cmn_timers"); };
}

Step Do(std::function<void()> code) {
  return [=](Callback end) {
    code();
    end();
  };
}

Step Change(const Names& from, const Names& to, double seconds) {
  return Together({FadeOut(from, seconds), FadeIn(to, seconds)});
}
Step PlayInstead(const Names& still, const std::string& animation) {
  return InTurn({Do([still] { Hide(still); }), Play(animation)});
}
Step Rattle(const Names& still, const std::string& animation) {
  return InTurn({PlayInstead(still, animation), Do([=] {
                   Hide({animation});
                   Show(still);
                 })});
}

Step Together(std::vector<Step> steps) {
  return [steps = std::move(steps)](Callback end) {
    // Without steps nobody would count down, and `end` would never come.
    if (steps.empty()) return end();
    // Made anew for each call, so the step can be played again. It holds the full number before
    // the first one starts: of three, one that ends at once leaves 2 and can't end the whole too
    // early.
    const auto left = std::make_shared<size_t>(steps.size());
    for (const Step& step : steps) {
      step([=] {
        if (--*left == 0) end();
      });
    }
  };
}

Step InTurn(std::vector<Step> steps) {
  const auto shared = std::make_shared<const std::vector<Step>>(std::move(steps));
  return [=](Callback end) { RunFrom(shared, 0, end); };
}

void Run(const Step& step, Callback end) {
  interface::LockShow();
  // Unlocks before `end`, which may thus start another Run with a lock of its own. A step that
  // never calls back leaves the interface locked.
  const auto finish = [end = std::move(end)] {
    interface::LockHide();
    end();
  };
  step ? step(finish) : finish();
}

void Delete(const Names& objects) {
  for (const std::string& name : objects) Object(name).Delete();
}
void Free(const Names& objects) {
  for (const std::string& name : objects) Object(name).SetActive(true).SetInput(true);
}
void Show(const Names& objects) {
  for (const std::string& name : objects) Object(name).SetAlpha(1);
}
void Hide(const Names& objects) {
  for (const std::string& name : objects) Object(name).SetAlpha(0);
}
void ShowEnd(const std::string& animation) {
  constexpr int PAST_ANY_END = 10000;
  Object(animation).SetAlpha(1).SetFrame(PAST_ANY_END);
}

void Changes::operator()() const {
  // The order counts for a name in several lists: one that is both hidden and shown ends up shown.
  // `also` comes last and has the final word.
  Delete(gone);
  Hide(hidden);
  Show(shown);
  Free(freed);
  also();
}

void Glow(const Names& lamps, double from, double to, double seconds) {
  for (const Object lamp : lamps) {
    lamp.AnimateLoop(engine::Prop::Alpha, {{0, 0, from}, {seconds / 2, 0, to}, {seconds, 0, from}});
  }
}

}  // namespace common_impl
