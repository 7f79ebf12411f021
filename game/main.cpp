// The game in its window.
#include <SDL.h>
#include <glib.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <filesystem>
#include <string>

#include "engine/engine.h"
#include "engine/platform.h"
#include "engine/window.h"
#include "game/shared/mod_common/level.h"

namespace {

constexpr const char* USAGE =
    "game [--data FOLDER] [--platform NAME] [--cheat] [--silent] [--trace]\n"
    "  --data FOLDER    where players and settings are kept\n"
    "  --platform NAME  play as on \"ios\" or \"android\"\n"
    "  --cheat          for testers, with players of their own: Alt+F1 shows a panel, F1 to F5 begin a chapter afresh\n"
    "  --silent         without sound\n"
    "  --trace          tell on standard error what happens\n";

// Testers have players of their own: a jump into a chapter would cost the others what they have done there.
std::string DataFolder(bool cheat) {
  return std::string(g_get_user_data_dir()) + (cheat ? "/the-river-stopped-test" : "/the-river-stopped");
}

// SDL turns the other signals that end a program into events.
volatile std::sig_atomic_t terminalClosed = 0;

void WatchTerminal() {
  std::signal(SIGPIPE, SIG_IGN);  // nobody reads what is reported, and the game must still be saved
  if (std::signal(SIGHUP, [](int) { terminalClosed = 1; }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

// False when an argument isn't understood.
bool ReadArguments(int argc, char** argv, engine::Options& options) {
  for (int i = 1; i < argc; ++i) {
    const std::string argument = argv[i];
    const bool hasValue = i + 1 < argc;
    if (argument == "--data" && hasValue) {
      options.data = argv[++i];
    } else if (argument == "--platform" && hasValue) {
      options.platform = argv[++i];
    } else if (argument == "--cheat") {
      options.cheat = true;
    } else if (argument == "--silent") {
      options.sound = false;
    } else if (argument == "--trace") {
      options.trace = true;
    } else if (argument == "--help") {
      std::fputs(USAGE, stdout);
      std::exit(0);
    } else {
      std::fprintf(stderr, "\"%s\" isn't understood.\n%s", argument.c_str(), USAGE);
      return false;
    }
  }
  return true;
}

void Play() {
  Uint64 before = SDL_GetPerformanceCounter();
  while (!engine::platform::QuitAsked() && !terminalClosed) {
    engine::window::ReadEvents();
    const Uint64 now = SDL_GetPerformanceCounter();
    const double seconds = static_cast<double>(now - before) / static_cast<double>(SDL_GetPerformanceFrequency());
    before = now;
    // After a long halt, such as a laptop's sleep, the game goes on where it was.
    engine::Tick(seconds < .1 ? seconds : .1);
    engine::Draw();
  }
}

}  // namespace

int main(int argc, char** argv) {
  engine::Options options{.assets = std::filesystem::canonical("/proc/self/exe").parent_path() / "assets"};
  if (!ReadArguments(argc, argv, options)) return 2;
  if (options.data.empty()) options.data = DataFolder(options.cheat);
  try {
    WatchTerminal();
    engine::Start(options);
    common::Start();
    Play();
    const bool lost = engine::window::Lost();
    engine::Stop();
    return lost ? 1 : 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    engine::window::Close();
    SDL_Quit();
    // Who started the game by its icon sees no terminal.
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "The game can't go on", error.what(), nullptr);
    return 1;
  }
}
