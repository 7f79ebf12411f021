/*
 * Builds and runs what is seen in a scene: actions that each start something and call `end` once
 * it is over. Together counts the ends of its parts, while InTurn starts each part from the end of
 * the one before. Run holds a lock until its action is over, and puts the action off while an
 * Aside is still going; the two share `asides` for this. What an action leaves behind is kept
 * beside it in `gone` and `stays` and applied by Settle, not by playing.
 */
#include "game/levels/common/frames/actions.h"

#include <memory>
#include <set>

#include "engine/module.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/press.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/names.h"

namespace common_impl {

using namespace common;
using engine::Callback;
using engine::Object;
using engine::Prop;

namespace {

constexpr const char* LEVEL_TIME = "cmn_timers";

struct Asides {
  std::set<std::string> seen;
  std::vector<Callback> waiting;
};
engine::PerLevel<Asides> asides;

// An action goes on where nobody sees it: in a room that is left, covered, or only coming.
Object Awake(const std::string& name) { return Object(name).SetActive(true).SetVisible(true).SetTimeOf(LEVEL_TIME); }

// A thing may be deleted or take up another movement, and would then never tell its end. So a clock does, which moves
// as long as the thing would: a timer would tell it before the last picture is seen.
void EndAfter(double seconds, const Callback& end) {
  const Object clock = engine::Create(engine::Kind::Group, "", LEVEL_TIME);
  clock.Animate(Prop::Alpha, {{0, 0, 1}, {seconds, 0, 1}}, [=] {
    clock.Delete();
    end();
  });
}

void Animate(const std::string& name, Prop property, const std::vector<engine::Key>& keys, const Callback& end) {
  const Object thing = Awake(name).Animate(property, keys);
  // A thing that doesn't exist takes no time but still ends, or the rest of a sequence would never
  // begin. The last key has to be the latest, as its time is the length.
  EndAfter(thing ? keys.back().time : 0, end);
}

Action Fade(Names objects, double from, double to, double seconds) {
  std::vector<Action> fades;
  for (const std::string& name : objects) {
    fades.push_back({[=](Callback end) {
      Animate(name, Prop::Alpha, {{0, engine::Linear, from}, {seconds, engine::Linear, to}}, end);
    }});
  }
  return Together(std::move(fades));
}

// An action of several leaves behind what each of them does.
Action Whole(std::function<void(Callback)> start, const std::vector<Action>& parts) {
  Action whole{std::move(start)};
  for (const Action& part : parts) {
    whole.gone.insert(whole.gone.end(), part.gone.begin(), part.gone.end());
    whole.stays.insert(whole.stays.end(), part.stays.begin(), part.stays.end());
  }
  return whole;
}

void RunFrom(const std::shared_ptr<const std::vector<Action>>& actions, size_t next, const Callback& end) {
  // Each end holds the shared list, which so lives until the last action is over. With three
  // actions `next` goes 0, 1, 2, and at 3 the whole ends; an empty list ends at once.
  if (next == actions->size()) return end();
  (*actions)[next]([=] { RunFrom(actions, next + 1, end); });
}

}  // namespace

Action FadeIn(Names objects, double seconds) { return Fade(std::move(objects), 0, 1, seconds); }
Action FadeOut(Names objects, double seconds) { return Fade(std::move(objects), 1, 0, seconds); }

Action Play(std::string animation, std::string sequence) {
  return {[=](Callback end) {
    const Object thing = Awake(animation).SetAlpha(1).Play(sequence);
    EndAfter(thing.Length(sequence), end);
  }};
}

Action Move(std::string object, Prop property, std::vector<engine::Key> keys) {
  return {[=](Callback end) { Animate(object, property, keys, end); }};
}

Action Nudge(std::string object, double way, double seconds, Prop property) {
  return {[=](Callback end) {
    if (Object(object).Animating(property)) return end();  // else it would come to rest where it is just now
    // Read when the action begins, not when it is made. With rest 100 and way 5 over .6 seconds,
    // the value is 105 at .3 and 100 again at .6.
    const double rest = Object(object).Value(property);
    Animate(object, property, {{0, 0, rest}, {seconds / 2, 0, rest + way}, {seconds, 0, rest}}, end);
  }};
}

Action Sound(std::string path) {
  return Do([=] { PlayAudio(sfx, path); });
}

Action Wait(double seconds) {
  return {[=](Callback end) { engine::After(seconds, std::move(end), LEVEL_TIME); }};
}

Action Do(std::function<void()> code) {
  return {[=](Callback end) {
    code();
    end();
  }};
}

Action Now(Changes changes) {
  return Do([changes = std::move(changes)] { changes(); });
}

// What is chosen isn't known before it begins, so its `gone` and `stays` don't reach this action,
// and Settle changes nothing for it.
Action Choose(std::function<Action()> whatToSee) {
  return {[=](Callback end) { whatToSee()(std::move(end)); }};
}

Action Change(const Names& from, const Names& to, double seconds) {
  return Together({FadeOut(from, seconds), FadeIn(to, seconds)});
}
Action PlayAndHide(const std::string& animation) {
  return InTurn({Play(animation), Do([=] { Hide({animation}); })});
}
Action PlayInstead(const Names& still, const std::string& animation) {
  return InTurn({Do([still] { Hide(still); }), Play(animation)});
}
Action Rattle(const Names& still, const std::string& animation) {
  return InTurn({Do([still] { Hide(still); }), PlayAndHide(animation), Do([still] { Show(still); })});
}

Action PlayOnce(const std::string& animation) { return PlayOnce({}, animation); }
Action PlayOnce(const Names& still, const std::string& animation) {
  Action play = PlayInstead(still, animation);
  // Playing only hides `still`; Settle deletes it, and the animation with it.
  play.gone = still;
  play.gone.push_back(animation);
  return play;
}
Action ChangeOnce(const Names& from, const Names& to, double seconds) {
  Action change = Change(from, to, seconds);
  change.gone = from;
  change.stays = to;
  return change;
}
void Action::Settle() const {
  Delete(gone);
  Show(stays);
}

Action Together(std::vector<Action> actions) {
  const auto shared = std::make_shared<const std::vector<Action>>(std::move(actions));
  const auto start = [=](const Callback& end) {
    // With no parts nothing would count down, and `end` would never be called.
    if (shared->empty()) return end();
    // The full count stands before any part begins, as a part like Do ends within its own call. It
    // is made anew at each start, so the same action can be played again.
    const auto left = std::make_shared<size_t>(shared->size());
    for (const Action& action : *shared) {
      action([=] {
        if (--*left == 0) end();
      });
    }
  };
  return Whole(start, *shared);
}

Action InTurn(std::vector<Action> actions) {
  const auto shared = std::make_shared<const std::vector<Action>>(std::move(actions));
  return Whole([=](const Callback& end) { RunFrom(shared, 0, end); }, *shared);
}

void Run(const Action& action, Callback end) {
  interface::KeepNext();
  // The lock is held by this callback, so it also lasts while the run waits for asides.
  const auto finish = [lock = interface::LockShow(), end = std::move(end)] {
    end();
    interface::DoNext();
  };
  if (asides->seen.empty()) return action(finish);
  asides->waiting.emplace_back([=] { action(finish); });
}

void Aside(const std::string& name, const Action& action) {
  if (!asides->seen.insert(name).second) return;
  action([=] {
    // With "a" and "b" running, the end of "a" starts nothing; that of "b" starts all waiting
    // runs, in their order but without waiting for each other. The list is emptied before they
    // start, so none is started twice.
    asides->seen.erase(name);
    if (!asides->seen.empty()) return;
    for (const Callback& next : std::exchange(asides->waiting, {})) next();
  });
}

void Delete(const Names& objects) {
  for (const std::string& name : objects) Object(name).Delete();
}
void Enable(const Names& objects) {
  for (const std::string& name : objects) {
    const Object thing(name);
    thing.SetActive(true).SetInput(true);
    if (thing.Data("target").empty()) thing.SetAlpha(1);  // what a way leads to lights up under the pointer
    Object("gfx_" + GetObjectName(name)).SetActive(true).SetVisible(true).SetAlpha(1);
  }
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
  // The order decides when a name stands in several lists: Enable may set alpha 1, so Hide has to
  // come after it, and Show wins over Hide. `also` comes last and finds all this done.
  Enable(enabled);
  Delete(gone);
  Hide(hidden);
  Show(shown);
  for (const std::string& animation : played) ShowEnd(animation);
  also();
}

void Glow(const Names& lamps, double from, double to, double seconds) {
  for (const Object lamp : lamps) {
    // The last value equals the first, so the loop has no jump: from .4 to 1 in 2 seconds, it is 1
    // after one second and .4 after two.
    lamp.AnimateLoop(engine::Prop::Alpha, {{0, 0, from}, {seconds / 2, 0, to}, {seconds, 0, from}});
  }
}

}  // namespace common_impl
