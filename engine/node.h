// What an Object stands for: the tree (object.cpp), time (animation.cpp), input (input.cpp) and drawing (draw.cpp) work
// on nodes, everyone else on Objects. Only the engine's own files and tests include this.
#pragma once

#include <map>
#include <memory>
#include <optional>

#include "engine/document.h"

namespace engine {

struct Animated {
  Prop property;
  std::vector<Key> keys;
  double time = 0;
  bool loop = false;
  Callback end = {};
  uint64_t order = 0;  // when it was started: end callbacks run in this order
};

struct Playback {
  const Sequence* sequence = nullptr;
  double time = 0;
  bool playing = false, loop = false;
  Callback end;
  uint64_t order = 0;
};

struct TimerState {
  double seconds = 0;
  bool playing = false, stopwatch = false;
  Callback end;
  uint64_t order = 0;
};

struct TextState {
  std::string id = {};
  std::vector<std::string> params = {};
  double size = 24, width = 0;
  int align = 0;
  Color color = {}, outlineColor = {};
  double outline = 0;
  bool bold = false;
  bool typed = false;                      // by the player: shown letter by letter, never looked up
  size_t caret = 0;                        // in what is typed, in bytes
  mutable std::optional<Rect> drawn = {};  // measured when first asked for
};

struct Node {
  std::string name;
  Kind kind = Kind::Group;
  uint32_t slot = 0, generation = 0;
  Node* parent = nullptr;
  std::vector<Node*> children;  // in drawing order: by z, then by attachment
  uint64_t attached = 0;        // a running number of attachments

  Vec position;
  double z = 0, scaleX = 1, scaleY = 1, angle = 0, alpha = 1;
  Color color;
  bool visible = true, active = true, input = true, additive = false;
  Drag drag = Drag::None;
  PictureDef picture;
  std::vector<std::vector<Vec>> hit;
  std::optional<Rect> crop;
  Object mask;
  std::optional<std::array<Vec, 16>> grid;
  std::map<std::string, std::string, std::less<>> data;

  bool running = false;  // listed for the ticks, because something of it may move
  Object timeOf;         // stands still with that object instead of with its own place
  std::vector<Animated> animations;
  std::shared_ptr<const std::map<std::string, Sequence>> sequences;  // shared by clones
  Playback playback;
  TimerState timer;
  TextState text;
  Handlers handlers;
};

// ---- the tree (object.cpp)

// Everything drawn hangs under it. It has no name.
Node* Root();
Node* FindNode(std::string_view name);
// A new node takes the place of one of the same name.
Node* MakeNode(const ObjectDef& def);
// Takes the subtree with its pending callbacks.
void DeleteNode(Node* node);
void AttachNode(Node* node, Node* parent);
void SetZ(Node* node, double z);
void ClearScene();
bool Hangs(const Node& node);
// Lets presses through to itself and its children, as far as its own properties go.
bool IsOpen(const Node& node);

Matrix LocalMatrix(const Node& node);
Matrix WorldMatrix(const Node& node);
// What the node itself covers, about its own origin: its picture, text or frame.
Rect DrawnArea(const Node& node);

// Counts up whenever something may have come under the pointer, or gone.
void Changed();
uint64_t Changes();

// ---- time (animation.cpp)

// Starts what moves from the beginning: endless animations and particles.
void Wake(Node& node);
// Lists a node for the ticks.
void Run(Node* node);
// The number of what was started last. What a tick itself starts waits for the next one.
uint64_t LastStarted();
// Timers, then animations, as far as they were started before. False when a callback has switched the level.
bool TickScene(double seconds, uint64_t lastStarted);

// ---- input (input.cpp)

// Input keeps up with things that move or go under a resting pointer.
void TickInput();
void ResetInput();
// The text entry that the player writes into; nullptr when none is shown.
const Node* TypedInto();
// The node is about to be deleted.
void PointerLoses(const Node& node);

// ---- the level (engine.cpp)

// Runs what time or the player has caused, and after it a level switch that it asked for. False when the level has
// changed: nothing from before is left then.
bool Dispatch(const Callback& code);

}  // namespace engine
