// What a player does who can't wait: presses while something flies or opens, and what lies behind a scroll; the back
// key at any moment; the map, the guide, and the way out.
#include <algorithm>
#include <array>
#include <vector>

#include "engine/engine.h"
#include "engine/platform.h"
#include "engine/settings.h"
#include "game/shared/mod_common/menu.h"
#include "tests/playtest/aim.h"
#include "tests/playtest/moves.h"
#include "tests/playtest/playtest.h"

namespace playtest {
namespace {

using engine::Object;

// He is impatient, but wants to play on in this mode.
constexpr std::array NEVER{"quit", "gamemode", "pause"};
constexpr std::array WAYS{"grm_", "gzz_", "gho_", "gmg_", "obj_int_frame_subroom"};

// Everything that is seen and answers presses, whatever lies in front of it now.
void FindTempting(const Object& object, std::vector<Object>& found) {
  if (!object.Active() || !object.Visible()) return;
  const bool answers = object.GetHandlers().press || object.GetDrag() != engine::Drag::None;
  const auto isIn = [&](const char* part) { return object.Name().find(part) != std::string::npos; };
  if (answers && engine::ShownField().Contains(Middle(object)) && std::ranges::none_of(NEVER, isIn))
    found.push_back(object);
  for (const Object& child : object.Children()) FindTempting(child, found);
}

void Act(std::mt19937& chance) {
  if (chance() % 10 == 0) return Do({"key", "back"});
  std::vector<Object> things;
  FindTempting(engine::Stage(), things);
  if (things.empty()) return;
  std::vector<Object> ways = things;
  std::erase_if(ways, [](const Object& thing) {
    return std::ranges::none_of(WAYS, [&](const char* way) { return thing.Name().starts_with(way); });
  });
  const Object thing = Choose(chance() % 2 && !ways.empty() ? ways : things, chance);
  engine::Trace("quickly presses " + thing.Name());
  engine::PointerMove(Middle(thing));
  engine::PointerDown();
  Advance(tick);
  if (thing.GetDrag() != engine::Drag::None && chance() % 3) engine::PointerMove(Middle(Choose(things, chance)));
  engine::PointerUp();
}

}  // namespace

void Fidget(std::mt19937& chance) {
  constexpr std::array WAITS{0, 1, 2, 4, 8, 15, 25, 40};  // ticks
  for (unsigned acts = 1 + chance() % 4; acts > 0 && !common::is_inmenunow(); --acts) {
    Act(chance);
    Advance(tick * Choose(WAITS, chance));
  }
}

}  // namespace playtest
