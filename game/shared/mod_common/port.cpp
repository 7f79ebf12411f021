/*
 * Adapts the game to touch devices and passes switches and usage events to the platform's
 * services. GrmLightOn walks through a room's objects and starts the glow of its exits, while
 * TapDown lets a sheet take the presses until a timer ends. Usage events already told are
 * remembered for the level, so repeats are dropped.
 */
#include "game/shared/mod_common/port.h"

#include <algorithm>
#include <set>

#include "engine/module.h"
#include "engine/platform.h"
#include "game/shared/mod_common/chance.h"
#include "game/shared/mod_common/menu.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/save.h"
#include "game/shared/mod_room/mod_room.h"

namespace port {

using namespace engine;

namespace {

PerLevel<std::set<std::string>> told;

// An exit that is still closed is inactive, and its light waits with it.
void Glow(Object focus) {
  // The length varies from about 1.5 to 2.5 seconds, which sets the exits out of step. With 2, the
  // light rises until 1, stays until 2, fades until 3 and is dark until 3.6, where the loop begins
  // again.
  const double length = 1.5 + common::Random(0, 100) / 100.;
  focus.SetActive(true).SetVisible(true);
  focus.AnimateLoop(Prop::Alpha, {{0, Linear, 0},
                                  {length / 2, Linear, 1},
                                  {length, Linear, 1},
                                  {length * 1.5, Linear, 0},
                                  {length * 1.8, Linear, 0}});
}

}  // namespace

bool IsPC() { return platform::Name() != "ios" && platform::Name() != "android"; }

std::string ios_lang() {
  std::string language = IsPC() ? "en" : platform::Language();
  for (const char* known : {"ja", "ru", "de", "fr"}) {
    if (language == known) return language;
  }
  return "en";
}

void TapDown(double seconds, Callback end) {
  const Object sheet("obj_port_tap_down");
  sheet.SetInput(true);
  Object("tmr_port_tap_down").StartTimer(seconds, [sheet, end = std::move(end)] {
    // The sheet is freed before `end` runs, so a new block that `end` begins stays in force.
    sheet.SetInput(false);
    end();
  });
}

bool ExitsGlow() { return !common::is_inmenunow() && common::Saved().currentprogress != common::Story::Scr; }

void GrmLightOn(Object room) {
  for (const Object child : room.Children()) {
    // The walk goes down before the tests, so exits below objects that fail them still get their
    // light.
    GrmLightOn(child);
    const Object focus(child.Name() + "_focus");
    if (!child.Name().starts_with("grm_") || !focus) continue;
    focus.SetInput(false);  // pressed is the exit, not what it shines on
    if (!ExitsGlow()) continue;
    if (!IsPC()) child.OnEnter({}).OnLeave({});
    Glow(focus);
  }
}

void Scale(bool allowed) {
  // This looks at the recorded room, so GotoRoom has to record it before it calls here. Outside a
  // search both services get "0", even when zooming is allowed.
  const bool search = common::GetObjectPrefix(common::GetCurrentRoom()) == "ho";
  for (const char* service : {"zoom", "multi_touch"}) platform::Service(service, allowed && search ? "1" : "0");
}

void DragMode(bool on) { platform::Service("drag_mode", on ? "1" : "0"); }

void AskForRating() { platform::Service("rating_prompt", ""); }

void LogEvent(std::string_view event, Usage usage) {
  const std::string name = common::GetObjectName(event);
  const bool search = room::GetCurrent().starts_with("ho_");
  // Event and usage make one key: "win_van" gives "win_van1" when won and "win_van2" when skipped.
  if (!told->insert(std::string(event) + std::to_string(static_cast<int>(usage))).second) return;
  const char* const numbers[][3] = {{"5", "6", "7"}, {"12", "13", "13"}};
  // Outside a search the first row counts: "win_van" when won sends "6 mg_van".
  const std::string number = numbers[search][static_cast<int>(usage)];
  platform::Service("usage_event", number + (search ? " ho_" : " mg_") + name);
}

}  // namespace port
