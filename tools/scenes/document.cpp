#include "tools/scenes/document.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <numbers>
#include <set>
#include <sstream>

#include "tools/scenes/shape.h"

namespace scenes {

using engine::Kind;
using engine::Matrix;
using engine::ObjectDef;
using engine::Part;
using engine::Sequence;
using engine::Track;
using engine::Vec;

namespace {

// Pango sets a text about its middle, SVG on its baseline, which lies so many font sizes lower.
constexpr double BASELINE = .255;
// Changes that are neither a move nor a fade are drawn as a row of so many pictures.
constexpr int BAKED_FRAMES = 30;
// Pixels for a unit, however much an object is enlarged.
constexpr double MOST_DETAIL = 3;
constexpr double MINIBACK = .25;

const std::map<std::string_view, Kind> KINDS{
    {"spr", Kind::Picture},        {"txt", Kind::Text},      {"ted", Kind::TextEntry},   {"anm", Kind::Animation},
    {"vid", Kind::Video},          {"pfx", Kind::Particles}, {"tmr", Kind::Timer},       {"grd", Kind::Grid},
    {"gfx", Kind::Picture},        {"obj", Kind::Group},     {"btn", Kind::Group},       {"pnt", Kind::Group},
    {"rm", Kind::Group},           {"ho", Kind::Group},      {"mg", Kind::Group},        {"zz", Kind::Group},
    {"grm", Kind::Group},          {"gzz", Kind::Group},     {"gho", Kind::Group},       {"gmg", Kind::Group},
    {"inv", Kind::Picture},        {"deploy", Kind::Group},  {"int", Kind::Group},       {"wnd", Kind::Group},
    {"itm", Kind::Group},          {"dlg", Kind::Group},     {"picture", Kind::Picture}, {"group", Kind::Group},
    {"animation", Kind::Animation}};

// What these show is never what the player means: the press goes to the thing behind them.
const std::set<std::string_view> WITHOUT_INPUT{"txt", "gfx", "pfx", "tmr"};

const std::set<std::string_view> INHERITED{"fill",           "stroke",          "stroke-width",
                                           "stroke-linecap", "stroke-linejoin", "fill-opacity",
                                           "font-family",    "font-size",       "font-weight"};

// What an element says as an object; the rest of it belongs to its picture.
const std::set<std::string_view> OF_OBJECT{"id", "transform", "opacity", "visibility", "pointer-events"};

const std::set<std::string_view> OF_TEXT{
    "x",     "y",     "fill",   "font-size",    "font-family",     "font-weight", "text-anchor",
    "class", "style", "stroke", "stroke-width", "stroke-linejoin", "paint-order"};

// The data-... attributes that mean something; any other is a slip of the pen.
const std::set<std::string_view> DATA{
    "kind",  "active", "z",     "drag",  "corner", "width", "limit", "sequence", "picture", "subtitle", "target",
    "frame", "cursor", "popup", "close", "side",   "rate",  "life",  "speed",    "spread",  "gravity",  "narrow"};

std::string_view Prefix(std::string_view id) { return id.substr(0, id.find('_')); }

bool IsObject(pugi::xml_node element) {
  const std::string_view id = element.attribute("id").as_string();
  if (element.attribute("data-kind")) return true;
  return id.find('_') != std::string_view::npos && KINDS.contains(Prefix(id));
}

bool NamesRoom(std::string_view id) { return Prefix(id) == "rm" || Prefix(id) == "ho" || Prefix(id) == "mg"; }
bool IsRoom(const ObjectDef& object) { return object.parent < 0 && NamesRoom(object.name); }

bool IsText(pugi::xml_node element) { return std::string_view(element.name()) == "text"; }

bool IsAnimation(pugi::xml_node element) {
  const std::string_view name = element.name();
  return name == "animate" || name == "animateTransform" || name == "set";
}

bool IsHitArea(pugi::xml_node element) {
  return std::string_view(element.attribute("fill").as_string()) == "none" && !element.attribute("class") &&
         !element.attribute("stroke");
}

bool Moves(pugi::xml_node element) {
  return element.find_node([](pugi::xml_node node) { return IsAnimation(node); });
}

std::string ToText(pugi::xml_node element) {
  std::ostringstream text;
  element.print(text, "", pugi::format_raw | pugi::format_no_declaration);
  return text.str();
}

// Takes out what isn't picture: inner objects, hit areas, texts.
void Prune(pugi::xml_node element) {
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

std::string InStyle(const std::string& style, const std::string& content) {
  std::string closed = style + content;
  for (size_t at = 0; (at = style.find("<g", at)) != std::string::npos; ++at) closed += "</g>";
  return closed;
}

std::string Style(pugi::xml_node element) {
  std::string style;
  for (const pugi::xml_attribute attribute : element.attributes()) {
    if (INHERITED.contains(attribute.name()))
      style += std::string(" ") + attribute.name() + "=\"" + attribute.value() + '"';
  }
  return style.empty() ? "" : "<g" + style + ">";
}

engine::Color ReadColor(std::string_view text) {
  if (text.size() != 7 || text[0] != '#') return {.97, .93, .82};
  const unsigned long value = std::stoul(std::string(text.substr(1)), nullptr, 16);
  return {static_cast<double>(value >> 16) / 255, static_cast<double>(value >> 8 & 255) / 255,
          static_cast<double>(value & 255) / 255};
}

double Seconds(std::string_view time) {
  if (time.empty() || time == "indefinite") return 0;
  const double number = std::stod(std::string(time));
  return time.ends_with("ms") ? number / 1000 : time.ends_with("min") ? number * 60 : number;
}

std::vector<std::string> Split(std::string_view text, char by) {
  std::vector<std::string> pieces;
  std::istringstream stream{std::string(text)};
  for (std::string piece; std::getline(stream, piece, by);) pieces.push_back(piece);
  return pieces;
}

std::vector<std::string> Values(pugi::xml_node animation, const std::string& now) {
  if (animation.attribute("values")) return Split(animation.attribute("values").as_string(), ';');
  const pugi::xml_attribute from = animation.attribute("from"), to = animation.attribute("to");
  if (std::string_view(animation.name()) == "set") return {to.as_string()};
  return {from ? from.as_string() : now, to.as_string()};
}

// Times, length and repetition of an animation element.
Track Timing(pugi::xml_node animation, size_t values) {
  Track track;
  track.begin = Seconds(animation.attribute("begin").as_string());
  track.duration = Seconds(animation.attribute("dur").as_string());
  track.repeats = std::string_view(animation.attribute("repeatCount").as_string()) == "indefinite";
  track.steps = std::string_view(animation.attribute("calcMode").as_string()) == "discrete";
  track.additive = std::string_view(animation.attribute("additive").as_string()) == "sum";
  if (animation.attribute("keyTimes")) {
    for (const std::string& time : Split(animation.attribute("keyTimes").as_string(), ';'))
      track.times.push_back(std::stod(time));
  } else {
    const size_t gaps = track.steps ? values : std::max<size_t>(1, values - 1);
    for (size_t i = 0; i < values; ++i) track.times.push_back(static_cast<double>(i) / static_cast<double>(gaps));
  }
  track.times.resize(values, 1);
  return track;
}

bool Shows(std::string_view value) { return value != "hidden" && value != "none"; }

}  // namespace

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

void Reader::ReadChildren(pugi::xml_node element, const Context& context) {
  for (const pugi::xml_node child : element.children()) {
    const std::string_view name = child.name();
    if (child.type() != pugi::node_element || name == "defs" || name == "style" || IsAnimation(child) ||
        child.attribute("data-subtitle")) {
      continue;
    }
    if (child.attribute("data-picture")) ReadNamedPicture(child, context.style);
    if (IsObject(child) || (IsText(child) && context.parent >= 0)) {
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
  ObjectDef& object = document_.objects.emplace_back();
  object.name = element.attribute("id").as_string();
  object.parent = context.parent;
  const std::string_view prefix = IsText(element) && object.name.empty() ? "txt" : Prefix(object.name);
  const std::string kind = element.attribute("data-kind").as_string(std::string(prefix).c_str());
  if (!KINDS.contains(kind)) throw std::invalid_argument("unknown kind \"" + std::string(kind) + "\"");
  object.kind = KINDS.at(kind);
  object.input = !WITHOUT_INPUT.contains(prefix);

  Matrix place = context.matrix * Transform(element.attribute("transform").as_string());
  const bool placedUse = std::string_view(element.name()) == "use";
  if (placedUse) {
    place = place * Matrix{1, 0, 0, 1, element.attribute("x").as_double(), element.attribute("y").as_double()};
  }
  object.position = {place.e, place.f};
  object.scaleX = std::hypot(place.a, place.b);
  object.scaleY = object.scaleX > 0 ? place.Determinant() / object.scaleX : 0;
  object.angle = -std::atan2(place.b, place.a);
  if (std::abs(place.a * place.c + place.b * place.d) > 1e-6) throw std::invalid_argument("an object can't be skewed");
  ReadAttributes(element, object);

  const double scale = context.scale * std::max(object.scaleX, std::abs(object.scaleY));
  const std::string style = context.style + Style(element);
  if (IsText(element)) return ReadText(element, object, context);
  ReadHitAreas(element, object);

  pugi::xml_document own;
  pugi::xml_node copy = own.append_copy(element);
  Prune(copy);
  for (const std::string_view name : OF_OBJECT) copy.remove_attribute(std::string(name).c_str());
  if (placedUse) {
    copy.remove_attribute("x");
    copy.remove_attribute("y");
  }
  Unfold(copy);
  if (Moves(copy)) {
    // What moves behind an opening is cut off at its bounds.
    const std::string clip = copy.attribute("clip-path").as_string();
    if (!clip.empty()) object.crop = ClipArea(clip);
    copy.remove_attribute("clip-path");
    ReadSequences(copy, index, style, scale);
    ReadSubtitles(element, document_.objects[index].sequences["DoAnim"]);
  } else if (!IsHitArea(element)) {
    const std::string path = "assets/" + folder_ + "/" + object.name;
    const bool room = IsRoom(object) && object.position == Vec{} && scale == 1;
    AddPicture(
        InStyle(context.style, ToText(copy)),
        [this, index](const engine::PictureDef& picture) { document_.objects[index].picture = picture; }, path, scale,
        room);
  }
  ReadChildren(element, {static_cast<int>(index), {}, scale, style});
}

// What is defined once and moves becomes a part of each thing that uses it: a picture of it would stand still.
void Reader::Unfold(pugi::xml_node element) const {
  if (std::string_view(element.name()) == "use") {
    const auto definition = definitions_.find(element.attribute("href").as_string("#") + 1);
    if (definition == definitions_.end() || !Moves(definition->second)) return;
    const std::string place = element.attribute("transform").as_string() + std::string(" translate(") +
                              element.attribute("x").as_string("0") + " " + element.attribute("y").as_string("0") + ")";
    for (const char* name : {"href", "x", "y", "transform"}) element.remove_attribute(name);
    element.append_attribute("transform") = place.c_str();
    element.set_name("g");
    element.append_copy(definition->second);
  }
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
      object.drag = drags.at(attribute.as_string());
    } else if (name == "data-corner") {
      const auto corner = Numbers(attribute.as_string());
      object.data["corner-x"] = std::to_string(corner.at(0));
      object.data["corner-y"] = std::to_string(corner.at(1));
    } else if (name.starts_with("data-") && !DATA.contains(name.substr(5))) {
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
    for (pugi::xml_node node = element; node; node = node.parent()) {
      if (node.attribute(name)) return std::string(node.attribute(name).as_string());
    }
    return std::string();
  };
  const std::string size = inherited("font-size"), anchor = inherited("text-anchor"), weight = inherited("font-weight");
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
  object.position =
      place * Vec{element.attribute("x").as_double(), element.attribute("y").as_double() - BASELINE * object.textSize};
}

void Reader::ReadHitAreas(pugi::xml_node element, ObjectDef& object) {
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
    copy.remove_attribute("transform");
    return add(copy, {});
  }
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
    if (hasRoom ? isRoom(child) : std::string_view(child.name()) != "defs") content << ToText(child);
  }
  content << "</g></g>";
  gallery_.Add({Defs(content.str()), content.str(), scale}, {}, name);
}

void Reader::ReadNamedPicture(pugi::xml_node element, const std::string& style) {
  pugi::xml_document own;
  pugi::xml_node copy = own.append_copy(element);
  const std::string name = element.attribute("data-picture").as_string();
  copy.remove_attribute("data-picture");
  copy.remove_attribute("id");
  copy.remove_attribute("transform");
  AddPicture(InStyle(style, ToText(copy)), nullptr, name);
}

// ---- animations

void Reader::ReadSequences(pugi::xml_node element, size_t object, const std::string& style, double scale) {
  auto& sequences = document_.objects[object].sequences;
  bool rest = false;
  for (pugi::xml_node child : element.children()) {
    const std::string name = child.attribute("data-sequence").as_string();
    if (name.empty()) continue;
    const bool shown = Shows(child.attribute("visibility").as_string());
    sequences[name].atRest = shown && !std::exchange(rest, rest || shown);
    child.remove_attribute("visibility");
    ReadMoving(child, {object, name, -1, scale}, style);
  }
  if (sequences.empty()) ReadMoving(element, {object, "DoAnim", -1, scale}, style);
  for (auto& [name, sequence] : sequences) {
    sequence.repeats = true;
    for (const Part& part : sequence.parts) {
      for (const Track& track : part.tracks) {
        sequence.length = std::max(sequence.length, track.begin + track.duration);
        sequence.repeats = sequence.repeats && track.repeats;
      }
    }
  }
}

void Reader::ReadSubtitles(pugi::xml_node element, Sequence& sequence) {
  for (const pugi::xml_node child : element.children()) {
    if (const auto attribute = child.attribute("data-subtitle")) {
      const auto times = Numbers(attribute.as_string());
      sequence.subtitles.push_back({times.at(0), times.at(1), child.text().as_string()});
    } else if (!IsObject(child)) {
      ReadSubtitles(child, sequence);
    }
  }
}

// An element of which something moves: itself, what lies in it, or both.
void Reader::ReadMoving(pugi::xml_node element, const Place& place, const std::string& style) {
  Part part;
  part.parent = place.parent;
  part.matrix = Transform(element.attribute("transform").as_string());
  part.opacity = element.attribute("opacity").as_double(1);
  part.shown = Shows(element.attribute("visibility").as_string()) && Shows(element.attribute("display").as_string());

  pugi::xml_node baked;
  for (const pugi::xml_node child : element.children()) {
    if (!IsAnimation(child)) continue;
    const std::string_view attribute = child.attribute("attributeName").as_string(),
                           type = child.attribute("type").as_string();
    const bool transform = std::string_view(child.name()) == "animateTransform";
    if (!transform && attribute != "opacity" && attribute != "visibility" && attribute != "display") {
      baked = child;
      continue;
    }
    const std::string now = !transform ? element.attribute("opacity").as_string("1") : type == "scale" ? "1" : "0 0";
    const auto values = Values(child, now);
    Track track = Timing(child, values.size());
    track.change = type == "translate"      ? Track::Translate
                   : type == "scale"        ? Track::Scale
                   : type == "rotate"       ? Track::Rotate
                   : attribute == "opacity" ? Track::Opacity
                                            : Track::Shown;
    track.steps = track.steps || track.change == Track::Shown;
    for (const std::string& value : values) {
      if (track.change == Track::Shown) {
        track.values.push_back({Shows(value) ? 1. : 0., 0, 0});
        continue;
      }
      auto numbers = Numbers(value);
      if (track.change == Track::Scale && numbers.size() == 1) numbers.push_back(numbers[0]);
      numbers.resize(3);
      track.values.push_back({numbers[0], numbers[1], numbers[2]});
    }
    part.tracks.push_back(std::move(track));
  }

  std::vector<pugi::xml_node> animations;
  for (const pugi::xml_node child : element.children()) {
    if (IsAnimation(child) && child != baked) animations.push_back(child);
  }
  for (const pugi::xml_node animation : animations) element.remove_child(animation);
  for (const char* name : {"transform", "opacity", "visibility", "display", "data-sequence"})
    element.remove_attribute(name);

  if (!Moves(element)) return AddPart(std::move(part), InStyle(style, ToText(element)), place);
  auto& parts = document_.objects[place.object].sequences[place.sequence].parts;
  parts.push_back(std::move(part));
  const Place inner{place.object, place.sequence, static_cast<int>(parts.size()) - 1, place.scale};
  if (baked) return Bake(element, baked, inner, style);
  std::string look = Style(element);
  if (const auto name = element.attribute("class")) look += std::string("<g class=\"") + name.as_string() + "\">";
  ReadParts(element, inner, style + look);
}

// What stands still between two moving things is one picture.
void Reader::ReadParts(pugi::xml_node group, const Place& place, const std::string& style) {
  std::string still;
  const auto addStill = [&] {
    if (!still.empty()) AddPart({.parent = place.parent}, InStyle(style, still), place);
    still.clear();
  };
  std::vector<pugi::xml_node> children(group.begin(), group.end());
  for (const pugi::xml_node child : children) {
    if (!Moves(child)) {
      still += ToText(child);
      continue;
    }
    addStill();
    ReadMoving(child, place, style);
  }
  addStill();
}

// Draws the element once for each step of an attribute that no part can change by itself.
void Reader::Bake(pugi::xml_node element, pugi::xml_node animation, const Place& place, const std::string& style) {
  const std::string name = animation.attribute("attributeName").as_string();
  const auto values = Values(animation, element.attribute(name.c_str()).as_string("0"));
  const Track timing = Timing(animation, values.size());
  std::vector<double> numbers;
  for (const std::string& value : values) numbers.push_back(std::stod(value));
  element.remove_child(animation);
  if (!element.attribute(name.c_str())) element.append_attribute(name.c_str());
  for (int frame = 0; frame < BAKED_FRAMES; ++frame) {
    const double time = (frame + .5) / BAKED_FRAMES;
    size_t next = 1;
    while (next + 1 < timing.times.size() && timing.times[next] < time) ++next;
    const double share = (time - timing.times[next - 1]) / std::max(1e-9, timing.times[next] - timing.times[next - 1]);
    element.attribute(name.c_str()) =
        numbers[next - 1] + (numbers[next] - numbers[next - 1]) * std::clamp(share, 0., 1.);
    Track shown{.change = Track::Shown,
                .begin = timing.begin,
                .duration = timing.duration,
                .repeats = timing.repeats,
                .steps = true,
                .additive = false,
                .times = {0, static_cast<double>(frame) / BAKED_FRAMES, (frame + 1.) / BAKED_FRAMES},
                .values = {{0, 0, 0}, {1, 0, 0}, {frame + 1 == BAKED_FRAMES ? 1. : 0., 0, 0}}};
    AddPart({.parent = place.parent, .shown = frame == 0, .tracks = {shown}}, InStyle(style, ToText(element)), place);
  }
}

void Reader::AddPart(Part part, const std::string& content, const Place& place) {
  auto& parts = document_.objects[place.object].sequences[place.sequence].parts;
  const size_t index = parts.size();
  parts.push_back(std::move(part));
  AddPicture(
      content,
      [this, place, index](const engine::PictureDef& picture) {
        document_.objects[place.object].sequences[place.sequence].parts[index].picture = picture;
      },
      {}, place.scale);
}

// ---- pictures

engine::Rect Reader::ClipArea(const std::string& reference) const {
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
  std::sort(found.begin(), found.end(), [](auto a, auto b) { return a.offset_debug() < b.offset_debug(); });
  for (const pugi::xml_node node : found) defs += ToText(node);
  return defs.empty() ? "" : "<defs>" + defs + "</defs>";
}

void Reader::AddPicture(const std::string& content, Gallery::Target target, const std::string& name, double scale,
                        bool room) {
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
        const Matrix above = part.parent < 0 ? Matrix{} : places[static_cast<size_t>(part.parent)];
        places.push_back(above * part.matrix);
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
