// Everything that moves by itself: property animations, sprite animations and videos, timers.
#include <algorithm>
#include <cmath>

#include "engine/bus.h"
#include "engine/node.h"
#include "engine/platform.h"

namespace engine {
namespace {

constexpr double kFramesPerSecond = 30;

uint64_t order = 0;
std::vector<Object> running;

double Ease(int code, double t) {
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
  const auto next =
      std::upper_bound(keys.begin(), keys.end(), time, [](double t, const Key& key) { return t < key.time; });
  if (next == keys.begin()) return {next->value, next->y};
  const Key& from = *(next - 1);
  if (next == keys.end()) return {from.value, from.y};
  const double share = Ease(next->ease ? next->ease : from.ease, (time - from.time) / (next->time - from.time));
  return {from.value + (next->value - from.value) * share, from.y + (next->y - from.y) * share};
}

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
    case Prop::Alpha:
      node.alpha = value.x;
      break;
    case Prop::Color:
      node.color = Color::Grey(value.x);
      break;
    case Prop::Z:
      node.z = value.x;
      SortByZ(&node);
      break;
  }
  Changed();
}

// X and Y are parts of Position, as the two scales are of Scale: a new animation takes the whole or its part away.
bool Share(Prop a, Prop b) {
  const auto part = [](Prop whole, Prop other) {
    return (whole == Prop::Position && (other == Prop::X || other == Prop::Y)) ||
           (whole == Prop::Scale && (other == Prop::ScaleX || other == Prop::ScaleY));
  };
  return a == b || part(a, b) || part(b, a);
}

void Start(Node& node, Prop property, std::vector<Key> keys, bool loop, Callback end) {
  if (keys.empty()) keys.push_back({0, Linear, 0});
  std::erase_if(node.animations, [=](const Animated& old) { return Share(old.property, property); });
  Apply(node, property, {keys.front().value, keys.front().y});
  node.animations.push_back({property, std::move(keys), 0, loop, std::move(end), NextOrder()});
  Run(&node);
}

const Sequence* FindSequence(const Node& node, std::string_view name) {
  if (!node.sequences) return nullptr;
  const auto found = node.sequences->find(std::string(name));
  return found == node.sequences->end() ? nullptr : &found->second;
}

void StartPlayback(Node& node, std::string_view name, bool loop, Callback end) {
  const Sequence* sequence = FindSequence(node, name);
  if (!sequence) Trace(node.name + " has no animation \"" + std::string(name) + "\"");
  node.playback = {sequence, 0, true, loop, std::move(end), NextOrder()};
  Run(&node);
  Changed();
}

// Sends the subtitles that begin or end between two times of a video.
void SendSubtitles(const Playback& playback, double before) {
  if (!playback.sequence) return;
  for (const SubtitleDef& line : playback.sequence->subtitles) {
    if (line.end > before && line.end <= playback.time) Send(Subtitle{false, line.text});
    if (line.begin >= before && line.begin < playback.time) Send(Subtitle{true, line.text});
  }
}

void HideSubtitle(const Node& node) {
  const Playback& now = node.playback;
  if (!now.playing || !now.sequence) return;
  for (const SubtitleDef& line : now.sequence->subtitles) {
    if (line.begin < now.time && line.end > now.time) Send(Subtitle{false, line.text});
  }
}

struct Ending {
  uint64_t order;
  Callback code;
};

bool Runs(const Node* node) {
  for (; node->parent; node = node->parent) {
    if (!node->active) return false;
  }
  return node == Root();
}

bool Idle(const Node& node) { return node.animations.empty() && !node.playback.playing && !node.timer.playing; }

void TickTimer(Node& node, double seconds, uint64_t now, std::vector<Ending>& endings) {
  TimerState& timer = node.timer;
  if (!timer.playing || timer.order > now) return;
  if (timer.stopwatch) {
    timer.seconds += seconds;
    return;
  }
  timer.seconds -= seconds;
  if (timer.seconds > 1e-9) return;
  timer.seconds = 0;
  timer.playing = false;
  endings.push_back({timer.order, std::move(timer.end)});
  timer.end = {};
}

void TickAnimations(Node& node, double seconds, uint64_t now, std::vector<Ending>& endings) {
  for (Animated& animation : node.animations) {
    if (animation.order > now) continue;
    const double length = animation.keys.back().time;
    animation.time += seconds;
    if (animation.loop && length > 0) animation.time = std::fmod(animation.time, length);
    Apply(node, animation.property, At(animation.keys, std::min(animation.time, length)));
    if (!animation.loop && animation.time >= length - 1e-9) endings.push_back({animation.order, animation.end});
  }
  std::erase_if(node.animations, [=](const Animated& animation) {
    return !animation.loop && animation.order <= now && animation.time >= animation.keys.back().time - 1e-9;
  });
}

void TickPlayback(Node& node, double seconds, uint64_t now, std::vector<Ending>& endings) {
  Playback& playback = node.playback;
  if (!playback.playing || playback.order > now) return;
  const double length = playback.sequence ? playback.sequence->length : 0, before = playback.time;
  playback.time += seconds;
  SendSubtitles(playback, before);
  Changed();
  if (playback.time < length - 1e-9) return;
  if (playback.loop && length > 0) {
    // Loops of different lengths inside one animation each keep their own pace, so their time just goes on.
    if (!playback.sequence->repeats) playback.time = std::fmod(playback.time, length);
    return;
  }
  playback.time = length;
  playback.playing = false;
  endings.push_back({playback.order, std::move(playback.end)});
  playback.end = {};
}

// Ends run in the order in which things were started, whatever an earlier one did to the object of a later one.
void RunEndings(std::vector<Ending>& endings) {
  std::sort(endings.begin(), endings.end(), [](const Ending& a, const Ending& b) { return a.order < b.order; });
  for (const Ending& ending : endings) ending.code();
}

}  // namespace

uint64_t NextOrder() { return ++order; }

void Run(Node* node) {
  if (node->running) return;
  node->running = true;
  running.emplace_back(node);
}

void TickScene(double seconds) {
  const uint64_t now = order;
  std::erase_if(running, [](const Object& object) {
    Node* node = object.Get();
    if (node && Idle(*node)) node->running = false;
    return !node || !node->running;
  });
  std::vector<Ending> endings;
  const auto tickAll = [&](auto tick) {
    for (size_t i = 0; i < running.size(); ++i) {
      if (Node* node = running[i].Get(); node && Runs(node)) tick(*node, seconds, now, endings);
    }
    RunEndings(endings);
    endings.clear();
  };
  tickAll(TickTimer);
  tickAll([](Node& node, double time, uint64_t begun, std::vector<Ending>& ends) {
    TickAnimations(node, time, begun, ends);
    TickPlayback(node, time, begun, ends);
  });
}

void SetFrameTime(Node& node, double time) {
  const double length = node.playback.sequence ? node.playback.sequence->length : 0;
  node.playback.time = std::clamp(time, 0., length);
  Changed();
}

// ---- property animations

const Object& Object::Animate(Prop property, std::vector<Key> keys, Callback end) const {
  if (Node* node = Get()) {
    Start(*node, property, std::move(keys), false, std::move(end));
  } else {
    After(0, std::move(end));
  }
  return *this;
}
const Object& Object::AnimateLoop(Prop property, std::vector<Key> keys) const {
  if (Node* node = Get()) Start(*node, property, std::move(keys), true, {});
  return *this;
}
const Object& Object::StopAnimation(Prop property) const {
  if (Node* node = Get()) {
    std::erase_if(node->animations, [=](const Animated& old) { return Share(old.property, property); });
  }
  return *this;
}
bool Object::Animating(Prop property) const {
  const Node* node = Get();
  return node && std::any_of(node->animations.begin(), node->animations.end(),
                             [=](const Animated& animation) { return Share(animation.property, property); });
}

// ---- sprite animations and videos

const Object& Object::Play(std::string_view sequence, Callback end) const {
  if (Node* node = Get()) {
    StartPlayback(*node, sequence, false, std::move(end));
  } else {
    After(0, std::move(end));
  }
  return *this;
}
const Object& Object::PlayLoop(std::string_view sequence) const {
  if (Node* node = Get()) StartPlayback(*node, sequence, true, {});
  return *this;
}
const Object& Object::Pause() const {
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
    HideSubtitle(*node);
    node->playback.playing = false;
    node->playback.end = {};
  }
  return *this;
}
bool Object::Playing() const {
  const Node* node = Get();
  return node && node->playback.playing;
}
int Object::Frame() const {
  const Node* node = Get();
  return node ? static_cast<int>(std::lround(node->playback.time * kFramesPerSecond)) : 0;
}
const Object& Object::SetFrame(int frame) const {
  if (Node* node = Get()) SetFrameTime(*node, frame / kFramesPerSecond);
  return *this;
}
double Object::Length(std::string_view sequence) const {
  const Node* node = Get();
  const Sequence* found = node ? FindSequence(*node, sequence) : nullptr;
  return found ? found->length : 0;
}

// ---- timers

const Object& Object::StartTimer(double seconds, Callback end) const {
  if (Node* node = Get()) {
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
  return node ? node->timer.seconds : 0;
}

void After(double seconds, Callback code, Object parent) {
  const Object timer = Create(Kind::Timer, "", parent);
  timer.StartTimer(seconds, [timer, code = std::move(code)] {
    timer.Delete();
    code();
  });
}

}  // namespace engine
