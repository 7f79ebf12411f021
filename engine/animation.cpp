// Everything that moves by itself: property animations, sprite animations and videos, timers.
#include <algorithm>
#include <cmath>
#include <set>

#include "engine/bus.h"
#include "engine/node.h"
#include "engine/platform.h"

namespace engine {
namespace {

constexpr double FRAMES_PER_SECOND = 30;
constexpr double TINY = 1e-9;  // sums of tick lengths miss a round time by less than this

// One clock for the whole engine. `running` holds a node at most once, guarded by the node's own
// `running` flag, which Run sets and FindMoving takes back.
struct Clock {
  uint64_t order = 0;  // the number of the last thing that was started
  std::vector<Object> running;
  Object speaker;  // the video whose subtitle is shown
  std::string subtitle;
};
Clock& GetClock() {
  static Clock clock;
  return clock;
}

// Numbers begin at 1, so 0 is free to mark an animation that is over. They grow with each start,
// so comparing two tells which began first.
uint64_t NextOrder() { return ++GetClock().order; }

// Only what hangs in the drawn tree and is active all the way up moves.
bool Moves(const Node& node) {
  // With `timeOf` set, that object's place in the tree decides, not the node's own.
  const Node* top = node.timeOf ? node.timeOf.Get() : &node;
  while (top->active && top->parent) top = top->parent;
  // The climb ends at the first inactive node or at the top of its tree, so both must be asked: an
  // inactive node is no good, and neither is the top of a tree that hangs nowhere.
  return top->active && top == Root();
}

// ---- property animations

double Ease(int code, double t) {
  // Each curve leads from 0 to 1. At t = 0.5 they give 0.25, 0.75 and 0.5; other codes move
  // evenly.
  switch (code) {
    case SlowStart:
      return t * t;
    case SlowEnd:
      return t * (2 - t);
    case SlowBoth:
      return t * t * (3 - 2 * t);
    default:
      return t;
  }
}

// The values at a time. A stretch moves by the code of the key that ends it, or else by that of the key that starts it.
Vec At(const std::vector<Key>& keys, double time) {
  // Needs at least one key, in order of time. This finds the first key strictly later than `time`,
  // so of two keys at one time the second counts, which makes a jump.
  const auto next =
      std::upper_bound(keys.begin(), keys.end(), time, [](double t, const Key& key) { return t < key.time; });
  if (next == keys.begin()) return {next->value, next->y};
  const Key& from = *(next - 1);
  if (next == keys.end()) return {from.value, from.y};
  // The division can't be by zero, as `next` is later than `time` and `from` isn't. Keys of 10 at
  // 0 s and 30 at 2 s give a share of 0.25 at 0.5 s, and so 15 when moving evenly.
  const double share = Ease(next->ease ? next->ease : from.ease, (time - from.time) / (next->time - from.time));
  return {from.value + (next->value - from.value) * share, from.y + (next->y - from.y) * share};
}

// Only the cases that end in `break` reach Changed(); Alpha, Color and Crop return before it.
void Apply(Node& node, Prop property, Vec value) {
  switch (property) {
    case Prop::X:
      node.position.x = value.x;
      break;
    case Prop::Y:
      node.position.y = value.x;
      break;
    case Prop::Position:
      node.position = value;
      break;
    case Prop::ScaleX:
      node.scaleX = value.x;
      break;
    case Prop::ScaleY:
      node.scaleY = value.x;
      break;
    case Prop::Scale:
      node.scaleX = node.scaleY = value.x;
      break;
    case Prop::Angle:
      node.angle = value.x;
      break;
    case Prop::Z:
      SetZ(&node, value.x);
      break;
    case Prop::Alpha:
      node.alpha = value.x;
      return;
    case Prop::Color:
      node.color = Color::Grey(value.x);
      return;
    case Prop::Crop: {
      const Rect& all = node.picture.area;
      // The value is a percentage of the width, from the left: 25 of a picture 200 wide keeps the
      // first 50. The height stays whole.
      node.crop = Rect{all.x, all.y, all.w * value.x / 100, all.h};
      return;
    }
  }
  Changed();
}

// X and Y are parts of Position, as the two scales are of Scale: a new animation takes the whole or its part away.
bool Share(Prop a, Prop b) {
  const auto part = [](Prop whole, Prop other) {
    return (whole == Prop::Position && (other == Prop::X || other == Prop::Y)) ||
           (whole == Prop::Scale && (other == Prop::ScaleX || other == Prop::ScaleY));
  };
  // Asked both ways round, so the order of the two doesn't matter. X and Y don't share, and can
  // run side by side.
  return a == b || part(a, b) || part(b, a);
}

void StopAnimations(Node& node, Prop property) {
  // What is taken away goes with its end, which is then not called.
  std::erase_if(node.animations, [=](const Animated& old) { return Share(old.property, property); });
}

void Start(Node& node, Animated animation) {
  StopAnimations(node, animation.property);
  // The first value is written at once, so nothing shows the old one until the next tick.
  Apply(node, animation.property, At(animation.keys, animation.keys.front().time));
  animation.order = NextOrder();
  node.animations.push_back(std::move(animation));
  // Comes after the push, since Run passes over a node that has nothing to do.
  Run(&node);
}

// True when the animation is over.
bool Step(Node& node, Animated& animation, double seconds) {
  const double length = animation.keys.back().time;
  animation.time += seconds;
  if (animation.loop && length > 0) {
    // What runs over is kept: with a length of 2, 1.9 + 0.3 goes on at 0.2. A loop of length 0
    // would have no remainder, so it takes the other branch and stays at 0.
    animation.time = std::fmod(animation.time, length);
  } else if (animation.time > length - TINY) {
    animation.time = length;
  }
  Apply(node, animation.property, At(animation.keys, animation.time));
  // Comparing exactly works because the time was set to `length` itself above.
  return !animation.loop && animation.time == length;
}

// ---- sprite animations and videos

const Sequence* FindSequence(const Node& node, std::string_view name) {
  if (!node.sequences) return nullptr;
  const auto found = node.sequences->find(std::string(name));
  return found == node.sequences->end() ? nullptr : &found->second;
}

void TraceOnce(const std::string& text) {
  static std::set<std::string> traced;
  if (traced.insert(text).second) Trace(text);
}

void HideSubtitle() {
  Clock& clock = GetClock();
  // `subtitle` is empty exactly when none is shown, so this can be called at any time without
  // sending a needless message.
  if (clock.subtitle.empty()) return;
  clock.speaker = {};
  // The clock is cleared before the message goes out, so a receiver that comes back here finds
  // nothing left to hide.
  Send(Subtitle{false, std::exchange(clock.subtitle, {})});
}

void StartPlayback(Node& node, std::string_view name, bool loop, Callback end) {
  const Sequence* sequence = FindSequence(node, name);
  if (!sequence) TraceOnce(node.name + " has no animation \"" + std::string(name) + "\"");
  // An unknown name still plays, with a null sequence: it ends on its first tick, so whoever waits
  // for `end` isn't left hanging. The end of an earlier playback is dropped.
  node.playback = {sequence, 0, true, loop, std::move(end), NextOrder()};
  Run(&node);
}

// True when the playback has reached its end.
bool Step(Playback& playback, double seconds) {
  // Without a sequence the length is 0, and then even a loop ends.
  const double length = playback.sequence ? playback.sequence->length : 0;
  playback.time += seconds;
  if (playback.time < length - TINY) return false;
  if (playback.loop && length > 0) {
    // Parts that repeat at different lengths each keep their own pace, so the time of the whole just goes on.
    if (!playback.sequence->repeats) playback.time = std::fmod(playback.time, length);
    return false;
  }
  // The exact length is what makes SubtitleAt answer nothing for a video that is over.
  playback.time = length;
  playback.playing = false;
  return true;
}

std::string SubtitleAt(const Playback& playback) {
  if (!playback.sequence || playback.time >= playback.sequence->length) return {};
  for (const SubtitleDef& line : playback.sequence->subtitles) {
    // `end` is exclusive: of two lines from 1 to 2 and from 2 to 3, the second shows at 2. Where
    // lines overlap, the first in the list wins.
    if (line.begin <= playback.time && playback.time < line.end) return line.text;
  }
  return {};
}

// A subtitle goes with its line, and with the video when that is taken away. A pause keeps it.
void TickSubtitles(const std::vector<Object>& moving) {
  Clock& clock = GetClock();
  const Node* speaker = clock.speaker.Get();
  // Asks for the text at the speaker's time and not whether it plays, which is how a pause keeps
  // the subtitle.
  if (!speaker || !Hangs(*speaker) || SubtitleAt(speaker->playback) != clock.subtitle) HideSubtitle();
  for (const Object& object : moving) {
    const Node* node = object.Get();
    // Asked anew for each object, because code run earlier in the tick, or a receiver of a message
    // sent here, may have deleted it.
    if (!node || !node->playback.playing) continue;
    const std::string line = SubtitleAt(node->playback);
    if (line.empty() || line == clock.subtitle) continue;
    HideSubtitle();
    // Must follow HideSubtitle, which empties the speaker.
    clock.speaker = object;
    clock.subtitle = line;
    Send(Subtitle{true, line});
  }
}

// ---- ticks

bool Idle(const Node& node) { return node.animations.empty() && !node.playback.playing && !node.timer.playing; }

// Forgets what has come to rest, and answers the rest as far as it isn't parked.
std::vector<Object> FindMoving() {
  // A list of its own, because code called during the tick may start things and so add to
  // `running`.
  std::vector<Object> moving;
  std::erase_if(GetClock().running, [&](const Object& object) {
    Node* node = object.Get();
    if (!node) return true;
    node->running = !Idle(*node);
    // A parked node stays in `running` and is only left out of the answer; it goes on where it
    // stopped once it moves again.
    if (node->running && Moves(*node)) moving.push_back(object);
    return !node->running;
  });
  return moving;
}

// A timer that an earlier one of this tick stops, starts again or deletes doesn't fire.
bool TickTimers(const std::vector<Object>& moving, double seconds, uint64_t lastStarted) {
  struct Due {
    long since;  // microseconds
    uint64_t order;
    Object object;
  };
  std::vector<Due> due;
  for (const Object& object : moving) {
    // Needs no check for null: FindMoving has just found these nodes, and no callback has run
    // since.
    TimerState& timer = object.Get()->timer;
    // What was started after `lastStarted` was taken waits for a later tick, or it would be
    // charged for time before its start.
    if (!timer.playing || timer.order > lastStarted) continue;
    timer.seconds += timer.stopwatch ? seconds : -seconds;
    if (!timer.stopwatch && timer.seconds < TINY)
      due.push_back({std::lround(-timer.seconds * 1e6), timer.order, object});
  }
  // The longest overdue goes first: with 0.1 s and 0.25 s left, a tick of 0.3 s makes them 200000
  // and 50000 microseconds late. Whole microseconds hide the rounding of sums, so timers due
  // together fire in the order of their start.
  std::sort(due.begin(), due.end(),
            [](const Due& a, const Due& b) { return a.since != b.since ? a.since > b.since : a.order < b.order; });
  for (const Due& entry : due) {
    Node* node = entry.object.Get();
    // A timer started again has a new number, which tells it from the one that was due.
    if (!node || !node->timer.playing || node->timer.order != entry.order || !Moves(*node)) continue;
    node->timer.playing = false;
    node->timer.seconds = 0;
    // The timer is put to rest and its end taken out before the call, so the code can start the
    // same timer anew. False breaks off the whole tick.
    if (!Dispatch(std::exchange(node->timer.end, {}))) return false;
  }
  return true;
}

// All values are written and all ends collected before the first end is told, so that none is lost to an earlier one.
bool TickAnimations(const std::vector<Object>& moving, double seconds, uint64_t lastStarted) {
  struct Ending {
    uint64_t order;
    Callback code;
  };
  std::vector<Ending> endings;
  for (const Object& object : moving) {
    Node* node = object.Get();
    // The timers have run since the list was made, and may have deleted or parked this node.
    if (!node || !Moves(*node)) continue;
    for (Animated& animation : node->animations) {
      if (animation.order > lastStarted || !Step(*node, animation, seconds)) continue;
      endings.push_back({animation.order, std::move(animation.end)});
      // Marked and not erased here, as erasing would upset the loop over the same vector.
      animation.order = 0;
    }
    std::erase_if(node->animations, [](const Animated& animation) { return animation.order == 0; });
    Playback& playback = node->playback;
    // Step comes last, because it moves the time: a playback that is paused or too new must not
    // get there.
    if (playback.playing && playback.order <= lastStarted && Step(playback, seconds)) {
      endings.push_back({playback.order, std::exchange(playback.end, {})});
    }
  }
  // Ends are told in the order in which their animations were started, across all objects. The
  // first that answers false keeps the rest from being told.
  std::sort(endings.begin(), endings.end(), [](const Ending& a, const Ending& b) { return a.order < b.order; });
  return std::all_of(endings.begin(), endings.end(), [](const Ending& ending) { return Dispatch(ending.code); });
}

}  // namespace

void Run(Node* node) {
  // Call this only after the animation, playback or timer is set: an idle node isn't taken in.
  if (node->running || Idle(*node)) return;
  node->running = true;
  GetClock().running.emplace_back(node);
}

void Wake(Node& node) {
  if (node.kind == Kind::Particles) Object(&node).StartStopwatch();
  if (!node.sequences) return;
  // "DoAnim" comes first, then the first sequence marked `atRest`; with neither, the playback
  // stays as it is.
  auto first = node.sequences->find("DoAnim");
  if (first == node.sequences->end())
    first = std::ranges::find_if(*node.sequences, [](const auto& entry) { return entry.second.atRest; });
  if (first == node.sequences->end()) return;
  // Set without `playing`, so the object shows this sequence standing still. One that repeats is
  // started right after.
  node.playback.sequence = &first->second;
  if (first->second.repeats) Object(&node).PlayLoop(first->first);
}

uint64_t LastStarted() { return GetClock().order; }

bool TickScene(double seconds, uint64_t lastStarted) {
  // All steps share this one list, so an object that begins to move during the tick waits for the
  // next. Subtitles come last, as they go by the times the animations have just written.
  const std::vector<Object> moving = FindMoving();
  if (!TickTimers(moving, seconds, lastStarted) || !TickAnimations(moving, seconds, lastStarted)) return false;
  TickSubtitles(moving);
  return true;
}

// ---- an object's animations

double Object::Value(Prop property) const {
  switch (property) {
    case Prop::X:
    case Prop::Position:
      return Position().x;
    case Prop::Y:
      return Position().y;
    case Prop::ScaleX:
    case Prop::Scale:
      return ScaleX();
    case Prop::ScaleY:
      return ScaleY();
    case Prop::Angle:
      return Angle();
    case Prop::Z:
      return Z();
    case Prop::Alpha:
      return Alpha();
    case Prop::Color:
      return GetColor().r;
    case Prop::Crop: {
      const Node* node = Get();
      // Turns the width back into a percentage: a crop 50 wide of a picture 200 wide gives 25.
      // Without a crop, all 100 is seen.
      return node && node->crop && node->picture.area.w > 0 ? 100 * node->crop->w / node->picture.area.w : 100;
    }
  }
  return 0;
}

const Object& Object::SetTimeOf(Object other) const {
  if (Node* node = Get()) node->timeOf = other;
  return *this;
}

const Object& Object::Animate(Prop property, std::vector<Key> keys, Callback end) const {
  if (Node* node = Get(); node && !keys.empty()) {
    Start(*node, {.property = property, .keys = std::move(keys), .end = std::move(end)});
  } else if (end) {
    // Without an object or keys, the end still comes, by a timer and not from within this call, so
    // a chain of steps doesn't break off.
    After(0, std::move(end));
  }
  return *this;
}
const Object& Object::AnimateTo(Prop property, double to, double seconds, int ease, Callback end) const {
  // Starts from the present value, even in the middle of another animation. With `seconds` 0 both
  // keys lie at 0 and the later counts, so `to` is written at once.
  return Animate(property, {{0, ease, Value(property)}, {seconds, ease, to}}, std::move(end));
}
const Object& Object::MoveTo(Vec place, double seconds, int ease, Callback end) const {
  // Place needs both coordinates in its keys, which AnimateTo with its single value can't give.
  const Vec from = Position();
  return Animate(Prop::Position, {{0, ease, from.x, from.y}, {seconds, ease, place.x, place.y}}, std::move(end));
}
const Object& Object::AnimateLoop(Prop property, std::vector<Key> keys) const {
  if (Node* node = Get(); node && !keys.empty()) {
    // After the last key comes the start again, so the value jumps unless the two agree.
    Start(*node, {.property = property, .keys = std::move(keys), .loop = true});
  }
  return *this;
}
const Object& Object::StopAnimation(Prop property) const {
  // The value stays where it is, and the end isn't called.
  if (Node* node = Get()) StopAnimations(*node, property);
  return *this;
}
bool Object::Animating(Prop property) const {
  const Node* node = Get();
  return node && std::any_of(node->animations.begin(), node->animations.end(),
                             [=](const Animated& animation) { return Share(animation.property, property); });
}

const Object& Object::Play(std::string_view sequence, Callback end) const {
  if (Node* node = Get()) {
    StartPlayback(*node, sequence, false, std::move(end));
  } else if (end) {
    After(0, std::move(end));
  }
  return *this;
}
const Object& Object::PlayLoop(std::string_view sequence) const {
  if (Node* node = Get()) StartPlayback(*node, sequence, true, {});
  return *this;
}
const Object& Object::Pause() const {
  // Time and end are kept, so Resume goes on from here and the end is still told.
  if (Node* node = Get()) node->playback.playing = false;
  return *this;
}
const Object& Object::Resume() const {
  if (Node* node = Get(); node && node->playback.sequence) {
    node->playback.playing = true;
    Run(node);
  }
  return *this;
}
const Object& Object::Stop() const {
  if (Node* node = Get()) {
    node->playback.playing = false;
    // Unlike after a pause, the end is gone for good, even if Resume follows.
    node->playback.end = {};
    if (*this == GetClock().speaker) HideSubtitle();
  }
  return *this;
}
bool Object::Playing() const {
  const Node* node = Get();
  return node && node->playback.playing;
}
int Object::Frame() const {
  const Node* node = Get();
  return node ? static_cast<int>(std::lround(node->playback.time * FRAMES_PER_SECOND)) : 0;
}
const Object& Object::SetFrame(int frame) const {
  if (Node* node = Get(); node && node->playback.sequence) {
    // Frame 45 is 1.5 s; a frame past the end is held at the length. Whether it plays doesn't
    // change.
    node->playback.time = std::clamp(frame / FRAMES_PER_SECOND, 0., node->playback.sequence->length);
  }
  return *this;
}
double Object::Length(std::string_view sequence) const {
  const Node* node = Get();
  const Sequence* found = node ? FindSequence(*node, sequence) : nullptr;
  return found ? found->length : 0;
}

// ---- an object's timer

const Object& Object::StartTimer(double seconds, Callback end) const {
  if (Node* node = Get()) {
    // An object has one timer, which is also its stopwatch: starting either replaces the other,
    // and a replaced end isn't called.
    node->timer = {seconds, true, false, std::move(end), NextOrder()};
    Run(node);
  }
  return *this;
}
const Object& Object::StartStopwatch(double from) const {
  if (Node* node = Get()) {
    node->timer = {from, true, true, {}, NextOrder()};
    Run(node);
  }
  return *this;
}
const Object& Object::StopTimer() const {
  if (Node* node = Get()) node->timer.playing = false;
  return *this;
}
double Object::TimerSeconds() const {
  const Node* node = Get();
  // A timer that is due may stand a little below zero until it fires.
  return node ? std::max(0., node->timer.seconds) : 0;
}

void After(double seconds, Callback code, Object parent) {
  // The timer is an object in the tree, so it waits while its parent is inactive.
  const Object timer = Create(Kind::Timer, "", parent ? parent : Stage());
  timer.StartTimer(seconds, [timer, code = std::move(code)] {
    timer.Delete();
    code();
  });
}

}  // namespace engine
