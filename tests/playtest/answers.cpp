// A player who touches everything in a room and its close-ups, and notices what keeps silent.
#include <algorithm>
#include <set>
#include <string>
#include <vector>

#include "engine/sound.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/playtest/aim.h"
#include "tests/playtest/moves.h"
#include "tests/playtest/playtest.h"

namespace playtest {
namespace {

using engine::Object;

constexpr const char* SEEN[] = {"obj_int_blackbartext_impl", "int_dialog_video", "int_dialog_character"};
constexpr double SILENCE = 1.6;  // after which a last remark is gone

// Until nothing moves or lies in the way, twice, for a scene may just begin.
void Settle() {
  for (int looks = 0; looks < 2; ++looks) {
    if (ClearTheWay() || interface::IsLocked()) looks = -1;
    Advance(.3);
  }
}

// Ways on come last: they take the player away.
std::string NextThing(const Object& place, const std::set<std::string>& touched) {
  std::string next;
  for (const Object thing : Pressable()) {
    const std::string& name = thing.Name();
    const bool isFrame = name.starts_with("obj_int_");  // and closes the place
    if (!thing.Within(place) || isFrame || touched.contains(name)) continue;
    if (!name.starts_with("g")) return name;
    next = name;
  }
  return next;
}

std::vector<std::string> Sounds() { return engine::sound::PlayingIn(engine::sound::Group::Sfx); }
std::string Place() { return room::GetCurrent() + common::GetCurrentSubRoom(); }

void TouchAndListen(const std::string& thing) {
  const std::string place = Place(), story = Story();
  const std::vector<std::string> before = Sounds();
  TryToPress(thing);
  for (int look = 0; look < 20; ++look) {
    const std::vector<std::string> sounds = Sounds();
    const bool isHeard = std::ranges::any_of(
        sounds, [&](const auto& one) { return std::ranges::count(sounds, one) > std::ranges::count(before, one); });
    if (isHeard || std::ranges::any_of(SEEN, Shown) || Place() != place || Story() != story) return;
    Advance(.05);
  }
  throw Failure{"nothing answers a press on " + thing};
}

}  // namespace

void TouchEverything() {
  const std::string room = room::GetCurrent();
  std::set<std::string> touched;
  while (true) {
    Settle();
    if (!Object(room)) return;  // the last way led to the next chapter
    if (room::GetCurrent() != room) {
      common::GotoRoom(room);
      continue;
    }
    const std::string closeUp = common::GetCurrentSubRoom();
    const std::string thing = NextThing(closeUp.empty() ? room : closeUp, touched);
    if (!thing.empty()) {
      touched.insert(thing);
      Advance(SILENCE);
      TouchAndListen(thing);
    } else if (!closeUp.empty()) {
      common::CloseSubRoom();
    } else {
      return;
    }
  }
}

}  // namespace playtest
