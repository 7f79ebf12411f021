/*
 * Turns an SVG file into the objects, texts, hit areas and pictures of an engine::Document. The
 * constructor parses the file, notes the elements that others may refer to, then walks the tree;
 * an object knows its parent by the index in document_.objects. Pictures go to the gallery as
 * pieces of SVG with the definitions they use, and callbacks put the results into the document.
 * Finish works with those results, so it belongs after the gallery has delivered them. What is
 * wrong in an object is gathered in problems_ with its line.
 */
#include "tools/scenes/document.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <numbers>
#include <set>
#include <sstream>

#include "engine/strings.h"
#include "tools/scenes/element.h"
#include "tools/scenes/shape.h"

namespace scenes {

using engine::Kind;
using engine::Matrix;
using engine::ObjectDef;
using engine::Part;
using engine::Vec;

namespace {

// Pango sets a text about its middle, SVG on its baseline, which lies so many font sizes lower.
constexpr double BASELINE = .255;
// Pixels for a unit, however much an object is enlarged.
constexpr double MOST_DETAIL = 3;
constexpr double MINIBACK = .25;

// What these show is never what the player means: the press goes to the thing behind them.
const std::set<std::string_view> WITHOUT_INPUT{"txt", "gfx", "pfx", "tmr"};

// What an element says as an object; the rest of it belongs to its picture.
const std::set<std::string_view> OF_OBJECT{"id", "transform", "opacity", "visibility", "pointer-events"};

const std::set<std::string_view> OF_TEXT{
    "x",     "y",     "fill",   "font-size",    "font-family",     "font-weight", "text-anchor",
    "class", "style", "stroke", "stroke-width", "stroke-linejoin", "paint-order"};

// The data-... attributes that mean something; any other is a slip of the pen.
const std::set<std::string_view> DATA{
    "kind",  "active", "z",     "drag",  "corner", "width", "limit", "sequence", "picture", "subtitle", "target",
    "frame", "cursor", "popup", "close", "side",   "rate",  "life",  "speed",    "spread",  "gravity",  "narrow"};

bool NamesRoom(std::string_view id) { return Prefix(id) == "rm" || Prefix(id) == "ho" || Prefix(id) == "mg"; }
// Only at the top level: an object inside another is no room, whatever its name.
bool IsRoom(const ObjectDef& object) { return object.parent < 0 && NamesRoom(object.name); }

bool IsUse(pugi::xml_node element) { return std::string_view(element.name()) == "use"; }

// In the group around it.
Matrix PlaceOf(pugi::xml_node element) {
  const Matrix place = Transform(element.attribute("transform").as_string());
  if (!IsUse(element)) return place;
  // x and y count inside the element's own transform: with scale(2), an x of 10 lands at 20.
  return place * Matrix{1, 0, 0, 1, element.attribute("x").as_double(), element.attribute("y").as_double()};
}

// Splits a matrix into position, scales and angle. Columns that aren't at right angles mean skew,
// for which an object has no field. Mirroring ends up as a negative scaleY through the
// determinant: (0, 2, -3, 0) gives scales 2 and 3, while (1, 0, 0, -1) gives 1 and -1.
void Put(ObjectDef& object, const Matrix& place) {
  if (std::abs(place.a * place.c + place.b * place.d) > 1e-6) throw std::invalid_argument("an object can't be skewed");
  object.position = {place.e, place.f};
  object.scaleX = std::hypot(place.a, place.b);
  object.scaleY = object.scaleX > 0 ? place.Determinant() / object.scaleX : 0;
  // SVG turns clockwise for positive angles, as its y points down; the engine counts the other
  // way.
  object.angle = -std::atan2(place.b, place.a);
}

// Takes out what isn't picture: inner objects, hit areas, texts.
void Prune(pugi::xml_node element) {
  // Collected first and removed after the loop, because removing a child would break the walk over
  // its siblings.
  std::vector<pugi::xml_node> out;
  for (const pugi::xml_node child : element.children()) {
    if (IsObject(child) || IsHitArea(child) || IsText(child) || child.attribute("data-picture") ||
        child.attribute("data-subtitle")) {
      out.push_back(child);
    } else {
      Prune(child);
    }
  }
  for (const pugi::xml_node child : out) element.remove_child(child);
}

// As players read it. A text that must be wrapped is left out, which SVG can't, and so are lines under films.
std::string WithTexts(pugi::xml_node element) {
  pugi::xml_document own;
  const pugi::xml_node copy = own.append_copy(element);
  for (const pugi::xpath_node found : copy.select_nodes(".//text")) {
    const pugi::xml_node node = found.node();
    const bool shown = !node.attribute("data-width") && !node.attribute("data-subtitle");
    node.text().set(shown ? engine::String(node.text().get()).c_str() : "");
  }
  return ToText(copy);
}

engine::Color ReadColor(std::string_view text) {
  // Anything not written as #rrggbb, such as a colour name or nothing, gives this default;
  // "#ff8000" gives 1, about .5 and 0.
  if (text.size() != 7 || text[0] != '#') return {.97, .93, .82};
  const unsigned long value = std::stoul(std::string(text.substr(1)), nullptr, 16);
  return {static_cast<double>(value >> 16) / 255, static_cast<double>(value >> 8 & 255) / 255,
          static_cast<double>(value & 255) / 255};
}

}  // namespace

// What an element needs to know of those around it. Each group or object makes a context of its
// own for its children, so siblings don't affect each other.
struct Reader::Context {
  int parent = -1;
  Matrix matrix;     // from here to the parent object
  double scale = 1;  // of the parent object in the document: pictures are drawn as large as they are shown
  std::string style;
};

Reader::Reader(const std::string& file, std::string folder, Gallery& gallery)
    : file_(file), folder_(std::move(folder)), gallery_(gallery) {
  std::ifstream stream(file, std::ios::binary);
  source_.assign(std::istreambuf_iterator<char>(stream), {});
  const pugi::xml_parse_result parsed = xml_.load_buffer(source_.data(), source_.size());
  if (!parsed) {
    const auto line = std::count(source_.begin(), source_.begin() + parsed.offset, '\n');
    problems_.push_back({file_, static_cast<int>(line) + 1, "", parsed.description()});
    return;
  }
  // Must be complete before the walk, during which Unfold, ClipArea and Defs look things up. Of
  // two elements with the same id the first counts.
  for (const pugi::xpath_node node : xml_.select_nodes("//*[@id]")) {
    if (!IsObject(node.node())) definitions_.emplace(node.node().attribute("id").as_string(), node.node());
  }
  ReadChildren(xml_.document_element(), {});
  if (std::any_of(document_.objects.begin(), document_.objects.end(), IsRoom)) {
    AddView("assets/" + folder_ + "/miniback", MINIBACK);  // as maps and dialogs show it
  }
}

void Reader::Fail(pugi::xml_node element, const std::string& text) {
  const auto line = std::count(source_.begin(), source_.begin() + element.offset_debug(), '\n');
  problems_.push_back({file_, static_cast<int>(line) + 1, element.attribute("id").as_string(), text});
}

// Goes down through plain groups, adding up their transforms and styles, until it meets an object;
// ReadObject goes on from there with a fresh matrix.
void Reader::ReadChildren(pugi::xml_node element, const Context& context) {
  for (const pugi::xml_node child : element.children()) {
    const std::string_view name = child.name();
    if (child.type() != pugi::node_element || name == "defs" || name == "style" || IsAnimation(child) ||
        child.attribute("data-subtitle")) {
      continue;
    }
    if (child.attribute("data-picture")) ReadNamedPicture(child, context.style);
    if (IsObject(child) || (IsText(child) && context.parent >= 0)) {
      // An error ends only this object: it is noted, and the siblings are still read.
      try {
        ReadObject(child, context);
      } catch (const std::exception& error) {
        Fail(child, error.what());
      }
      continue;
    }
    Context inner = context;
    inner.matrix = context.matrix * Transform(child.attribute("transform").as_string());
    inner.style += Style(child);
    ReadChildren(child, inner);
  }
}

void Reader::ReadObject(pugi::xml_node element, const Context& context) {
  const size_t index = document_.objects.size();
  // The reference holds only until ReadChildren adds more objects and the vector moves. So that
  // call comes last, and the callbacks use the index.
  ObjectDef& object = document_.objects.emplace_back();
  object.name = element.attribute("id").as_string();
  object.parent = context.parent;
  const std::string_view prefix = IsText(element) && object.name.empty() ? "txt" : Prefix(object.name);
  const std::string named = element.attribute("data-kind").as_string(std::string(prefix).c_str());
  const std::optional<Kind> kind = KindOf(named);
  if (!kind) throw std::invalid_argument("unknown kind \"" + named + "\"");
  object.kind = *kind;
  // A default by prefix, which pointer-events can override in ReadAttributes.
  object.input = !WITHOUT_INPUT.contains(prefix);
  Put(object, context.matrix * PlaceOf(element));
  ReadAttributes(element, object);
  if (IsText(element)) return ReadText(element, object, context);
  ReadHitAreas(element, object);

  // The larger side decides the detail, and scaleY is negative for a mirrored object. Inside a
  // parent at 2, scales of 1.5 and -1 give 3.
  const double scale = context.scale * std::max(object.scaleX, std::abs(object.scaleY));
  const Context inner{static_cast<int>(index), {}, scale, context.style + Style(element)};
  ReadPicture(element, index, context.style, inner);
  ReadChildren(element, inner);
}

// What the element draws without the objects in it: a picture, or an animation when something of it moves.
void Reader::ReadPicture(pugi::xml_node element, size_t index, const std::string& around, const Context& inner) {
  // Works on a copy, since ReadChildren still needs the inner objects that Prune takes out.
  pugi::xml_document own;
  pugi::xml_node copy = own.append_copy(element);
  Prune(copy);
  // The object holds these already, and they would count twice if the picture kept them.
  for (const std::string_view name : OF_OBJECT) copy.remove_attribute(std::string(name).c_str());
  if (IsUse(element)) {
    copy.remove_attribute("x");
    copy.remove_attribute("y");
  }
  // Comes before the question whether anything moves, as a use element can have its animation in
  // the definition.
  Unfold(copy);
  ObjectDef& object = document_.objects[index];
  if (Moves(copy)) {
    // What moves behind an opening is cut off at its bounds.
    const std::string clip = copy.attribute("clip-path").as_string();
    if (!clip.empty()) object.crop = ClipArea(clip);
    copy.remove_attribute("clip-path");
    ReadSequences(copy, index, inner.style, inner.scale);
    // From the element itself, for Prune took the subtitles out of the copy.
    ReadSubtitles(element, object.sequences["DoAnim"]);
  } else if (!IsHitArea(element)) {
    const bool room = IsRoom(object) && object.position == Vec{} && inner.scale == 1;
    AddPicture(
        InStyle(around, ToText(copy)),
        [this, index](const engine::PictureDef& picture) { document_.objects[index].picture = picture; },
        "assets/" + folder_ + "/" + object.name, inner.scale, room);
  }
}

// What is defined once and moves becomes a part of each thing that uses it: a picture of it would stand still.
void Reader::Unfold(pugi::xml_node element) const {
  if (IsUse(element)) {
    // Skips the # of the reference. When the definition stands still or isn't found, the use
    // element stays as it is.
    const auto definition = definitions_.find(element.attribute("href").as_string("#") + 1);
    if (definition == definitions_.end() || !Moves(definition->second)) return;
    // The same order as in PlaceOf: the transform first, then x and y within it.
    const std::string place = element.attribute("transform").as_string() + std::string(" translate(") +
                              element.attribute("x").as_string("0") + " " + element.attribute("y").as_string("0") + ")";
    for (const char* name : {"href", "x", "y", "transform"}) element.remove_attribute(name);
    element.append_attribute("transform") = place.c_str();
    element.set_name("g");
    element.append_copy(definition->second);
  }
  // Also goes through a definition just copied in, which may hold use elements of its own.
  for (const pugi::xml_node child : element.children()) Unfold(child);
}

void Reader::ReadAttributes(pugi::xml_node element, ObjectDef& object) {
  for (const pugi::xml_attribute attribute : element.attributes()) {
    const std::string_view name = attribute.name();
    if (name == "opacity") {
      object.alpha = attribute.as_double();
    } else if (name == "visibility") {
      object.visible = Shows(attribute.as_string());
    } else if (name == "pointer-events") {
      object.input = std::string_view(attribute.as_string()) != "none";
    } else if (name == "data-z") {
      object.z = attribute.as_double();
    } else if (name == "data-active") {
      object.active = attribute.as_bool();
    } else if (name == "data-drag") {
      const std::map<std::string_view, engine::Drag> drags{
          {"move", engine::Drag::Move}, {"return", engine::Drag::Return}, {"report", engine::Drag::Report}};
      // A word outside the table makes at() throw, and ReadChildren reports the object.
      object.drag = drags.at(attribute.as_string());
    } else if (name == "data-corner") {
      const auto corner = Numbers(attribute.as_string());
      object.data["corner-x"] = std::to_string(corner.at(0));
      object.data["corner-y"] = std::to_string(corner.at(1));
    } else if (name.starts_with("data-") && !DATA.contains(name.substr(5))) {
      // Noted without a throw, so the rest of the object is still read.
      Fail(element, "unknown attribute \"" + std::string(name) + "\"");
    } else if (name.starts_with("data-") && name != "data-kind") {
      object.data[std::string(name.substr(5))] = attribute.as_string();
    }
  }
}

void Reader::ReadText(pugi::xml_node element, ObjectDef& object, const Context& context) {
  for (const pugi::xml_attribute attribute : element.attributes()) {
    const std::string_view name = attribute.name();
    if (!OF_TEXT.contains(name) && !OF_OBJECT.contains(name) && !name.starts_with("data-")) {
      throw std::invalid_argument("a text has no \"" + std::string(name) + "\"");
    }
  }
  // Font and colour may stand on a group around several texts.
  const auto inherited = [&](const char* name) {
    // The nearest element that has the attribute wins, beginning with the text itself.
    for (pugi::xml_node node = element; node; node = node.parent()) {
      if (node.attribute(name)) return std::string(node.attribute(name).as_string());
    }
    return std::string();
  };
  const std::string size = inherited("font-size"), anchor = inherited("text-anchor"), weight = inherited("font-weight");
  // Whatever its prefix says, a text element becomes a text, unless it is one to type in.
  object.kind = object.kind == Kind::TextEntry ? Kind::TextEntry : Kind::Text;
  object.text = element.text().as_string();
  object.textSize = size.empty() ? 24 : std::stod(size);
  object.textAlign = anchor == "middle" ? 0 : anchor == "end" ? 1 : -1;
  object.textColor = ReadColor(inherited("fill"));
  if (element.attribute("stroke")) {
    if (std::string_view(element.attribute("paint-order").as_string()) != "stroke")
      throw std::invalid_argument("the outline of a text needs paint-order=\"stroke\"");
    object.textOutlineColor = ReadColor(element.attribute("stroke").as_string());
    object.textOutline = element.attribute("stroke-width").as_double(1);
  }
  object.textBold = weight == "bold" || weight == "700";
  if (object.data.contains("width")) object.textWidth = std::stod(object.data.at("width"));
  const Matrix place = context.matrix * Transform(element.attribute("transform").as_string());
  // Replaces the position from Put, which knows nothing of a text's x and y. With a size of 40 and
  // a y of 100 the middle lies at 100 - 10.2 = 89.8.
  object.position =
      place * Vec{element.attribute("x").as_double(), element.attribute("y").as_double() - BASELINE * object.textSize};
}

void Reader::ReadHitAreas(pugi::xml_node element, ObjectDef& object) {
  // Three letters beginning with g, such as gzz, but neither gfx nor grd. In a gate, shapes of
  // class hi count as hit areas too.
  const bool gate = Prefix(object.name).size() == 3 && object.name[0] == 'g' && Prefix(object.name) != "gfx" &&
                    Prefix(object.name) != "grd";
  const auto add = [&](pugi::xml_node shape, const Matrix& place) {
    for (Polygon& polygon : Outline(shape)) {
      for (Vec& corner : polygon) corner = place * corner;
      object.hit.push_back(std::move(polygon));
    }
  };
  if (IsHitArea(element)) {
    pugi::xml_document own;
    pugi::xml_node copy = own.append_copy(element);
    // Put has already given this transform to the object, and the outline must lie in the object's
    // own coordinates.
    copy.remove_attribute("transform");
    return add(copy, {});
  }
  // Takes itself as a parameter, since a lambda can't call itself by name. It passes over inner
  // objects, whose areas are read with them, and gathers the transforms of the groups on the way.
  const auto search = [&](const auto& self, pugi::xml_node group, const Matrix& place) -> void {
    for (const pugi::xml_node child : group.children()) {
      if (IsObject(child)) continue;
      const bool outline = gate && std::string_view(child.attribute("class").as_string()) == "hi";
      if (IsHitArea(child) || outline) {
        add(child, place);
      } else {
        self(self, child, place * Transform(child.attribute("transform").as_string()));
      }
    }
  };
  search(search, element, {});
}

void Reader::AddView(const std::string& name, double scale) {
  std::istringstream box(xml_.document_element().attribute("viewBox").as_string());
  engine::Rect area;
  box >> area.x >> area.y >> area.w >> area.h;
  const engine::Rect& field = engine::WIDE_FIELD;
  std::ostringstream content, outline;
  outline << " x=\"" << field.x << "\" width=\"" << field.w << "\" height=\"" << field.h << "\"/>";
  content << "<clipPath id=\"the-field\"><rect" << outline.str() << "</clipPath><g clip-path=\"url(#the-field)\">";
  // A close-up fills the height, and night lies beside it.
  if (area.h != field.h) {
    const Vec middle = field.Centre(), own = area.Centre();
    // Brings the middle of the drawing to that of the field and scales it there: a box half as
    // high as the field is drawn at twice its size.
    content << "<rect fill=\"#1e3270\"" << outline.str() << "<g transform=\"translate(" << middle.x << ' ' << middle.y
            << ") scale(" << field.h / area.h << ") translate(" << -own.x << ' ' << -own.y << ")\">";
  } else {
    content << "<g>";
  }
  // What stands beside a room hangs elsewhere: the reward of a search, and its panel.
  const pugi::xml_node document = xml_.document_element();
  const auto isRoom = [](pugi::xml_node child) { return NamesRoom(child.attribute("id").as_string()); };
  const bool hasRoom(document.find_child(isRoom));
  for (const pugi::xml_node child : document.children()) {
    if (hasRoom ? isRoom(child) : std::string_view(child.name()) != "defs") content << WithTexts(child);
  }
  content << "</g></g>";
  // Straight to the gallery, because AddPicture would raise a scale below 1 to 1.
  gallery_.Add({Defs(content.str()), content.str(), scale}, {}, name);
}

void Reader::ReadNamedPicture(pugi::xml_node element, const std::string& style) {
  pugi::xml_document own;
  pugi::xml_node copy = own.append_copy(element);
  const std::string name = element.attribute("data-picture").as_string();
  copy.remove_attribute("data-picture");
  copy.remove_attribute("id");
  copy.remove_attribute("transform");
  // Without a callback, as no object waits for this picture.
  AddPicture(InStyle(style, ToText(copy)), nullptr, name);
}

// ---- pictures

engine::Rect Reader::ClipArea(const std::string& reference) const {
  // Drops five characters in front and one behind: url(#hole) has 10, so the 4 of hole remain.
  const auto found = definitions_.find(reference.substr(5, reference.size() - 6));  // url(#id)
  if (found == definitions_.end()) throw std::invalid_argument("no clip path " + reference);
  const auto outline = Outline(found->second.first_child());
  if (outline.empty()) throw std::invalid_argument("a clip path must hold one shape");
  return engine::Bounds(outline[0]);
}

// The definitions that a piece uses, directly or through others: what it doesn't use must not make it a different
// piece.
std::string Reader::Defs(const std::string& content) const {
  std::set<std::string> wanted;
  std::vector<std::string> open{content};
  std::string defs;
  for (const pugi::xpath_node style : xml_.select_nodes("//style")) defs += ToText(style.node());
  open.push_back(defs);
  std::vector<pugi::xml_node> found;
  // Follows references from text to text until nothing new turns up. Each id is taken once, so
  // definitions that refer to each other don't go round for ever. A colour such as #1e3270 looks
  // like an id too, but is passed over when no definition has that name.
  while (!open.empty()) {
    const std::string text = std::move(open.back());
    open.pop_back();
    for (size_t at = 0; (at = text.find('#', at)) != std::string::npos;) {
      const size_t end = text.find_first_of(")\"'; <", ++at);
      const std::string id = text.substr(at, end - at);
      if (id.empty() || !wanted.insert(id).second) continue;
      const auto node = definitions_.find(id);
      if (node == definitions_.end()) continue;
      found.push_back(node->second);
      open.push_back(ToText(node->second));
    }
  }
  // In the order of the file, so the same definitions give the same text however they were found.
  std::sort(found.begin(), found.end(), [](auto a, auto b) { return a.offset_debug() < b.offset_debug(); });
  for (const pugi::xml_node node : found) defs += ToText(node);
  return defs.empty() ? "" : "<defs>" + defs + "</defs>";
}

void Reader::AddPicture(const std::string& content, Gallery::Target target, const std::string& name, double scale,
                        bool room) {
  // From 1 to 3, in hundredths: .4 becomes 1, 1.234 becomes 1.23 and 5 becomes 3. Rounding lets
  // nearly equal scales count as the same.
  gallery_.Add({Defs(content), content, std::round(std::clamp(scale, 1., MOST_DETAIL) * 100) / 100, room},
               std::move(target), name);
}

// An animation covers what its parts cover at rest.
const engine::Document& Reader::Finish() {
  for (ObjectDef& object : document_.objects) {
    if (object.sequences.empty()) continue;
    std::vector<Vec> covered;
    for (const auto& [name, sequence] : object.sequences) {
      std::vector<Matrix> places;
      for (const Part& part : sequence.parts) {
        // ReadMoving adds a parent before what lies in it, so its place is already known here.
        const Matrix above = part.parent < 0 ? Matrix{} : places[static_cast<size_t>(part.parent)];
        places.push_back(above * part.matrix);
        // Skipped only after its place is added, or the parent indices of later parts would point
        // to the wrong places.
        if (part.picture.area.Empty()) continue;
        const std::vector<Vec> corners = engine::Corners(part.picture.area, places.back());
        covered.insert(covered.end(), corners.begin(), corners.end());
      }
    }
    if (!covered.empty()) object.picture.area = engine::Bounds(covered);
  }
  return document_;
}

}  // namespace scenes
