// A player who presses and drags everything, wherever it leads, in any state of the game: whatever breaks, gets stuck
// or is lost by it shows when the story is then played to its end.
#include <algorithm>
#include <array>

#include "game/shared/mod_common/level.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/playtest/aim.h"
#include "tests/playtest/moves.h"
#include "tests/playtest/playtest.h"

namespace playtest {
namespace {

using engine::Object;

constexpr const char* EXIT = "obj_int_button_menu";  // leads out of the chapter
constexpr std::array WAITS{0., .02, .1, .3, .5, 1., 2.};

// The guide, the awards and the toys are worth a look, but the story isn't there.
bool HasStrayed() {
  return Aim("btn_int_strategy_guide_button_close") ||
         !std::ranges::count(common::game().room_names, room::GetCurrent());
}

void Act(std::mt19937& chance) {
  if (chance() % 10 == 0 && HasStrayed()) return Do({"key", "back"});
  std::vector<Object> things = Pressable();
  std::erase_if(things, [](Object thing) { return thing.Name() == EXIT; });
  if (things.empty()) return;
  const Object thing = Choose(things, chance);
  std::vector<std::string> line{"press", thing.Name()};
  if (thing.GetDrag() != engine::Drag::None && chance() % 3)
    line = {"drag", thing.Name(), "to", Choose(things, chance).Name()};
  try {
    Do(line);
  } catch (const Failure&) {  // it slipped away under the pointer
  }
}

}  // namespace

void Fumble(int times, int seed) {
  std::mt19937 chance(seed);
  for (int i = 0; i < times; ++i) {
    Act(chance);
    Advance(Choose(WAITS, chance));
  }
}

}  // namespace playtest
