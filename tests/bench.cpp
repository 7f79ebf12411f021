// Speed, printed by build/bench. What it measures is what a slow machine does: the software renderer, one core.
#include <SDL.h>
#include <benchmark/benchmark.h>

#include "engine/document.h"
#include "engine/engine.h"
#include "engine/profiles.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"

namespace {

using namespace engine;

void StartEngine() { Start({.assets = "build/assets", .data = "build/bench-data", .window = false, .sound = false}); }

// A hundred things, ten of them on the move, and a text.
void Crowd() {
  LoadDocuments("game/levels/level1/rm_square");
  Object("rm_square").Attach(Stage());
  for (int i = 0; i < 90; ++i) {
    const Object copy = Object("spr_square_pharmacy_sign").Clone("_" + std::to_string(i), "rm_square");
    copy.SetPosition({i % 15 * 68. + 30, i / 15 * 90. + 60});
    if (i < 10) copy.AnimateLoop(Prop::Angle, {{0, Linear, 0}, {2, Linear, 6.28}});
  }
  Create(Kind::Text, "txt_bench", "rm_square").SetText("The river stopped").SetPosition({512, 100});
}

void TickAndFrame(benchmark::State& state) {
  StartEngine();
  Crowd();
  Screenshot();
  for (auto _ : state) {
    Tick(1. / 60);
    Screenshot();
  }
  Stop();
}
BENCHMARK(TickAndFrame)->Unit(benchmark::kMillisecond);

// What a player looks at for long: the whole room with all that moves in it.
void RoomFrame(benchmark::State& state, const char* folder, const char* room) {
  StartEngine();
  LoadDocuments(folder);
  Object(room).Attach(Stage());
  Screenshot();
  for (auto _ : state) {
    Tick(1. / 60);
    Screenshot();
  }
  Stop();
}
BENCHMARK_CAPTURE(RoomFrame, main_menu, "game/levels/menu/rm_menu", "rm_menu")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(RoomFrame, square, "game/levels/level1/rm_square", "rm_square")->Unit(benchmark::kMillisecond);

void OneTick(benchmark::State& state) {
  StartEngine();
  Crowd();
  for (auto _ : state) Tick(1. / 60);
  Stop();
}
BENCHMARK(OneTick)->Unit(benchmark::kMicrosecond);

// A second of a chapter without a window, as the play scripts pass it: 2 ms are 500 times as fast as a player.
void PlayedSecond(benchmark::State& state) {
  StartEngine();
  profiles::Add("BENCH");
  common::Start();
  common::LevelSwitch("level1");
  for (int tick = 0; tick < 300; ++tick) Tick(1. / 60);
  for (auto _ : state) {
    for (int tick = 0; tick < 60; ++tick) Tick(1. / 60);
  }
  Stop();
}
BENCHMARK(PlayedSecond)->Unit(benchmark::kMillisecond);

// From nothing to the first picture of the main menu.
void FirstPicture(benchmark::State& state) {
  for (auto _ : state) {
    StartEngine();
    common::Start();
    Object("rm_menu").Attach(Stage());
    Screenshot();
    state.PauseTiming();
    Stop();
    state.ResumeTiming();
  }
}
BENCHMARK(FirstPicture)->Unit(benchmark::kMillisecond);

void LoadRooms(benchmark::State& state) {
  StartEngine();
  for (auto _ : state) {
    for (int room = 0; room < 15; ++room) LoadDocuments("game/levels/level1/rm_square");
  }
  Stop();
}
BENCHMARK(LoadRooms)->Unit(benchmark::kMillisecond);

// A step of the story is told in a late chapter: most of what was told before still waits for rooms that the player
// hasn't come back to.
void TellStep(benchmark::State& state) {
  constexpr int steps = 190, subscribers = 700;
  StartEngine();
  int told = 0;
  for (int i = 0; i < subscribers; ++i) {
    const std::string room = "rm_" + std::to_string(i % 15);
    common::AddSubscriber(
        "get_" + std::to_string(i % steps), [&] { ++told; }, i % 5 == 0 ? "instant" : room);
  }
  for (int i = 0; i < steps; ++i) common::AddSubscribersToQueue("get_" + std::to_string(i));
  for (auto _ : state) common::CallEventHandler("get_7", "rm_7");
  benchmark::DoNotOptimize(told);
  Stop();
}
BENCHMARK(TellStep)->Unit(benchmark::kMicrosecond);

// A chapter whose story is over is opened: every step is shown as done.
void OpenChapter(benchmark::State& state) {
  StartEngine();
  profiles::Add("BENCH");
  common::Start();
  const auto open = [] {
    common::LevelSwitch("level1");
    Tick(1. / 60);
  };
  open();
  for (const common::ProgressEvent& step : common::game().progress_names_room) common::SetEventDone(step.name);
  for (auto _ : state) open();
  Stop();
}
BENCHMARK(OpenChapter)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
