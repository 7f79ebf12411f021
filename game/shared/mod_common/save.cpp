/*
 * Turns the save into JSON and back, so that a file that is damaged, or holds more than this code
 * knows, still loads. SAVED_FIELDS makes both converters of a struct: reading takes each field by
 * itself through Read, and a struct with `unknown` keeps there what no field took, for the next
 * write to put back. ReadSave lays the file over a new SaveData, whose start values stay where
 * nothing fits.
 */
#include "game/shared/mod_common/save.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/module.h"
#include "game/shared/mod_common/level.h"

namespace common {

using nlohmann::json;

namespace {

// A value that is missing or of another type leaves the field as it starts.
template <class T>
void Read(const json& data, std::string_view name, T& field) {
  const auto found = data.find(name);
  if (found == data.end()) return;
  try {
    // Numbers of another kind are no error to the library: 2.7 read into an int gives 2. A list
    // there throws, and the fields after it are still read.
    found->get_to(field);
  } catch (const json::exception&) {
  }
}

// What `whole` has and `known` has not, in the same places; null when there is nothing.
json Beyond(const json& whole, const json& known) {
  json more;
  if (whole.is_object() && known.is_object()) {
    for (const auto& [name, value] : whole.items()) {
      // From {"a":1,"b":{"c":2,"d":3}} and a known {"a":5,"b":{"c":0}} this leaves {"b":{"d":3}}.
      // Under a known name only objects are looked into; a list or a differing value counts as
      // known.
      json inner = known.contains(name) ? Beyond(value, known[name]) : value;
      if (!inner.is_null()) more[name] = std::move(inner);
    }
  }
  return more;
}

// What the game has written by now counts, whatever a damaged save had in its place.
void PutBack(json& known, const json& more) {
  for (const auto& [name, value] : more.items()) {
    if (!known.contains(name)) {
      known[name] = value;
    } else if (known[name].is_object() && value.is_object()) {
      PutBack(known[name], value);
    }
  }
}

// Only whole stories and the save as a whole remember what they don't know.
template <class T>
void KeepUnknown(const json& data, T& read) {
  // Beyond doesn't look into lists, and the stories are saved as one, so each Progress needs an
  // `unknown` of its own, also for what is new inside its events.
  if constexpr (requires { read.unknown; }) {
    // Must come after the fields are read: an event is a known name only once it is in the map.
    const json more = Beyond(data, read);
    if (more.is_object()) read.unknown.Json() = more;
  }
}
template <class T>
void AddUnknown(json& data, const T& written) {
  if constexpr (requires { written.unknown; }) PutBack(data, written.unknown.Json());
}

}  // namespace

#define READ_FIELD(field) Read(nlohmann_json_j, #field, nlohmann_json_t.field);
// A field is saved under its member's name. One that isn't listed isn't saved, and after a
// renaming the old value is only carried along in `unknown`.
#define SAVED_FIELDS(Type, ...)                                               \
  static void to_json(json& nlohmann_json_j, const Type& nlohmann_json_t) {   \
    NLOHMANN_JSON_EXPAND(NLOHMANN_JSON_PASTE(NLOHMANN_JSON_TO, __VA_ARGS__))  \
    AddUnknown(nlohmann_json_j, nlohmann_json_t);                             \
  }                                                                           \
  static void from_json(const json& nlohmann_json_j, Type& nlohmann_json_t) { \
    NLOHMANN_JSON_EXPAND(NLOHMANN_JSON_PASTE(READ_FIELD, __VA_ARGS__))        \
    KeepUnknown(nlohmann_json_j, nlohmann_json_t);                            \
  }

static void to_json(json& data, const OwnValues& values) { data = values.Json(); }
static void from_json(const json& data, OwnValues& values) {
  if (data.is_object()) values.Json() = data;
}
// The library takes the first pair for a text that isn't listed, without an exception: an unknown
// story becomes Std, an unknown mode Casual.
NLOHMANN_JSON_SERIALIZE_ENUM(Story, {{Story::Std, "std"}, {Story::Ext, "ext"}, {Story::Scr, "scr"}})
NLOHMANN_JSON_SERIALIZE_ENUM(GameMode, {{GameMode::Casual, "casual"},
                                        {GameMode::Advanced, "advanced"},
                                        {GameMode::Hardcore, "hardcore"},
                                        {GameMode::Custom, "custom"}})
SAVED_FIELDS(EventRecord, done, start, own)
SAVED_FIELDS(GamemodeCustom, skip, hint, cursor, plus_inv, sparkle_area, sparkle_ho, tutorial, tasks, text, hint_value,
             skip_value)
SAVED_FIELDS(Mask, found, down, gamemode_mask, clk_switch, game, index)
SAVED_FIELDS(Tutorial, done, start, no, currentpage, shown)
SAVED_FIELDS(Diary, last_page, current)
SAVED_FIELDS(Progress, gamestart, gamewin, chapter, currentroom, hinttimer, task_current, inventory, diary, mask,
             see_tutorial, events)
SAVED_FIELDS(Achievements, count, done, untold, win_secretroom_objects_name)
SAVED_FIELDS(Collectibles2, cookies, done)
SAVED_FIELDS(SaveData, gamemode, gamemode_custom, inventory_autohide, currentprogress, progress, achievements, collect,
             morph, collectibles2, bbt, is_scr, bonusunlock, secretunlock, strategy_guide_page, cheater)

OwnValues::OwnValues() : values_(std::make_unique<json>(json::object())) {}
// A copy gets JSON of its own. The class declares no moves, so moving copies too and `values_` is
// never null.
OwnValues::OwnValues(const OwnValues& other) : values_(std::make_unique<json>(*other.values_)) {}
OwnValues& OwnValues::operator=(const OwnValues& other) {
  *values_ = *other.values_;
  return *this;
}
OwnValues::~OwnValues() = default;

bool OwnValues::Has(std::string_view name) const { return values_->contains(name); }
void OwnValues::Clear() { values_->clear(); }

template <class T>
T OwnValues::Get(std::string_view name, const T& otherwise) const {
  T value = otherwise;
  Read(*values_, name, value);
  return value;
}
template <class T>
void OwnValues::Set(std::string_view name, const T& value) {
  (*values_)[std::string(name)] = value;
}

// The bodies are only in here, so a type outside this list compiles elsewhere but doesn't link:
// Set("x", "text") passes a char array, not a std::string. The `...` lets the comma in std::map
// through.
#define OWN_VALUE(...)                                                             \
  template __VA_ARGS__ OwnValues::Get(std::string_view, const __VA_ARGS__&) const; \
  template void OwnValues::Set(std::string_view, const __VA_ARGS__&)
OWN_VALUE(bool);
OWN_VALUE(int);
OWN_VALUE(double);
OWN_VALUE(std::string);
OWN_VALUE(std::vector<bool>);
OWN_VALUE(std::vector<int>);
OWN_VALUE(std::vector<double>);
OWN_VALUE(std::vector<std::string>);
OWN_VALUE(std::vector<std::vector<int>>);
OWN_VALUE(std::vector<std::vector<std::string>>);
OWN_VALUE(std::map<std::string, bool>);
OWN_VALUE(std::map<std::string, int>);
OWN_VALUE(std::map<std::string, std::string>);

Progress FreshProgress(Story story) {
  Progress progress;
  progress.chapter = story == Story::Std ? "level1" : story == Story::Ext ? "levelext" : "levelscr";
  return progress;
}

SaveData::SaveData() {
  for (const Story story : {Story::Std, Story::Ext, Story::Scr}) Of(story) = FreshProgress(story);
}

SaveData& Saved() {
  static engine::PerRun<SaveData> saved;
  return *saved;
}

json WriteSave(const SaveData& save) { return save; }

SaveData ReadSave(const json& data) {
  SaveData save;
  from_json(data, save);
  for (const Story story : {Story::Std, Story::Ext, Story::Scr}) {
    std::string& chapter = save.Of(story).chapter;
    // An unknown or empty chapter goes back to the one its story starts with; inventory, events
    // and the rest stay as read.
    if (!std::ranges::count(ChapterNames(), chapter)) chapter = FreshProgress(story).chapter;
  }
  return save;
}

}  // namespace common
