// A named thing of the scene: a picture, a group, a text, a timer, an animation. Object("spr_lamp") finds it, wherever
// it hangs; calls on a name that no document has do nothing, and reads give the neutral value. An Object is a light
// handle: copy it, keep it, and it turns empty when the thing is deleted.
#pragma once

#include <array>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "engine/callback.h"
#include "engine/geometry.h"

namespace engine {

struct Node;

enum class Kind { Group, Picture, Text, TextEntry, Animation, Video, Particles, Timer, Grid };

// Crop is how much of the picture's width is seen, from the left, in per cent.
enum class Prop { X, Y, Position, Z, ScaleX, ScaleY, Scale, Angle, Alpha, Color, Crop };

enum Ease { Linear = 0, SlowStart = 1, SlowEnd = 2, SlowBoth = 3 };

// One point of an animation: at `time` seconds the property is `value` (`y` is the second value of Position).
struct Key {
  double time;
  int ease;
  double value;
  double y = 0;
};

// What happens to an object after a drag: Move leaves it where it was dropped, Return flies it back unless the drop
// handler moved or removed it, Report never moves it and only tells where the pointer goes.
enum class Drag { None, Move, Return, Report };

struct Handlers {
  Callback press, enter, leave, dragStart, drag, drop;
};

class Object {
 public:
  Object() : slot_(0), generation_(0) {}
  Object(std::string_view name);
  Object(const std::string& name) : Object(std::string_view(name)) {}
  Object(const char* name) : Object(std::string_view(name)) {}

  explicit operator bool() const { return Get() != nullptr; }
  friend bool operator==(Object, Object) = default;

  const std::string& Name() const;
  Kind GetKind() const;
  // A `data-...` attribute of the document, "" when absent: Data("target").
  const std::string& Data(std::string_view key) const;
  // The same as a number: Number("width").
  double Number(std::string_view key, double otherwise = 0) const;
  const Object& SetData(std::string_view key, std::string_view value) const;

  // The tree. Attaching keeps the local values; a detached object keeps its state and stands still.
  Object Parent() const;
  std::vector<Object> Children() const;
  void Attach(Object parent) const;
  void Detach() const;
  void Delete() const;
  // A copy of the whole subtree, every name with the suffix, under the same parent or the given one.
  Object Clone(std::string_view suffix, Object parent = {}) const;
  bool Within(Object ancestor) const;
  // Hangs in the tree that is drawn, whatever its visibility.
  bool InScene() const;

  Vec Position() const;
  Vec FieldPosition() const;
  Vec PositionIn(Object other) const;
  // The middle of what it covers, on the field.
  Vec FieldMiddle() const;
  double Z() const;
  double ScaleX() const;
  double ScaleY() const;
  double Angle() const;
  double Alpha() const;
  Color GetColor() const;
  bool Visible() const;
  bool Active() const;
  bool Input() const;
  // True while it hangs in the drawn tree and active and input also hold for every ancestor, so that a press could
  // reach it. What is invisible still takes input.
  bool TakesInput() const;
  // A property as the number that animations know it by.
  double Value(Prop property) const;

  const Object& SetPosition(Vec position) const;
  const Object& SetX(double x) const;
  const Object& SetY(double y) const;
  const Object& SetZ(double z) const;
  const Object& SetScale(double both) const;
  const Object& SetScale(double x, double y) const;
  const Object& SetAngle(double radians) const;
  const Object& SetAlpha(double alpha) const;
  const Object& SetColor(Color color) const;
  const Object& SetVisible(bool on) const;
  const Object& SetActive(bool on) const;
  const Object& SetInput(bool on) const;
  // Active, visible and input together.
  const Object& SetOn(bool on) const;

  // Pictures. A path names a picture of a document ("assets/interface/resources/item_back"); "" shows none.
  const std::string& Picture() const;
  const Object& SetPicture(std::string_view path) const;
  // What is drawn of the object itself, about its own origin: the picture, the text or the frame.
  Rect Drawn() const;
  // The hit area, or else what is drawn, or else the areas of the children.
  Rect HitArea() const;
  // Where a press on it surely lands: the area's middle, or that of its largest piece, for it may be bent or in pieces.
  Vec HitPoint() const;
  const Object& SetHitArea(Rect area) const;
  const Object& SetCrop(Rect area) const;
  const Object& SetAdditive(bool on) const;
  // Particles are seen only where `shape` has its picture.
  const Object& SetMask(Object shape) const;
  // Sixteen corners, row by row, that stretch a nine-slice picture.
  const Object& SetGrid(const std::array<Vec, 16>& corners) const;

  // Text. The id is looked up in the string tables; an unknown id is shown as it is. Parameters replace %0 to %4.
  // A text entry with the data "proposal" loses its text to the first letter typed.
  const std::string& Text() const;
  const Object& SetText(std::string_view id, std::vector<std::string> params = {}) const;
  const Object& SetTextSize(double size) const;
  // Longer lines are broken.
  const Object& SetTextWidth(double width) const;

  // All that moves stands still while it is parked or inactive. In the time of another object it stands still with that
  // one instead.
  const Object& SetTimeOf(Object other) const;

  // Property animations: one for each property, a new one replaces the old and drops its end callback. The end of one
  // on an object that doesn't exist comes on the next tick, so that no story waits for it.
  const Object& Animate(Prop property, std::vector<Key> keys, Callback end = {}) const;
  // From what the property is now. MoveTo does this for the position.
  const Object& AnimateTo(Prop property, double to, double seconds, int ease = Linear, Callback end = {}) const;
  const Object& MoveTo(Vec place, double seconds, int ease = Linear, Callback end = {}) const;
  const Object& AnimateLoop(Prop property, std::vector<Key> keys) const;
  const Object& StopAnimation(Prop property) const;
  bool Animating(Prop property) const;

  // Sprite animations and videos. The end is reported when they reach it by themselves, not when they are stopped.
  const Object& Play(std::string_view sequence = "DoAnim", Callback end = {}) const;
  const Object& PlayLoop(std::string_view sequence = "DoAnim") const;
  const Object& Pause() const;
  const Object& Resume() const;
  // Holds the frame like a pause, and drops the end callback.
  const Object& Stop() const;
  bool Playing() const;
  int Frame() const;
  const Object& SetFrame(int frame) const;
  // Seconds of a sequence, 0 when there is none.
  double Length(std::string_view sequence = "DoAnim") const;

  // Timers. Starting again replaces time and callback; stopping keeps the time that is left.
  const Object& StartTimer(double seconds, Callback end = {}) const;
  const Object& StartStopwatch(double from = 0) const;
  const Object& StopTimer() const;
  // Seconds left, or seconds counted by a stopwatch.
  double TimerSeconds() const;

  // Input. A press goes to the front-most object under the pointer that takes input, or, when that has no press
  // handler, to the nearest object around it that has one; enter and leave likewise. So a button's parts need no
  // handlers, and what only decorates has its input off.
  const Object& OnPress(Callback code) const;
  const Object& OnEnter(Callback code) const;
  const Object& OnLeave(Callback code) const;
  const Object& OnDragStart(Callback code) const;
  const Object& OnDrag(Callback code) const;
  const Object& OnDrop(Callback code) const;
  Handlers GetHandlers() const;
  const Object& SetHandlers(Handlers handlers) const;
  Drag GetDrag() const;
  const Object& SetDrag(Drag drag) const;
  // By code: the object jumps to the pointer and reports the start at once, and the drop when the player lets go.
  const Object& StartDrag() const;
  const Object& EndDrag() const;

  // The engine's own view of the thing; game code has no use for it.
  Node* Get() const;
  explicit Object(const Node* node);

 private:
  uint32_t slot_, generation_;
};

Object Create(Kind kind, std::string_view name, Object parent = {});

// Where the pointer is, on the field.
Vec Pointer();

// The hit areas overlap on the field, and both hang in the drawn tree.
bool Overlap(Object a, Object b);

// Reads the pictures of a subtree before they are needed, so that it can be shown without a stutter.
void Preload(Object object);

// The object that everything drawn hangs under. It is empty after a level switch.
Object Stage();

// Runs `code` once after `seconds`, on a nameless timer under `parent`: it stands still while the parent does.
void After(double seconds, Callback code, Object parent = Stage());

}  // namespace engine
