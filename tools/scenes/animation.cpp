// The reader's half for what moves: the elements of an animation become parts, and SVG's animations their tracks.
#include <algorithm>
#include <map>
#include <optional>
#include <sstream>

#include "tools/scenes/document.h"
#include "tools/scenes/element.h"
#include "tools/scenes/shape.h"

namespace scenes {

using engine::Part;
using engine::Sequence;
using engine::Track;

namespace {

// Changes that are neither a move nor a fade are drawn as a row of so many pictures.
constexpr int BAKED_FRAMES = 30;

// The number is read up to its unit, which then sets the factor: "250ms" gives .25, "2min" 120 and
// "1.5s" 1.5. A missing time and "indefinite" count as 0.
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

// A list in values goes before from and to. A set element has just one value, and an animation
// without from starts at now, which the caller supplies.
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
    // Without keyTimes the values are spread evenly. Four that glide leave three gaps and stand at
    // 0, 1/3, 2/3 and 1; four that jump need time for the last one too and stand at 0, .25, .5 and
    // .75. The max keeps a single value from dividing by zero.
    const size_t gaps = track.steps ? values : std::max<size_t>(1, values - 1);
    for (size_t i = 0; i < values; ++i) track.times.push_back(static_cast<double>(i) / static_cast<double>(gaps));
  }
  // Keeps one time for each value, whatever keyTimes held: extra times are dropped, missing ones
  // become 1.
  track.times.resize(values, 1);
  return track;
}

// Nothing for what no part can change by itself.
std::optional<Track::Change> ChangeOf(pugi::xml_node animation) {
  static const std::map<std::string_view, Track::Change> CHANGES{
      {"translate", Track::Translate}, {"scale", Track::Scale},      {"rotate", Track::Rotate},
      {"opacity", Track::Opacity},     {"visibility", Track::Shown}, {"display", Track::Shown}};
  const bool transforms = std::string_view(animation.name()) == "animateTransform";
  const auto found = CHANGES.find(animation.attribute(transforms ? "type" : "attributeName").as_string());
  return found == CHANGES.end() ? std::nullopt : std::optional(found->second);
}

// Always fills three numbers. A single number for a scale counts for both axes, so "2" becomes 2,
// 2, 0, while a rotation of "30" becomes 30, 0, 0.
Track::Value ReadValue(const std::string& value, Track::Change change) {
  if (change == Track::Shown) return {Shows(value) ? 1. : 0., 0, 0};
  auto numbers = Numbers(value);
  if (change == Track::Scale && numbers.size() == 1) numbers.push_back(numbers[0]);
  numbers.resize(3);
  return {numbers[0], numbers[1], numbers[2]};
}

Track ReadTrack(pugi::xml_node element, pugi::xml_node animation, Track::Change change) {
  // Where an animation without from begins: a neutral transform, or the element's own opacity. The
  // comparison relies on the order of the enum, in which the transforms end with Rotate.
  const std::string start = change == Track::Scale    ? "1"
                            : change <= Track::Rotate ? "0 0"
                                                      : element.attribute("opacity").as_string("1");
  const auto values = Values(animation, start);
  Track track = Timing(animation, values.size());
  track.change = change;
  track.steps = track.steps || change == Track::Shown;
  for (const std::string& value : values) track.values.push_back(ReadValue(value, change));
  return track;
}

}  // namespace

// Children with data-sequence become sequences of that name, and children without it are then left
// out. With no such child the whole element is one sequence, DoAnim.
void Reader::ReadSequences(pugi::xml_node element, size_t object, const std::string& style, double scale) {
  auto& sequences = document_.objects[object].sequences;
  bool rest = false;
  for (pugi::xml_node child : element.children()) {
    const std::string name = child.attribute("data-sequence").as_string();
    if (name.empty()) continue;
    const bool shown = Shows(child.attribute("visibility").as_string());
    // At most one sequence is seen at rest, that of the first visible child. The attribute is then
    // removed, or ReadMoving would store it in the part and a hidden sequence would stay hidden
    // while it plays.
    sequences[name].atRest = shown && !rest;
    rest = rest || shown;
    child.remove_attribute("visibility");
    ReadMoving(child, {object, name, -1, scale}, style);
  }
  if (sequences.empty()) ReadMoving(element, {object, "DoAnim", -1, scale}, style);
  for (auto& [name, sequence] : sequences) {
    sequence.repeats = true;
    for (const Part& part : sequence.parts) {
      for (const Track& track : part.tracks) {
        // The latest end of a track counts: one from 1 lasting 2 and one from 0 lasting 2.5 give
        // 3. A single track that doesn't repeat makes the sequence one that ends.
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
  std::vector<pugi::xml_node> read;
  for (const pugi::xml_node child : element.children()) {
    if (!IsAnimation(child)) continue;
    if (const auto change = ChangeOf(child)) {
      part.tracks.push_back(ReadTrack(element, child, *change));
      read.push_back(child);
    } else {
      baked = child;
    }
  }
  // The order counts. Animations go after the loop, since removing a child inside it would break
  // the walk. The attributes go after ReadTrack has used the opacity; they live on in the part and
  // would apply twice if the picture kept them.
  for (const pugi::xml_node animation : read) element.remove_child(animation);
  for (const char* name : {"transform", "opacity", "visibility", "display", "data-sequence"})
    element.remove_attribute(name);

  // With its own tracks taken out, an element in which nothing else moves is one picture on this
  // part. Otherwise the part has no picture and is the parent of what lies in the element.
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
    // Keeps the order of drawing: of A, B, C and D, where only C moves, come a picture of A with
    // B, then the parts of C, then a picture of D.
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
  Track track = Timing(animation, values.size());
  for (const std::string& value : values) track.values.push_back({std::stod(value)});
  element.remove_child(animation);
  // In pugixml, assigning to an attribute that doesn't exist does nothing, so it is added first.
  if (!element.attribute(name.c_str())) element.append_attribute(name.c_str());
  for (int frame = 0; frame < BAKED_FRAMES; ++frame) {
    // Takes the value in the middle of each picture's span: the first of 30 at 1/60, the last at
    // 59/60.
    element.attribute(name.c_str()) = track.AtShare((frame + .5) / BAKED_FRAMES)[0];
    // Each picture is seen only in its own share of the time: frame 3 appears at .1 and goes at
    // 4/30. The last one ends on 1, so it doesn't vanish at the end.
    Track shown{.change = Track::Shown,
                .begin = track.begin,
                .duration = track.duration,
                .repeats = track.repeats,
                .steps = true,
                .additive = false,
                .times = {0, static_cast<double>(frame) / BAKED_FRAMES, (frame + 1.) / BAKED_FRAMES},
                .values = {{0, 0, 0}, {1, 0, 0}, {frame + 1 == BAKED_FRAMES ? 1. : 0., 0, 0}}};
    AddPart({.parent = place.parent, .shown = frame == 0, .tracks = {shown}}, InStyle(style, ToText(element)), place);
  }
}

void Reader::AddPart(Part part, const std::string& content, const Place& place) {
  auto& parts = document_.objects[place.object].sequences[place.sequence].parts;
  // The callback finds the part by its index, since a pointer to it would break when the vector
  // grows.
  const size_t index = parts.size();
  parts.push_back(std::move(part));
  AddPicture(
      content,
      [this, place, index](const engine::PictureDef& picture) {
        document_.objects[place.object].sequences[place.sequence].parts[index].picture = picture;
      },
      {}, place.scale);
}

}  // namespace scenes
