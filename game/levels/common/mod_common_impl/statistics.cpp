/*
 * Times searches and puzzles with named stopwatches and turns the readings into awards. A start
 * call makes the stopwatch or lets an existing one run on, a stop call halts it and writes its
 * reading to the win event of the same name, and the win call reads it for the awards and deletes
 * it. Searches go under the name of the current room, puzzles under the name passed in. During a
 * search the check call after each find collects the times for the awards for fast finds.
 */
#include "game/levels/common/mod_common_impl/statistics.h"

#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "engine/module.h"
#include "game/levels/common/mod_common_impl/awards.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace common_impl {

using namespace common;
using engine::Object;

namespace {

constexpr double QUICK_SEARCH = 180, SLOW_SEARCH = 600, ONE_MINUTE = 60;  // seconds

// When each thing of a scene was found, by the scene's stopwatch.
engine::PerLevel<std::map<std::string, std::vector<double>>> finds;

std::string Shown() { return GetObjectName(room::GetCurrent()); }

// ---- stopwatches: they hang in the place that they measure, and so stand still with it

Object Stopwatch(const std::string& name) { return "tmr_achiev_" + name; }

void Start(const std::string& name) {
  // Restarting from its own reading keeps the time already measured when the player comes back.
  if (const Object running = Stopwatch(name)) {
    running.StartStopwatch(running.TimerSeconds());
    return;
  }
  // The innermost open place wins: the item's close-up, then the sub-room, then the room.
  const std::string place = Or(GetCurrentInv(), Or(GetCurrentSubRoom(), room::GetCurrent()));
  const Object fresh = engine::Create(engine::Kind::Timer, "tmr_achiev_" + name, place);
  // Stop wrote time_passing, so a stopwatch made anew resumes there, or at 0 if nothing was
  // written.
  fresh.StartStopwatch(Event("win_" + name).own.Get("time_passing", 0.));
}

void Stop(const std::string& name) {
  const Object stopwatch = Stopwatch(name);
  if (!stopwatch) return;
  stopwatch.StopTimer();
  Event("win_" + name).own.Set("time_passing", stopwatch.TimerSeconds());
}

bool WithoutHelp(const std::string& name, const char* help) { return !Event("win_" + name).own.Get(help, false); }

}  // namespace

// ---- searches

void PassingHoStart() {
  // Old finds are dropped only when a new stopwatch begins. The test must come before Start, after
  // which the stopwatch exists.
  if (!Stopwatch(Shown())) (*finds)[Shown()].clear();
  Start(Shown());
}

void PassingHoStop() { Stop(Shown()); }

void PassingHoCheck() {
  const Object stopwatch = Stopwatch(Shown());
  if (!stopwatch) return;
  const double now = stopwatch.TimerSeconds();
  std::vector<double>& times = (*finds)[Shown()];
  times.push_back(now);
  // The span runs from the earliest of the last finds asked for to the newest. With finds at 10,
  // 11, 12.5 and 13.5 seconds and three things, begin is times[1] = 11, and 2.5 seconds is within
  // 3.
  const auto foundWithin = [&](size_t things, double seconds) {
    if (times.size() < things) return false;
    // The very first things are measured from the moment when the player came.
    const double begin = times.size() == things ? 0 : times[times.size() - things];
    return now - begin <= seconds;
  };
  if (foundWithin(3, 3)) GiveAchiev("ho_three_obj_three");
  if (foundWithin(5, 5)) GiveAchiev("ho_five_obj_five");
}

void PassingHoWin() {
  // Counted before the stopwatch is looked for, so a win without one still counts.
  if (WithoutHelp(Shown(), "hint_clk")) CountForAchiev("win_ho");
  const Object stopwatch = Stopwatch(Shown());
  if (!stopwatch) return;
  const double seconds = stopwatch.TimerSeconds();
  if (seconds <= QUICK_SEARCH) {
    CountForAchiev("ho_3");
  } else {
    // Quick searches must follow one another: 180 seconds still adds to the row, anything longer
    // sets it back to 0.
    Saved().achievements.count["ho_3"] = 0;
  }
  if (seconds > SLOW_SEARCH) GiveAchiev("ho_ten_min");
  if (seconds < ONE_MINUTE) GiveAchiev("ho_one_min");
  stopwatch.Delete();
}

// ---- puzzles

void PassingMgStart(const std::string& puzzle) { Start(puzzle); }
void PassingMgStop(const std::string& puzzle) { Stop(puzzle); }

void PassingMgWin(const std::string& puzzle) {
  const bool solved = WithoutHelp(puzzle, "skip_clk");
  port::LogEvent("win_" + puzzle, solved ? port::Usage::Won : port::Usage::Skipped);
  if (solved) CountForAchiev("win_mg");
  const Object stopwatch = Stopwatch(puzzle);
  // A skipped puzzle earns neither award, but its stopwatch is deleted all the same.
  if (solved && stopwatch && stopwatch.TimerSeconds() <= ONE_MINUTE) GiveAchiev("mg_one_min");
  stopwatch.Delete();
}

// ---- replays count once each

bool HasWonScr(std::string_view scene) {
  return std::ranges::count(Saved().achievements.win_secretroom_objects_name, scene) > 0;
}

void PassingHoWinScr(std::string_view scene) {
  if (HasWonScr(scene)) return;
  Saved().achievements.win_secretroom_objects_name.emplace_back(scene);
  CountForAchiev("win_secretroom");
}

void PassingMgWinScr(std::string_view puzzle) {
  // Puzzles share the list of the scenes, so their names must differ from those. A skipped win
  // leaves no entry.
  if (WithoutHelp(std::string(puzzle), "skip_clk")) PassingHoWinScr(puzzle);
}

}  // namespace common_impl
