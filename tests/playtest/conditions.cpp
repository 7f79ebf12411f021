/*
 * Answers questions about the state of the game at this moment, without letting time pass. `Ask`
 * finds the condition by its first word, checks the number of words and calls the row's function.
 * The `Answer` says whether the condition holds and, in words, what is there instead, which
 * `Expect` and `Until` put into their failures. A condition that doesn't hold is an ordinary
 * answer; only one that is wrongly written throws.
 */
#include <algorithm>

#include "engine/node.h"
#include "engine/sound.h"
#include "engine/strings.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/playtest/aim.h"
#include "tests/playtest/playtest.h"

namespace playtest {
namespace {

using engine::Object;

Answer Exists(Words words) {
  const bool exists = bool(Object(words[0]));
  return {exists, exists ? words[0] + " exists" : "there is no " + words[0]};
}

Answer IsShown(Words words) {
  const bool shown = Shown(words[0]);
  // Tells a hidden object from a missing one, which often is a misspelt name.
  return {shown, words[0] + (shown ? " is shown" : Object(words[0]) ? " is not shown" : " does not exist")};
}

Answer Takes(Words words) {
  const bool reached = Aim(words[0]).has_value();
  return {reached, reached ? "a press reaches " + words[0] : Obstacle(words[0])};
}

// Cuts from each "<" to the next ">": "<red>Key</red> found" becomes "Key found". A "<" that is
// never closed ends the loop and stays in the text, or the search would find it forever.
std::string WithoutColors(std::string text) {
  for (size_t begin; (begin = text.find('<')) != std::string::npos;) {
    const size_t end = text.find('>', begin);
    if (end == std::string::npos) break;
    text.erase(begin, end - begin + 1);
  }
  return text;
}

Answer TextIs(Words words) {
  const Object object(words[0]);
  // Must come before `Get()`, whose result is followed without a test.
  if (!object) return {false, "there is no " + words[0]};
  const engine::TextState& state = object.Get()->text;
  const std::string text = WithoutColors(engine::String(state.id, state.params));
  return {text == words[1], words[0] + " says \"" + text + "\""};
}

// A sound by its whole path or by its last part.
Answer Playing(Words words) {
  std::string all;
  for (const auto group :
       {engine::sound::Group::Sfx, engine::sound::Group::Env, engine::sound::Group::Mus, engine::sound::Group::Voc}) {
    for (const std::string& path : engine::sound::PlayingIn(group)) {
      // The slash keeps the match to a whole last part: "ring" finds "sfx/ring" but not
      // "sfx/spring". Paths that don't match are gathered for the answer.
      if (path == words[0] || path.ends_with("/" + words[0])) return {true, words[0] + " is playing"};
      all += " " + path;
    }
  }
  return {false, all.empty() ? "no sound is playing" : "playing are" + all};
}

// "none" is a name too: room none, subroom none.
Answer Name(const std::string& wanted, const std::string& what, const std::string& there) {
  const std::string name = there.empty() ? "none" : there;
  return {name == wanted, what + " is " + name};
}
Answer RoomIs(Words words) { return Name(words[0], "the room", room::GetCurrent()); }
Answer SubroomIs(Words words) { return Name(words[0], "the close-up", common::GetCurrentSubRoom()); }

Answer IsDone(Words words) {
  const bool done = common::IsEventDone(words[0]);
  return {done, words[0] + (done ? " is done" : " is not done")};
}

Answer IsHeld(Words words) {
  const bool held = interface::HasItem(words[0]);
  return {held, words[0] + (held ? " is held" : " is not held")};
}

// By its short name: window options.
Answer WindowIs(Words words) {
  const auto windows = Object("int_window_hub").Children();
  // Only the last child counts. If it is of another kind, the answer is "none", whatever dialogs
  // come before it.
  const bool any = !windows.empty() && windows.back().Name().starts_with("wnd_dialog_");
  // Drops the 11 characters of "wnd_dialog_", so "wnd_dialog_options" gives "options".
  return Name(words[0], "the window", any ? windows.back().Name().substr(11) : "");
}

Answer Touches(Words words) {
  const bool touch = engine::Overlap(words[0], words[1]);
  return {touch, words[0] + (touch ? " touches " : " doesn't touch ") + words[1]};
}

// Here `words` is an exact count, not a range, and leaves out the condition's name.
struct Row {
  const char* name;
  size_t words;
  Answer (*ask)(Words);
};

constexpr Row rows[] = {
    {"exists", 1, Exists},   {"shown", 1, IsShown}, {"takes", 1, Takes},       {"text", 2, TextIs},
    {"playing", 1, Playing}, {"room", 1, RoomIs},   {"subroom", 1, SubroomIs}, {"done", 1, IsDone},
    {"window", 1, WindowIs}, {"held", 1, IsHeld},   {"touches", 2, Touches},
};

}  // namespace

Answer Ask(Words condition) {
  if (condition.empty()) throw Failure{"a condition is missing"};
  if (condition[0] == "not") {
    Answer answer = Ask(condition.subspan(1));
    // Only the verdict turns round. The sentence still tells what is there, so a failed "not
    // exists spr_door" reads "spr_door exists".
    answer.holds = !answer.holds;
    return answer;
  }
  const auto* row = std::ranges::find(rows, condition[0], &Row::name);
  if (row == std::end(rows)) throw Failure{"there is no condition " + condition[0]};
  // The size includes the name: "text" needs 2 words, so the condition has 3.
  if (condition.size() != row->words + 1) {
    throw Failure{condition[0] + " needs " + std::to_string(row->words) + " words after it"};
  }
  return row->ask(condition.subspan(1));
}

}  // namespace playtest
