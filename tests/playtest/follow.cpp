// A player who knows nothing and only does what the hint button shows.
#include <cmath>
#include <utility>

#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/playtest/aim.h"
#include "tests/playtest/moves.h"
#include "tests/playtest/playtest.h"

namespace playtest {
namespace {

constexpr double PATIENCE = 120;  // seconds in which something must become possible
constexpr double LOST = 20;       // in which the player looks for the way back, from the guide or the awards
constexpr int TRIES = 20;         // hints and pages in a row that change nothing in the story
constexpr const char* HINT = "obj_int_button_hint_button";

// One thing that a player would do now. False when there is only waiting.
bool Act() {
  if (ClearTheWay()) return true;
  if (Aim(SKIP)) return Charged("skip") && (Press(SKIP), true);
  if (!Charged("hint") || !Aim(HINT)) return false;

  TryToPress(HINT);  // a scene may just begin
  Advance(.5);
  if (ClearTheWay()) return true;
  const std::vector<std::string> targets = Targets();
  // A close-up that closes for the hint may set off something that comes over it.
  for (int wait = 0; targets.empty() && wait < 10; ++wait) {
    Advance(.25);
    if (ClearTheWay()) return true;
  }
  if (targets.empty() && room::GetCurrent().starts_with("ho_")) return false;  // things may hide for a moment
  if (targets.empty()) throw Failure{"the hint button shows nothing in " + common::GetCurrentRoom()};
  DoAsShown(targets);
  return true;
}

}  // namespace

void FollowHints(Words condition) {
  std::string story = Story();
  int tries = 0;
  double waited = 0;
  while (!Ask(condition).holds) {
    const bool acted = Act();
    Advance(.25);
    waited = acted ? 0 : waited + .25;
    if (waited > 0 && std::fmod(waited, LOST) == 0 && !Aim(HINT) && !Aim(SKIP)) Do({"key", "back"});
    if (waited > PATIENCE) throw Failure{"there is nothing to do, for " + Obstacle(HINT)};
    if (!acted) continue;
    const bool changed = std::exchange(story, Story()) != story;
    tries = changed ? 0 : tries + 1;
    if (tries == TRIES)
      throw Failure{"the hints lead nowhere: the last one showed " + (Targets().empty() ? "nothing" : Targets()[0])};
  }
}

}  // namespace playtest
