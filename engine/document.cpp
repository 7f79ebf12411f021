/*
 * Turns scene documents into JSON and back, and makes objects from those in a folder.
 * OpenDocuments must come first, as it sets the folder that all paths are resolved in and reads
 * the index of pictures. LoadDocuments then reads each scene, renames its objects if asked, makes
 * nodes and hangs them on their parents. Picture lookups go through the same index, and those
 * meant for display also record what was missing.
 */
#include "engine/document.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>
#include <unordered_map>

#include "engine/file.h"
#include "engine/node.h"
#include "engine/platform.h"

namespace engine {

// ---- the compiled form: JSON, in which what has its start value is left out

using nlohmann::json;

static void to_json(json& j, const Vec& v) { j = {v.x, v.y}; }
static void from_json(const json& j, Vec& v) { v = {j.at(0), j.at(1)}; }
static void to_json(json& j, const Rect& r) { j = {r.x, r.y, r.w, r.h}; }
static void from_json(const json& j, Rect& r) { r = {j.at(0), j.at(1), j.at(2), j.at(3)}; }
static void to_json(json& j, const Matrix& m) { j = {m.a, m.b, m.c, m.d, m.e, m.f}; }
static void from_json(const json& j, Matrix& m) { m = {j.at(0), j.at(1), j.at(2), j.at(3), j.at(4), j.at(5)}; }
static void to_json(json& j, const Color& c) { j = {c.r, c.g, c.b}; }
static void from_json(const json& j, Color& c) { c = {j.at(0), j.at(1), j.at(2)}; }

}  // namespace engine

template <class T>
struct nlohmann::adl_serializer<std::optional<T>> {
  static void to_json(json& j, const std::optional<T>& value) { j = value ? json(*value) : json(); }
  static void from_json(const json& j, std::optional<T>& value) {
    // Null leaves the value as it is, which is empty in a freshly made object.
    if (!j.is_null()) value = j.get<T>();
  }
};

namespace engine {

// The WITH_DEFAULT form takes a missing key from a default-constructed object. That lets
// WriteDocument leave such keys out, so changing a default in the header changes what existing
// documents mean.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(PictureDef, path, area)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Track, change, begin, duration, repeats, steps, additive, times, values)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Part, parent, matrix, opacity, shown, picture, tracks)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(SubtitleDef, begin, end, text)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Sequence, length, repeats, atRest, parts, subtitles)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(ObjectDef, name, kind, parent, position, z, scaleX, scaleY, angle,
                                                alpha, visible, active, input, drag, picture, hit, text, textSize,
                                                textWidth, textAlign, textColor, textOutlineColor, textOutline,
                                                textBold, crop, sequences, data)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Document, objects)

namespace {

// Compares only the outermost keys: a `scaleX` of 1 is left out and one of 2 written, but a list
// that differs is written whole, with all that its entries hold.
template <class T>
json WithoutDefaults(const T& value) {
  static const json defaults = T{};
  json whole = value, changed = json::object();
  for (const auto& [key, entry] : whole.items()) {
    if (entry != defaults.at(key)) changed[key] = entry;
  }
  return changed;
}

}  // namespace

std::string WriteDocument(const Document& document) {
  json objects = json::array();
  for (const ObjectDef& object : document.objects) {
    json written = WithoutDefaults(object);
    for (const auto& [name, sequence] : object.sequences) {
      // Replaces the full parts just written by shortened ones, and the tracks in them likewise.
      json& parts = written["sequences"][name]["parts"] = json::array();
      for (const Part& part : sequence.parts) {
        json& added = parts.emplace_back(WithoutDefaults(part));
        // An empty list of tracks has already been left out, and would otherwise come back here.
        if (part.tracks.empty()) continue;
        added["tracks"] = json::array();
        for (const Track& track : part.tracks) added["tracks"].push_back(WithoutDefaults(track));
      }
    }
    objects.push_back(std::move(written));
  }
  return json{{"objects", std::move(objects)}}.dump();
}

Document ReadDocument(std::string_view text) {
  try {
    return json::parse(text).get<Document>();
  } catch (const json::exception& error) {
    // Callers, LoadDocuments among them, catch std::runtime_error, which the library's own
    // exceptions don't derive from.
    throw std::runtime_error(error.what());
  }
}

// ---- loading

namespace {

std::string assets;
std::unordered_map<std::string, PictureDef> pictures;  // by name, and by their own path
std::set<std::string> missing;

void ReadIndex() {
  pictures.clear();
  missing.clear();
  std::ifstream file(assets + "/pictures.txt");
  for (std::string line; std::getline(file, line);) {
    std::istringstream words(line);
    PictureDef picture;
    // A line holds a path, x, y, width and height, then any further names, parted by blanks:
    // "a/bus -10 -5 20 10 b/bus" is found as "a/bus" and as "b/bus".
    words >> picture.path >> picture.area.x >> picture.area.y >> picture.area.w >> picture.area.h;
    pictures[picture.path] = picture;
    for (std::string name; words >> name;) pictures[name] = picture;
  }
}

// "game/levels/menu" and "assets/levels/menu" are both the folder "levels/menu" of the compiled game.
std::string InAssets(std::string_view path) {
  for (const std::string_view start : {"game/", "assets/"}) {
    // Both starts are tried in turn, so "game/assets/menu" loses both.
    if (path.starts_with(start)) path.remove_prefix(start.size());
  }
  return assets + "/" + std::string(path);
}

void Rename(Document& document, const Renaming& renaming) {
  for (ObjectDef& object : document.objects) {
    // Only the first match in a name is replaced. An empty `from` would match at the start of
    // every name, which is why LoadDocuments asks first.
    const size_t at = object.name.find(renaming.from);
    if (at != std::string::npos) object.name.replace(at, renaming.from.size(), renaming.to);
  }
}

std::vector<Object> MakeObjects(const Document& document) {
  std::vector<Object> made, roots;
  for (const ObjectDef& def : document.objects) {
    made.emplace_back(MakeNode(def));
    if (def.parent < 0) {
      roots.push_back(made.back());
    } else {
      // `made` runs parallel to the document's list, so a parent must stand before its children
      // there.
      made.back().Attach(made[static_cast<size_t>(def.parent)]);
    }
  }
  return roots;
}

}  // namespace

void OpenDocuments(const std::string& folder) {
  assets = folder;
  ReadIndex();
}

std::string FileOfAsset(std::string_view path) { return InAssets(path); }

PictureDef FindPicture(std::string_view path) {
  const auto found = pictures.find(std::string(path));
  if (found != pictures.end()) return found->second;
  // An empty path means no picture is wanted, and isn't traced.
  if (!path.empty()) Trace("no picture \"" + std::string(path) + "\"");
  return {};
}

PictureDef PictureToShow(std::string_view path) {
  const PictureDef picture = FindPicture(path);
  if (picture.path.empty() && !path.empty()) missing.emplace(path);
  return picture;
}

const std::set<std::string>& MissingPictures() { return missing; }

std::vector<Object> LoadDocuments(std::string_view folder, const Renaming& renaming) {
  std::vector<std::string> files;
  std::error_code error;
  // With the error code, a folder that doesn't exist gives no files instead of an exception.
  for (const auto& entry : std::filesystem::directory_iterator(InAssets(folder), error)) {
    if (entry.path().extension() == ".scene") files.push_back(entry.path());
  }
  // The system lists files in no certain order; sorting makes the order of the roots the same
  // everywhere.
  std::sort(files.begin(), files.end());
  std::vector<Object> roots;
  for (const std::string& file : files) {
    try {
      const auto text = ReadFile(file);
      // A file that can't be read becomes an empty text, which isn't valid JSON and so is reported
      // as damaged below.
      Document document = ReadDocument(text.value_or(""));
      if (!renaming.from.empty()) Rename(document, renaming);
      const auto made = MakeObjects(document);
      roots.insert(roots.end(), made.begin(), made.end());
    } catch (const std::runtime_error& damage) {
      throw std::runtime_error(file + " is damaged: " + damage.what() + ". Delete " + assets +
                               ", and ./play makes it again.");
    }
  }
  return roots;
}

}  // namespace engine
