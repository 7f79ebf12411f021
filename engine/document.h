// A compiled scene document: what tools/scenes writes from an SVG and LoadDocuments makes into objects. Plain data, in
// the units of the field. Game code needs only FindPicture.
#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object.h"

namespace engine {

// A picture and its place about the origin of the object that shows it.
struct PictureDef {
  std::string path;
  Rect area;
};

// A change of one inner part of an animation, in SVG's own terms: Translate (x, y), Scale (x, y), Rotate (degrees
// clockwise, centre x, y), Opacity and Shown (0 or 1). Between two times the values are blended, or held with `steps`.
struct Track {
  enum Change { Translate, Scale, Rotate, Opacity, Shown } change = Translate;
  using Value = std::array<double, 3>;
  double begin = 0, duration = 0;  // seconds
  bool repeats = false, steps = false, additive = false;
  std::vector<double> times = {};  // 0 to 1
  std::vector<Value> values = {};

  // At a time of the sequence, in seconds; nothing before it begins.
  std::optional<Value> At(double time) const;
  // At a share of one round, 0 to 1.
  Value AtShare(double share) const;
  // Of a change of place, size or angle.
  Matrix MatrixOf(const Value& value) const;
};

// An inner part: a picture, or a group of the parts that name it as parent. Parts stand in drawing order.
struct Part {
  int parent = -1;
  Matrix matrix = {};
  double opacity = 1;
  bool shown = true;
  PictureDef picture = {};
  std::vector<Track> tracks = {};
};

struct SubtitleDef {
  double begin, end;
  std::string text;
};

struct Sequence {
  double length = 0;  // of one round, in seconds
  bool repeats = false;
  bool atRest = false;  // without a "DoAnim", this one shows the object as it is before any has played
  std::vector<Part> parts = {};
  std::vector<SubtitleDef> subtitles = {};
};

struct ObjectDef {
  std::string name = {};
  Kind kind = Kind::Group;
  int parent = -1;  // index in the document, parents first
  Vec position = {};
  double z = 0, scaleX = 1, scaleY = 1, angle = 0, alpha = 1;
  bool visible = true, active = true, input = true;
  Drag drag = Drag::None;
  PictureDef picture = {};                 // of an animation only the area, as it stands at rest
  std::vector<std::vector<Vec>> hit = {};  // polygons about the origin; empty: the picture's area
  std::string text = {};
  double textSize = 24, textWidth = 0;
  int textAlign = 0;  // -1 left, 0 centre, 1 right
  Color textColor = {}, textOutlineColor = {};
  double textOutline = 0;  // width of the line around the letters, half of it outside
  bool textBold = false;
  std::optional<Rect> crop = {};
  std::map<std::string, Sequence> sequences = {};
  std::map<std::string, std::string> data = {};  // other data-... attributes
};

struct Document {
  std::vector<ObjectDef> objects;
};

// For the engine's own start: where compiled documents lie.
void OpenDocuments(const std::string& assets);

// The file behind a path that the game uses, such as "assets/levels/menu/rm_extra/layers/wallpapers1".
std::string FileOfAsset(std::string_view path);

// A picture by its path: an object's own ("assets/levels/level1/rm_square/spr_square_bus"), or one that a document only
// names with data-picture. The path is empty when there is none.
PictureDef FindPicture(std::string_view path);
// The same for what is to be seen, and not only looked for.
PictureDef PictureToShow(std::string_view path);
// What was to be seen since the start, and nobody has drawn.
const std::set<std::string>& MissingPictures();

// The compiled form. Reading throws std::runtime_error when the text is damaged.
std::string WriteDocument(const Document& document);
Document ReadDocument(std::string_view text);

// Makes the objects of every document of a folder and answers their roots, which hang nowhere yet. An object that
// exists is replaced.
//
// A replay shows a scene once more beside the first: its documents are the scene's own, with a part of every name
// changed.
struct Renaming {
  std::string from, to;  // "storehos", "storehos_scr"
};
std::vector<Object> LoadDocuments(std::string_view folder, const Renaming& renaming = {});

}  // namespace engine
