// Speed, printed by build/bench: first how each chapter does without a graphics card, then the engine's parts.
#include <SDL.h>
#include <benchmark/benchmark.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <functional>
#include <string>
#include <vector>

#include "engine/document.h"
#include "engine/draw.h"
#include "engine/engine.h"
#include "engine/profiles.h"
#include "engine/window.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/rooms.h"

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

// ---- each chapter, as a player without a graphics card walks through it

double Milliseconds(const std::function<void()>& code) {
  const auto start = std::chrono::steady_clock::now();
  code();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

int MegabytesUsed() {
  std::ifstream status("/proc/self/status");
  for (std::string line; std::getline(status, line);) {
    if (line.starts_with("VmRSS:")) return std::stoi(line.substr(6)) / 1024;
  }
  return 0;
}

double Open(const std::string& level) {
  return Milliseconds([&] {
    common::LevelSwitch(level);
    Tick(1. / 60);
  });
}

// Of all rooms the one that takes longest for a frame, and the longest single frame.
struct Slowest {
  std::string room = "-";
  double frame = 0, once = 0;
};

void VisitRooms(Slowest& slowest) {
  const auto screen = Screenshot();
  const std::vector<std::string> rooms = common::game().room_names;
  for (const std::string& room : rooms) {
    if (!Object(room)) continue;  // it isn't made yet, or the room before has ended the chapter
    common::GotoRoom(room);
    for (int tick = 0; tick < 120; ++tick) Tick(1. / 60);
    Screenshot();  // waits for the pictures
    std::vector<double> frames;
    for (int frame = 0; frame < 240; ++frame) {
      frames.push_back(Milliseconds([&] {
        Tick(1. / 60);
        DrawScene({.pixels = screen.get()}, window::FieldToPixels(screen->w, screen->h), false);
      }));
    }
    std::ranges::sort(frames);
    const double usual = frames[frames.size() / 2];
    if (usual > slowest.frame) slowest = {room, usual, slowest.once};
    slowest.once = std::max(slowest.once, frames.back());
  }
}

void Walk(const std::string& level) {
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  std::filesystem::remove_all("build/bench-data");
  Start({.assets = "build/assets", .data = "build/bench-data", .window = false});
  profiles::Add("BENCH");
  common::Start();
  for (int tick = 0; tick < 300; ++tick) Tick(1. / 60);
  Screenshot();  // every player has seen the intro, with its text
  double opening = Open(level);
  Slowest slowest;
  VisitRooms(slowest);
  for (const common::ProgressEvent& step : common::game().progress_names_room) common::SetEventDone(step.name);
  opening = std::max(opening, Open(level));  // all that was done is put in place
  VisitRooms(slowest);
  std::printf("%-10s %8.0f ms   %-22s %6.1f ms %8.1f ms %8d MB\n", level.c_str(), opening, slowest.room.c_str(),
              slowest.frame, slowest.once, MegabytesUsed());
  Stop();
}

void WalkAll() {
  std::printf("%-10s %11s   %-22s %9s %11s %11s\n", "chapter", "opens in", "slowest room", "a frame", "at worst",
              "memory");
  for (const char* level : {"level1", "level2", "level3", "levelext"}) {
    std::fflush(stdout);
    const pid_t walker = fork();  // so that each has its memory to itself
    if (walker == 0) {
      Walk(level);
      std::exit(0);
    }
    waitpid(walker, nullptr, 0);
  }
}

}  // namespace

int main(int argc, char** argv) {
  WalkAll();
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
}
