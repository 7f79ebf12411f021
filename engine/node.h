// What an Object stands for. Only the engine's own files include this: the tree (object.cpp), time (animation.cpp),
// input (input.cpp) and drawing (draw.cpp) work on nodes, everyone else on Objects.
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
  Callback end;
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
  std::string id;
  std::vector<std::string> params;
  double size = 24, width = 0;
  int align = 0;
  Color color;
  bool bold = false;
  size_t caret = 0;                   // of a text entry, in bytes
  mutable std::optional<Rect> drawn;  // measured when first asked for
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
  std::vector<Animated> animations;
  std::shared_ptr<const std::map<std::string, Sequence>> sequences;  // shared by clones
  Playback playback;
  TimerState timer;
  TextState text;
  Handlers handlers;
};

// Everything drawn hangs under it. It has no name.
Node* Root();
Node* FindNode(std::string_view name);
Node* MakeNode(const ObjectDef& def);
// Takes the subtree with its pending callbacks.
void DeleteNode(Node* node);
void AttachNode(Node* node, Node* parent);
void SortByZ(Node* node);
void ClearScene();

Matrix LocalMatrix(const Node& node);
Matrix WorldMatrix(const Node& node);
// What the node itself covers, about its own origin: its picture, text or frame.
Rect DrawnArea(const Node& node);

// The next running number. What was started before a tick began moves in that tick, what it starts itself waits.
uint64_t NextOrder();
// Lists a node for the ticks.
void Run(Node* node);
void TickScene(double seconds);
void SetFrameTime(Node& node, double time);

// Counts up with every change of the scene, so that hovering and drawing know whether anything is new.
void Changed();
uint64_t Changes();

// Input keeps up with things that move or go under a resting pointer.
void TickInput();
void ResetInput();
void BeginDrag(Node* node);
void FinishDrag(Node* node);

}  // namespace engine
