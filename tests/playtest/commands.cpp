/*
 * Carries out one line of a script as a player's action on the running game. `Do` finds the first
 * word in a table of rows, checks how many words follow it and hands those to the row's function.
 * Commands that name a thing reach it through `Aim`, so they press only where a press arrives, and
 * `Advance` lets the game run between one movement of the pointer or button and the next. What
 * can't be done ends in a `Failure` whose text tells the reason. Other players call `Do` too, so a
 * hint or a fumble takes the same path as a scripted line.
 */
#include <SDL_image.h>

#include <algorithm>
#include <charconv>
#include <cstdio>

#include "engine/bus.h"
#include "engine/engine.h"
#include "engine/platform.h"
#include "engine/settings.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/rooms.h"
#include "tests/playtest/aim.h"
#include "tests/playtest/playtest.h"

namespace playtest {
namespace {

using engine::Object;
using engine::Vec;

// The whole word must be used up: "12px" stops at the p and is refused, as is an empty word. A
// minus sign is understood, a leading plus is not.
double Number(const std::string& word) {
  double number = 0;
  const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
  if (error != std::errc() || end != word.data() + word.size()) throw Failure{word + " is no number"};
  return number;
}

std::string Sentence(Words words) {
  std::string text;
  for (const std::string& word : words) text += (text.empty() ? "" : " ") + word;
  return text;
}

// Lets no time pass, so the caller must advance before the game can react to the new place.
void MoveOnto(const std::string& name) {
  const auto point = Aim(name);
  if (!point) throw Failure{"expected to reach " + name + ", but " + Obstacle(name)};
  engine::PointerMove(*point);
}

void Hover(Words words) {
  MoveOnto(words[0]);
  Advance(tick);
}

// What the pointer's coming sets off happens before it does anything there.
void Point(const std::string& name) {
  MoveOnto(name);
  Advance(tick);
  // Aims anew, for the thing may have moved or been covered during the tick. If so, this throws
  // while the button is still up.
  MoveOnto(name);
}

// The tick between down and up lets the game run once with the button held; the one after it lets
// the release take effect before the next command.
void Click() {
  engine::PointerDown();
  Advance(tick);
  engine::PointerUp();
  Advance(tick);
}

void Press(Words words) {
  Point(words[0]);
  Click();
}

// Where a picture of `shot` has it, for a player who knows no names.
void PressAt(Words words) {
  const engine::Rect field = engine::ShownField();
  // The words count from the corner of the shown field: with the field beginning at x = -100, the
  // word 250 means -100 + 250 = 150.
  const Vec point{field.x + Number(words[0]), field.y + Number(words[1])};
  engine::PointerMove(point);
  Advance(tick);
  engine::PointerMove(point);
  Click();
}

// `goal` is a function and is asked before each step, so the pointer follows a target that moves
// meanwhile.
template <class Goal>
void MoveTo(Goal goal) {
  constexpr int steps = 10;
  Vec pointer = engine::Pointer();
  for (int left = steps; left > 0; --left) {
    // Each step covers an equal share of what is left: 100 away, the first goes 100 / 10 = 10, the
    // second 90 / 9 = 10. The last has left = 1 and lands on the goal.
    pointer = pointer + (goal() - pointer) * (1. / left);
    engine::PointerMove(pointer);
    Advance(tick);
  }
}

// Without letting go: "carry NAME by DX DY", and later "release".
void Carry(Words words) {
  Point(words[0]);
  engine::PointerDown();
  for (size_t i = 2; i < words.size(); i += 2) {
    // Each pair starts where the pointer is by then, so "by 10 0 0 20" ends 10 across and 20 along
    // y from the start. The goal is worked out once, before the pointer leaves, or it would run
    // ahead of it.
    const Vec goal = engine::Pointer() + Vec{Number(words[i]), Number(words[i + 1])};
    MoveTo([=] { return goal; });
  }
}

void Release(Words /*words*/) {
  engine::PointerUp();
  Advance(tick);
}

void DragOnto(Words words) {
  const Object target(words[2]);
  // Looked up before the button goes down, so a missing target leaves nothing held. It has to be
  // in the scene, but needn't be reachable by a press, since `Middle` is used for the drop.
  if (!target.InScene()) throw Failure{"expected a place " + words[2] + ", but " + Obstacle(words[2])};
  Point(words[0]);
  engine::PointerDown();
  MoveTo([=] { return Middle(target); });
  Release({});
}

void DragBy(Words words) {
  Carry(words);
  Release({});
}

void Drag(Words words) {
  if (words.size() == 3 && words[1] == "to") return DragOnto(words);
  // A name, "by" and pairs make an even count: 4 words for one pair, 6 for two. An odd count falls
  // through to the failure, so `Carry` finds both numbers of each pair.
  if (words.size() % 2 == 0 && words[1] == "by") return DragBy(words);
  throw Failure{"expected: drag NAME to TARGET, or: drag NAME by DX DY, and on by further ones"};
}

void Type(Words words) {
  engine::TypeText(Sentence(words));
  Advance(tick);
}

void Key(Words words) {
  if (words[0] == "back") {
    engine::Send(engine::BackKey{});
  } else {
    engine::PressKey(words[0]);
  }
  Advance(tick);
}

void Wait(Words words) { Advance(Number(words[0])); }

void Expect(Words words) {
  const Answer answer = Ask(words);
  if (!answer.holds) throw Failure{"expected " + Sentence(words) + ", but " + answer.there};
}

// A first word that begins with a digit is the limit in seconds: "until 5 shown spr_door" waits up
// to 5, "until shown spr_door" up to 30.
void Until(Words words) {
  double limit = 30;
  if (std::isdigit(static_cast<unsigned char>(words[0][0]))) {
    limit = Number(words[0]);
    words = words.subspan(1);
  }
  for (double waited = 0; waited < limit; waited += tick) {
    if (Ask(words).holds) return;
    Advance(tick);
  }
  // Asked once more after the last tick, which may have brought it about. This answer also
  // supplies the text of the failure.
  const Answer answer = Ask(words);
  if (!answer.holds)
    throw Failure{"waited " + std::to_string(int(limit)) + " s for " + Sentence(words) + ", but " + answer.there};
}

void Follow(Words words) {
  if (words[0] == "hints" && words[1] == "until") return FollowHints(words.subspan(2));
  // The size is tested first, for `words[2]` may not exist otherwise, and at least one word of the
  // condition must follow "until".
  if (words.size() > 3 && words[2] == "until") {
    const int seed = Seed(int(Number(words[1])));
    if (words[0] == "any") return FollowAny(seed, words.subspan(3));
    if (words[0] == "impatiently") return FollowImpatiently(seed, words.subspan(3));
  }
  throw Failure{"expected: follow hints until CONDITION, or: follow any|impatiently SEED until CONDITION"};
}

void Start(Words words) {
  const std::string level = words.empty() ? "" : words[0], room = words.size() < 2 ? "" : words[1];
  StartFresh(level, room);
  // Without a level there is no name to compare, and the checks below don't apply.
  if (level.empty()) return;
  Advance(tick);
  if (common::game().level != level) throw Failure{"there is no level " + level};
  if (!room.empty() && common::GetCurrentRoom() != room) throw Failure{level + " has no room " + room};
}

// The chapter continues as if everything before this step had been done. Items must be given.
void Before(Words words) {
  Advance(1);  // the chapter opens
  const auto& steps = common::game().progress_names_room;
  const auto end = std::ranges::find(steps, words[0], &common::ProgressEvent::name);
  // Thrown before anything is marked, so a wrong name leaves the events alone.
  if (end == steps.end()) throw Failure{"this chapter has no step " + words[0]};
  // The named step itself stays undone: with steps a, b, c, "before c" marks a and b.
  for (auto step = steps.begin(); step != end; ++step) common::SetEventDone(step->name);
  ContinueLater();
}

void See(Words) {
  for (const Object object : Pressable()) {
    // Needs no test, for `Pressable` lists only what can be reached and no time passes in between.
    const Vec point = *Aim(object);
    std::printf("%6.0f %4.0f  %s\n", point.x, point.y, object.Name().c_str());
  }
}

void Save(SDL_Surface* picture, const std::string& name) {
  const std::string file = ShotFile(name);
  if (!picture || IMG_SavePNG(picture, file.c_str()) != 0) throw Failure{file + " can't be written"};
}

// The temporary picture lives until the whole statement ends, so the bare pointer stays valid
// throughout `Save`.
void Shot(Words words) { Save(engine::Screenshot().get(), words[0]); }

// The same picture, black wherever a press does nothing: what catches the eye and is black misses an answer.
void Answers(Words words) {
  const auto picture = engine::Screenshot();
  if (!picture) throw Failure{"there is no picture"};
  const engine::Rect field = engine::ShownField();
  constexpr int cell = 6;
  for (int y = 0; y < picture->h; y += cell) {
    for (int x = 0; x < picture->w; x += cell) {
      // The middle of a square decides for all of it. Pixels are scaled to the field: with a
      // picture 1200 wide and a field 600 wide, x = 12 gives (12 + 3) * 600 / 1200 = 7.5 from the
      // field's edge.
      const engine::Vec point{field.x + (x + cell / 2.) * field.w / picture->w,
                              field.y + (y + cell / 2.) * field.h / picture->h};
      const SDL_Rect square{x, y, cell, cell};
      if (!AnswersAt(point)) SDL_FillRect(picture.get(), &square, 0xFF000000);
    }
  }
  Save(picture.get(), words[0]);
}

// Both bounds are inclusive, and `run` gets the words without the command's name. Functions index
// their words relying on `least`, so lowering it in a row calls for a look at its function.
struct Row {
  const char* name;
  size_t least, most;  // words after the name
  void (*run)(Words);
};

constexpr size_t any = 99;
constexpr Row rows[] = {
    {"start", 0, 2, Start},
    {"restart", 0, 0, [](Words) { StartAgain(Ending::Closed); }},
    {"crash", 0, 0, [](Words) { StartAgain(Ending::Killed); }},
    {"before", 1, 1, Before},
    {"visit", 1, 1,
     [](Words words) {
       if (!engine::Object(words[0])) throw Failure{"there is no " + words[0]};
       common::GotoRoom(words[0]);
     }},  // without the way there
    {"give", 1, 1,
     [](Words words) { interface::InventoryItemAdd(words[0]); }},  // what is found elsewhere; a reload takes it away
    {"press", 1, 1, Press},
    {"at", 2, 2, PressAt},
    {"drag", 3, any, Drag},
    {"carry", 4, any, Carry},
    {"release", 0, 0, Release},
    {"hover", 1, 1, Hover},
    {"type", 1, any, Type},
    {"key", 1, 1, Key},
    {"wait", 1, 1, Wait},
    {"until", 1, any, Until},
    {"expect", 1, any, Expect},
    {"follow", 3, any, Follow},
    {"go", 1, 1, [](Words words) { Go(words[0]); }},
    {"touch", 1, 1, [](Words words) { words[0] == "everything" ? TouchEverything() : Touch(words[0]); }},
    {"use", 3, 3, [](Words words) { Use(words[0], words[2]); }},  // use ITEM on PLACE
    {"fumble", 2, 2, [](Words words) { Fumble(int(Number(words[0])), Seed(int(Number(words[1])))); }},
    {"solve", 0, 0, [](Words) { Solve(); }},
    {"reload", 0, 0, [](Words) { CheckReload(); }},
    {"see", 0, 0, See},
    {"shot", 1, 1, Shot},
    {"answers", 1, 1, Answers},
};

}  // namespace

// The line must hold at least one word. The checks come before the trace, so a traced line is one
// that was really begun, even if it then fails.
void Do(Words line) {
  const auto* row = std::ranges::find(rows, line[0], &Row::name);
  if (row == std::end(rows)) throw Failure{"there is no command " + line[0]};
  const size_t words = line.size() - 1;
  if (words < row->least || words > row->most)
    throw Failure{line[0] + " can't have " + std::to_string(words) + " words after it"};
  if (!engine::Running() && line[0] != "start") throw Failure{"the game is not running"};
  engine::Trace(Sentence(line));
  row->run(line.subspan(1));
}

}  // namespace playtest
