// What an Object stands for. Only the engine's own files include this: the tree (object.cpp), time (animation.cpp), input
// (input.cpp) and drawing (draw.cpp) work on nodes, everyone else on Objects.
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
  mutable std::optional<Rect> drawn;  // measured when first asked for
};

struct Node {
  std::string name;
  Kind kind = Kind::Group;
  uint32_t slot = 0, generation = 0;
  Node* parent = nullptr;
  std::vector<Node*> children;  // in the order in which they were attached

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

  std::vector<Animated> animations;
  std::shared_ptr<const std::map<std::string, Sequence>> sequences;  // shared by clones
  Playback playback;
  TimerState timer;
  TextState text;
  Handlers handlers;
};

// The roots of what is drawn. Everything else is detached.
Node* Root();
Node* FindNode(std::string_view name);

}  // namespace engine
