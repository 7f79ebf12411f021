// Speed, printed by build/bench: first how each chapter does without a graphics card, then the engine's parts.
// "build/bench level2" lists every room, close-up and story scene of a chapter.
#include <SDL.h>
#include <benchmark/benchmark.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <functional>
#include <string>
#include <vector>

#include "engine/document.h"
#include "engine/draw.h"
#include "engine/engine.h"
#include "engine/paint.h"
#include "engine/profiles.h"
#include "engine/window.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/rooms.h"
#include "tests/chapters.h"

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

// Processor time, as the machine may have other work: of all cores, or only of the one that the player waits for.
double Milliseconds(const std::function<void()>& code, clockid_t whose = CLOCK_PROCESS_CPUTIME_ID) {
  const auto now = [whose] {
    timespec time{};
    clock_gettime(whose, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
  };
  const double start = now();
  code();
  return now() - start;
}

int MegabytesUsed() {
  std::ifstream status("/proc/self/status");
  for (std::string line; std::getline(status, line);) {
    if (line.starts_with("VmRSS:")) return std::stoi(line.substr(6)) / 1024;
  }
  return 0;
}

// The longest tick, while a place opens.
double Wait(int ticks) {
  double longest = 0;
  for (; ticks > 0; --ticks) {
    longest = std::max(longest, Milliseconds([] { Tick(1. / 60); }, CLOCK_THREAD_CPUTIME_ID));
  }
  return longest;
}

double Open(const std::string& level) {
  return Milliseconds([&] { common::LevelSwitch(level); }, CLOCK_THREAD_CPUTIME_ID) + Wait(1);
}

struct Place {
  std::string name = "-";
  double frame = 0, opening = 0;  // a usual frame, and the longest tick on the way there
};

// Frames for so many seconds, of which only some are drawn when it is long.
double UsualFrame(double seconds) {
  const auto frame = Screenshot();  // waits for the pictures
  Painter painter(*frame);
  const Matrix fieldToPixels = window::FieldToPixels(frame->w, frame->h);
  const int step = std::max(1, static_cast<int>(seconds));
  std::vector<double> frames;
  for (double time = 0; time < seconds; time += step / 60.) {
    for (int tick = 1; tick < step; ++tick) Tick(1. / 60);
    frames.push_back(Milliseconds([&] {
      Tick(1. / 60);
      DrawScene({.painter = &painter}, fieldToPixels, false);
    }));
  }
  std::ranges::sort(frames);
  return frames[frames.size() / 2];
}

// The close-ups and story scenes of a room.
void VisitDocuments(const std::filesystem::path& folder, std::vector<Place>& places) {
  for (const auto& file : std::filesystem::directory_iterator(folder)) {
    const std::string name = file.path().stem();
    if (!Object(name)) continue;
    Place place{.name = name};
    if (name.starts_with("zz_")) {
      common::GotoSubRoom(name);
      place.opening = Wait(90);
      place.frame = UsualFrame(1);
      common::CloseSubRoomAll();
      Wait(60);
    } else if (name.starts_with("vid_") && Object(name).Length() > 0) {
      Object(name).SetOn(true).SetAlpha(1).SetZ(1000).Attach(Stage());
      Object(name).Play();
      place.opening = Wait(1);
      place.frame = UsualFrame(Object(name).Length() - .1);
      Object(name).Stop().Detach();
    } else {
      continue;
    }
    places.push_back(place);
  }
}

void VisitRooms(std::vector<Place>& places, bool whole) {
  const std::string folder = "build/assets/levels/" + common::game().level + "/";
  const std::vector<std::string> rooms = common::game().room_names;
  for (const std::string& room : rooms) {
    if (!Object(room)) continue;  // it isn't made yet, or the room before has ended the chapter
    common::GotoRoom(room);
    const double opening = Wait(120);
    places.push_back({room, UsualFrame(1), opening});
    if (whole) VisitDocuments(folder + room, places);
  }
}

void Walk(const std::string& level, bool whole) {
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  std::filesystem::remove_all("build/bench-data");
  Start({.assets = "build/assets", .data = "build/bench-data", .window = false});
  profiles::Add("BENCH");
  common::Start();
  Wait(300);
  Screenshot();  // every player has seen the intro, with its text
  double opening = Open(level);
  std::vector<Place> places;
  VisitRooms(places, whole);
  const int memory = MegabytesUsed();
  for (const common::ProgressEvent& step : common::game().progress_names_room) common::SetEventDone(step.name);
  opening = std::max(opening, Open(level));  // all that was done is put in place
  VisitRooms(places, whole);
  const Place slowest = std::ranges::max(places, {}, &Place::frame);
  std::printf("%-10s %8.0f ms   %-24s %6.1f ms %8.1f ms %5d, %d MB\n", level.c_str(), opening, slowest.name.c_str(),
              slowest.frame, std::ranges::max(places, {}, &Place::opening).opening, memory, MegabytesUsed());
  for (const Place& place : places) {
    if (whole) std::printf("%26s%-24s %6.1f ms %8.1f ms\n", "", place.name.c_str(), place.frame, place.opening);
  }
  Stop();
}

void WalkAll(const std::string& only) {
  std::printf("%-10s %11s   %-24s %9s %11s %13s\n", "chapter", "opens in", "slowest place", "a frame", "opening",
              "memory");
  for (const std::string& level : Chapters()) {
    if (!only.empty() && only != level) continue;
    std::fflush(stdout);
    const pid_t walker = fork();  // so that each has its memory to itself
    if (walker == 0) {
      Walk(level, !only.empty());
      std::exit(0);
    }
    waitpid(walker, nullptr, 0);
  }
}

}  // namespace

int main(int argc, char** argv) {
  const std::string chapter = argc > 1 && argv[1][0] != '-' ? argv[1] : "";
  WalkAll(chapter);
  if (!chapter.empty()) return 0;
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
}
