/*
 * Keeps the nodes of the scene in numbered slots that own them, and lets other code reach them
 * through handles. A name is looked up once, in an index beside the slots, and becomes a slot
 * number with a generation; each later read or write goes through Get(), which finds the node or
 * nothing. New nodes, whether from a document, from code or as copies, come by way of NewNode, and
 * they hang under one another by plain pointers, sorted for drawing. They go through DeleteNode,
 * which keeps tree, names and slots in step. Setters of what is seen or pressed count up a shared
 * number through Changed.
 */
#include "engine/object.h"

#include <algorithm>
#include <unordered_map>

#include "engine/node.h"
#include "engine/text.h"

namespace engine {
namespace {

// Together with std::equal_to<> this lets the index be searched with a string_view, without
// building a string for each lookup. The standard gives a string and a view of the same characters
// the same hash.
struct NameHash {
  using is_transparent = void;
  size_t operator()(std::string_view name) const { return std::hash<std::string_view>()(name); }
};

// A handle names a slot and the generation of its tenant, so that it turns empty when the tenant goes.
struct Slot {
  // The only owner. The node lives on the heap, so pointers to it hold when the vector of slots
  // grows and moves its elements.
  std::unique_ptr<Node> node;
  // Begins at 1, while an empty handle carries 0.
  uint32_t generation = 1;
};

struct Tree {
  std::vector<Slot> slots = std::vector<Slot>(1);  // slot 0 stays empty: it is what a default handle names
  std::vector<uint32_t> freeSlots;
  // Nodes without a name are not listed, so the empty name finds nothing, not even the root.
  std::unordered_map<std::string, Node*, NameHash, std::equal_to<>> names;
  Node* root = nullptr;
  uint64_t attachments = 0, changes = 0;
};

// Made when first asked for: the state of a module may name objects before main begins.
Tree& GetTree() {
  static Tree tree;
  return tree;
}

const std::string NO_TEXT;

// By value: it may be the name of the very node that goes.
Node* NewNode(std::string name) {
  // The old tenant goes first, with its whole subtree, so that a name never stands for two nodes
  // and the slot just freed can be used again.
  if (Node* old = FindNode(name)) DeleteNode(old);
  Tree& tree = GetTree();
  if (tree.freeSlots.empty()) {
    tree.freeSlots.push_back(static_cast<uint32_t>(tree.slots.size()));
    tree.slots.emplace_back();
  }
  const uint32_t number = tree.freeSlots.back();
  tree.freeSlots.pop_back();
  // Taken only after the vector has grown, because growing would leave the reference dangling.
  Slot& slot = tree.slots[number];
  slot.node = std::make_unique<Node>();
  slot.node->name = std::move(name);
  slot.node->slot = number;
  slot.node->generation = slot.generation;
  if (!slot.node->name.empty()) tree.names[slot.node->name] = slot.node.get();
  return slot.node.get();
}

// The node stays alive in its slot, with its state and its children, until it is deleted or
// attached again.
void DetachNode(Node* node) {
  if (!node->parent) return;
  std::erase(node->parent->children, node);
  node->parent = nullptr;
  Changed();
}

// Puts a node among its siblings by z; among equals the one attached later lies on top.
void Place(Node* node) {
  // The search needs the siblings sorted already. With z of 0, 0 and 5, a newly attached node of z
  // 0 goes in at index 2, behind its equals and before the 5.
  auto& siblings = node->parent->children;
  const auto before = [](const Node* a, const Node* b) {
    return a->z != b->z ? a->z < b->z : a->attached < b->attached;
  };
  siblings.insert(std::upper_bound(siblings.begin(), siblings.end(), node, before), node);
}

// A node counts as within itself. The walk ends at the ancestor, or at null above the topmost
// node, which reads as false.
bool IsWithin(const Node* node, const Node* ancestor) {
  while (node && node != ancestor) node = node->parent;
  return node;
}

// What runs on the original goes on in the copy too, but tells nobody of its end a second time.
void CopyState(const Node& source, Node& copy) {
  // The state is prepared aside and moved over in one go. The copy keeps its own name, slot and
  // generation, or the index and the handles would no longer fit it. Handlers come along, and mask
  // and timeOf still name the same objects as in the source.
  Node state = source;
  state.name = copy.name;
  state.slot = copy.slot;
  state.generation = copy.generation;
  state.parent = nullptr;
  state.children.clear();
  // The copy is not listed for the ticks yet, whatever the source is; Run does that below.
  state.running = false;
  for (Animated& animation : state.animations) animation.end = {};
  state.playback.end = {};
  state.timer.end = {};
  copy = std::move(state);
  Run(&copy);
}

Node* CopyTree(const Node& source, std::string_view suffix, Node* parent) {
  // A copy takes the place of what has its name already, and that may be one of the children.
  const std::vector<Object> children = Object(&source).Children();
  Node* copy = NewNode(source.name.empty() ? "" : source.name + std::string(suffix));
  // Must come before attaching: it clears the parent, and the new parent would be left listing a
  // node that doesn't know of it.
  CopyState(source, *copy);
  if (parent) AttachNode(copy, parent);
  for (const Object& child : children) {
    // Handles are asked again here, since making a copy may have deleted a sibling. Cloning "a"
    // with the suffix "_1" removes a child called "a_1", whose handle is then empty and is passed
    // over.
    if (const Node* node = child.Get()) CopyTree(*node, suffix, copy);
  }
  return copy;
}

}  // namespace

// ---- the tree

Node* Root() {
  Tree& tree = GetTree();
  if (!tree.root) tree.root = NewNode("");
  return tree.root;
}

Node* FindNode(std::string_view name) {
  const auto& names = GetTree().names;
  const auto found = names.find(name);
  return found == names.end() ? nullptr : found->second;
}

// The node comes back without a parent; hanging it somewhere is left to the caller.
Node* MakeNode(const ObjectDef& def) {
  Node* node = NewNode(def.name);
  node->kind = def.kind;
  node->position = def.position;
  node->z = def.z;
  node->scaleX = def.scaleX;
  node->scaleY = def.scaleY;
  node->angle = def.angle;
  node->alpha = def.alpha;
  node->visible = def.visible;
  node->active = def.active;
  node->input = def.input;
  node->drag = def.drag;
  node->picture = def.picture;
  node->hit = def.hit;
  node->crop = def.crop;
  node->data.insert(def.data.begin(), def.data.end());
  node->text = {.id = def.text,
                .params = {},
                .size = def.textSize,
                .width = def.textWidth,
                .align = def.textAlign,
                .color = def.textColor,
                .outlineColor = def.textOutlineColor,
                .outline = def.textOutline,
                .bold = def.textBold,
                .typed = def.kind == Kind::TextEntry,
                .caret = def.text.size(),
                .drawn = {}};
  if (!def.sequences.empty()) {
    node->sequences = std::make_shared<const std::map<std::string, Sequence>>(def.sequences);
  }
  // Comes last, when everything that may have to start moving is filled in.
  Wake(*node);
  return node;
}

// Children go first, from the back, and each call takes its node out of the list, which ends the
// loop. The pointer is told while the node still hangs in its place and its handles still work.
void DeleteNode(Node* node) {
  PointerLoses(*node);
  DetachNode(node);
  while (!node->children.empty()) DeleteNode(node->children.back());
  Tree& tree = GetTree();
  if (const auto named = tree.names.find(node->name); named != tree.names.end() && named->second == node) {
    tree.names.erase(named);
  }
  if (node == tree.root) tree.root = nullptr;
  const uint32_t number = node->slot;
  // From here on all handles to the node are empty. If slot 7 was at generation 1 it is now at 2:
  // old handles still say 1, and the next tenant gets 2.
  ++tree.slots[number].generation;
  tree.freeSlots.push_back(number);
  tree.slots[number].node.reset();
}

// Neither pointer may be null. A node is not attached to itself or to something below it, which
// would close a ring that no walk upwards could leave. Attaching again to the same parent gives a
// new number, and so brings the node to the top among equals.
void AttachNode(Node* node, Node* parent) {
  if (IsWithin(parent, node)) return;
  DetachNode(node);
  node->parent = parent;
  node->attached = ++GetTree().attachments;
  Place(node);
  Changed();
}

void SetZ(Node* node, double z) {
  if (node->z == z) return;
  // Taken out before z changes, because Place relies on sorted siblings. The attachment number
  // stays, so a node that returns to its old z gets its old place among equals.
  if (node->parent) std::erase(node->parent->children, node);
  node->z = z;
  if (node->parent) Place(node);
  Changed();
}

void ClearScene() {
  const Tree& tree = GetTree();
  // Goes by slots and not by the tree, so detached nodes are deleted too. Slots emptied along with
  // an ancestor are passed over. The slots themselves remain with their generations, which keeps
  // old handles empty in the next scene.
  for (size_t number = 1; number < tree.slots.size(); ++number) {
    if (Node* node = tree.slots[number].node.get()) DeleteNode(node);
  }
}

void Changed() { ++GetTree().changes; }
uint64_t Changes() { return GetTree().changes; }

bool Hangs(const Node& node) {
  const Node* top = &node;
  while (top->parent) top = top->parent;
  // Compares with the field and not with Root(), so that asking doesn't create a root.
  return top == GetTree().root;
}

bool IsOpen(const Node& node) { return node.active && node.input && node.scaleX != 0 && node.scaleY != 0; }

// ---- places

Matrix LocalMatrix(const Node& node) {
  const Vec place = node.position;
  if (node.angle == 0) return {node.scaleX, 0, 0, node.scaleY, place.x, place.y};
  const double sine = std::sin(node.angle), cosine = std::cos(node.angle);
  // Scales first, then turns, then moves. At scaleX 2 and a quarter turn, the point (1, 0) lands
  // at (0, -2) from the position.
  return {cosine * node.scaleX, -sine * node.scaleX, sine * node.scaleY, cosine * node.scaleY, place.x, place.y};
}

// For a detached node this leads only up to the topmost node of its own subtree, not to the field.
Matrix WorldMatrix(const Node& node) {
  return node.parent ? WorldMatrix(*node.parent) * LocalMatrix(node) : LocalMatrix(node);
}

Rect DrawnArea(const Node& node) {
  if (node.grid) {
    // Corners lie row by row, so the first and the last are opposite: (10, 10) and (110, 60) give
    // an area of 100 by 50.
    const Vec first = node.grid->front(), last = node.grid->back();
    return {first.x, first.y, last.x - first.x, last.y - first.y};
  }
  if (node.kind == Kind::Text || node.kind == Kind::TextEntry) {
    // The measure is kept until ChangeText drops it. Whatever else alters the text state must
    // reset it as well.
    if (!node.text.drawn) node.text.drawn = MeasureText(node.text);
    return *node.text.drawn;
  }
  return node.picture.area;
}

// ---- handles

Object::Object(std::string_view name) : Object(FindNode(name)) {}
// Resolved here and now: a handle made from a name that nobody has stays empty, even if such an
// object is created later.
Object::Object(const Node* node) : slot_(node ? node->slot : 0), generation_(node ? node->generation : 0) {}

Node* Object::Get() const {
  if (!slot_) return nullptr;
  // The number is always in range, because the slots never become fewer.
  const Slot& slot = GetTree().slots[slot_];
  return slot.generation == generation_ ? slot.node.get() : nullptr;
}

Object Stage() { return Object(Root()); }

Object Create(Kind kind, std::string_view name, Object parent) {
  Node* node = NewNode(std::string(name));
  node->kind = kind;
  node->text.typed = kind == Kind::TextEntry;
  Wake(*node);
  // Asked only now, for the parent may have gone with an older object of the same name. The new
  // one then stays detached.
  if (Node* above = parent.Get()) AttachNode(node, above);
  return Object(node);
}

namespace {

// An empty handle gives the value-initialised type: 0 for a scale, not 1, and Group for a kind.
template <class T>
T Read(const Object& object, T Node::*member, T otherwise = {}) {
  const Node* node = object.Get();
  return node ? node->*member : otherwise;
}

// Only a real difference is written and counted as a change. T must come out the same for member
// and value, which is why optional members are given a std::optional.
template <class T>
const Object& Write(const Object& object, T Node::*member, const T& value) {
  if (Node* node = object.Get(); node && !(node->*member == value)) {
    node->*member = value;
    Changed();
  }
  return object;
}

const Object& ChangeText(const Object& object, const std::function<void(TextState&)>& change) {
  if (Node* node = object.Get()) {
    change(node->text);
    node->text.drawn.reset();
    Changed();
  }
  return object;
}

}  // namespace

// The reference lasts no longer than the node; keep a copy if the object may be deleted.
const std::string& Object::Name() const {
  const Node* node = Get();
  return node ? node->name : NO_TEXT;
}
Kind Object::GetKind() const { return Read(*this, &Node::kind); }

const std::string& Object::Data(std::string_view key) const {
  const Node* node = Get();
  if (!node) return NO_TEXT;
  const auto found = node->data.find(key);
  return found == node->data.end() ? NO_TEXT : found->second;
}
double Object::Number(std::string_view key, double otherwise) const {
  const std::string& text = Data(key);
  // An empty value counts as absent. std::stod reads the number at the start, so "12px" gives 12,
  // and it throws when there is none.
  return text.empty() ? otherwise : std::stod(text);
}
const Object& Object::SetData(std::string_view key, std::string_view value) const {
  if (Node* node = Get()) node->data.insert_or_assign(std::string(key), std::string(value));
  return *this;
}

Object Object::Parent() const { return Object(Read(*this, &Node::parent)); }

// A list of its own, so the caller may delete or move children while going through it.
std::vector<Object> Object::Children() const {
  std::vector<Object> children;
  if (const Node* node = Get()) {
    for (const Node* child : node->children) children.emplace_back(child);
  }
  return children;
}

void Object::Attach(Object parent) const {
  if (Node* node = Get(), *above = parent.Get(); node && above) AttachNode(node, above);
}
void Object::Detach() const {
  if (Node* node = Get()) DetachNode(node);
}
void Object::Delete() const {
  if (Node* node = Get()) DeleteNode(node);
}
Object Object::Clone(std::string_view suffix, Object parent) const {
  const Node* node = Get();
  if (!node) return {};
  // A given parent that is empty counts as not given. When the source is detached too, so is the
  // copy.
  return Object(CopyTree(*node, suffix, parent ? parent.Get() : node->parent));
}
bool Object::Within(Object ancestor) const {
  const Node *node = Get(), *above = ancestor.Get();
  return node && above && IsWithin(node, above);
}
bool Object::InScene() const {
  const Node* node = Get();
  return node && Hangs(*node);
}

Vec Object::Position() const { return Read(*this, &Node::position); }
Vec Object::FieldPosition() const {
  const Node* node = Get();
  return node ? WorldMatrix(*node) * Vec{} : Vec{};
}
Vec Object::PositionIn(Object other) const {
  const Node *node = Get(), *from = other.Get();
  if (!node) return {};
  // Without another object the answer is the place on the field.
  return from ? WorldMatrix(*from).Inverse() * FieldPosition() : FieldPosition();
}
Vec Object::FieldMiddle() const {
  const Node* node = Get();
  return node ? WorldMatrix(*node) * HitArea().Centre() : Vec{};
}
double Object::Z() const { return Read(*this, &Node::z); }
double Object::ScaleX() const { return Read(*this, &Node::scaleX); }
double Object::ScaleY() const { return Read(*this, &Node::scaleY); }
double Object::Angle() const { return Read(*this, &Node::angle); }
double Object::Alpha() const { return Read(*this, &Node::alpha); }
Color Object::GetColor() const { return Read(*this, &Node::color); }
bool Object::Visible() const { return Read(*this, &Node::visible); }
bool Object::Active() const { return Read(*this, &Node::active); }
bool Object::Input() const { return Read(*this, &Node::input); }

bool Object::TakesInput() const {
  const Node* node = Get();
  if (!node || !Hangs(*node)) return false;
  // Starts with the node itself and includes the root, so switching off the stage's input closes
  // everything.
  for (; node; node = node->parent) {
    if (!IsOpen(*node)) return false;
  }
  return true;
}

const Object& Object::SetPosition(Vec position) const { return Write(*this, &Node::position, position); }
const Object& Object::SetX(double x) const { return SetPosition({x, Position().y}); }
const Object& Object::SetY(double y) const { return SetPosition({Position().x, y}); }
const Object& Object::SetZ(double z) const {
  // Not a plain Write, since the node has to change places among its siblings. The qualified name
  // is needed because the method hides the function.
  if (Node* node = Get()) engine::SetZ(node, z);
  return *this;
}
const Object& Object::SetScale(double both) const { return SetScale(both, both); }
const Object& Object::SetScale(double x, double y) const {
  return Write(Write(*this, &Node::scaleX, x), &Node::scaleY, y);
}
const Object& Object::SetAngle(double radians) const { return Write(*this, &Node::angle, radians); }
const Object& Object::SetAlpha(double alpha) const { return Write(*this, &Node::alpha, alpha); }
const Object& Object::SetColor(Color color) const { return Write(*this, &Node::color, color); }
const Object& Object::SetVisible(bool on) const { return Write(*this, &Node::visible, on); }
const Object& Object::SetActive(bool on) const { return Write(*this, &Node::active, on); }
const Object& Object::SetInput(bool on) const { return Write(*this, &Node::input, on); }
const Object& Object::SetOn(bool on) const { return SetActive(on).SetVisible(on).SetInput(on); }

// ---- pictures and texts

const std::string& Object::Picture() const {
  const Node* node = Get();
  return node ? node->picture.path : NO_TEXT;
}
const Object& Object::SetPicture(std::string_view path) const {
  if (Node* node = Get()) {
    node->picture = PictureToShow(path);
    Changed();
  }
  return *this;
}
Rect Object::Drawn() const {
  const Node* node = Get();
  return node ? DrawnArea(*node) : Rect{};
}
const Object& Object::SetCrop(Rect area) const { return Write(*this, &Node::crop, std::optional(area)); }
const Object& Object::SetAdditive(bool on) const { return Write(*this, &Node::additive, on); }
const Object& Object::SetMask(Object shape) const { return Write(*this, &Node::mask, shape); }
const Object& Object::SetGrid(const std::array<Vec, 16>& corners) const {
  return Write(*this, &Node::grid, std::optional(corners));
}

const std::string& Object::Text() const {
  const Node* node = Get();
  return node ? node->text.id : NO_TEXT;
}
const Object& Object::SetText(std::string_view id, std::vector<std::string> params) const {
  return ChangeText(*this, [&](TextState& text) {
    text.id = id;
    text.params = std::move(params);
    // The caret goes behind the last byte, so typing continues at the end.
    text.caret = text.id.size();
  });
}
const Object& Object::SetTextSize(double size) const {
  return ChangeText(*this, [=](TextState& text) { text.size = size; });
}
const Object& Object::SetTextWidth(double width) const {
  return ChangeText(*this, [=](TextState& text) { text.width = width; });
}

}  // namespace engine
