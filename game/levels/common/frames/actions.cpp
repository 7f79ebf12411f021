#include "game/levels/common/frames/actions.h"

#include <memory>

#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/mod_common/audio.h"

namespace common_impl {

using namespace common;
using engine::Callback;
using engine::Object;
using engine::Prop;

namespace {

// A thing that stands still would never end its animation.
Object Awake(const std::string& name) { return Object(name).SetActive(true).SetVisible(true); }

Action Fade(Names objects, double from, double to, double seconds) {
  std::vector<Action> fades;
  for (const std::string& name : objects) {
    fades.push_back([=](Callback end) {
      Awake(name).SetAlpha(from).AnimateTo(Prop::Alpha, to, seconds, engine::Linear, std::move(end));
    });
  }
  return Together(std::move(fades));
}

void RunFrom(const std::shared_ptr<const std::vector<Action>>& actions, size_t next, const Callback& end) {
  if (next == actions->size()) return end();
  (*actions)[next]([=] { RunFrom(actions, next + 1, end); });
}

}  // namespace

Action FadeIn(Names objects, double seconds) { return Fade(std::move(objects), 0, 1, seconds); }
Action FadeOut(Names objects, double seconds) { return Fade(std::move(objects), 1, 0, seconds); }

Action Play(std::string animation, std::string sequence) {
  return [=](Callback end) { Awake(animation).SetAlpha(1).Play(sequence, std::move(end)); };
}

Action Move(std::string object, Prop property, std::vector<engine::Key> keys) {
  return [=](Callback end) { Awake(object).Animate(property, keys, std::move(end)); };
}

Action Nudge(std::string object, double way, double seconds, Prop property) {
  return [=](Callback end) {
    const double rest = Object(object).Value(property);
    Awake(object).Animate(property, {{0, 0, rest}, {seconds / 2, 0, rest + way}, {seconds, 0, rest}}, std::move(end));
  };
}

Action Sound(std::string path) {
  return Do([=] { PlayAudio(sfx, path); });
}

Action Wait(double seconds) {
  return [=](Callback end) { engine::After(seconds, std::move(end), "cmn_timers"); };
}

Action Do(std::function<void()> code) {
  return [=](Callback end) {
    code();
    end();
  };
}

Action Change(const Names& from, const Names& to, double seconds) {
  return Together({FadeOut(from, seconds), FadeIn(to, seconds)});
}
Action PlayInstead(const Names& still, const std::string& animation) {
  return InTurn({Do([still] { Hide(still); }), Play(animation)});
}
Action Rattle(const Names& still, const std::string& animation) {
  return InTurn({PlayInstead(still, animation), Do([=] {
                   Hide({animation});
                   Show(still);
                 })});
}

Action Together(std::vector<Action> actions) {
  return [actions = std::move(actions)](Callback end) {
    if (actions.empty()) return end();
    const auto left = std::make_shared<size_t>(actions.size());
    for (const Action& action : actions) {
      action([=] {
        if (--*left == 0) end();
      });
    }
  };
}

Action InTurn(std::vector<Action> actions) {
  const auto shared = std::make_shared<const std::vector<Action>>(std::move(actions));
  return [=](Callback end) { RunFrom(shared, 0, end); };
}

void Run(const Action& action, Callback end) {
  interface::LockShow();
  const auto finish = [end = std::move(end)] {
    interface::LockHide();
    end();
  };
  action ? action(finish) : finish();
}

void Delete(const Names& objects) {
  for (const std::string& name : objects) Object(name).Delete();
}
void Enable(const Names& objects) {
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
  Delete(gone);
  Hide(hidden);
  Show(shown);
  Enable(enabled);
  also();
}

void Glow(const Names& lamps, double from, double to, double seconds) {
  for (const Object lamp : lamps) {
    lamp.AnimateLoop(engine::Prop::Alpha, {{0, 0, from}, {seconds / 2, 0, to}, {seconds, 0, from}});
  }
}

}  // namespace common_impl
