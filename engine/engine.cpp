/*
 * Opens and closes the engine's parts, advances the game by ticks and switches levels. A switch is
 * only noted by SwitchLevel; EnterNextLevel carries it out once no callback runs, at the end of
 * Dispatch or Tick. So code that asks for a level never has its own scene dropped beneath it.
 */
#include "engine/engine.h"

#include <stdexcept>

#include "engine/bus.h"
#include "engine/file.h"
#include "engine/module.h"
#include "engine/node.h"
#include "engine/platform.h"
#include "engine/profiles.h"
#include "engine/settings.h"
#include "engine/sound.h"
#include "engine/strings.h"
#include "engine/window.h"

namespace engine {
namespace {

bool running = false;
// A count and not a flag, because a callback may dispatch another: only the outermost one may let
// the level change.
int callbacks = 0;  // that run now, one inside the other
FolderLock players;
std::function<void()> nextLevel;

void DropLevel() {
  sound::StopAll();
  UnloadLevel();
  ClearScene();
  ResetInput();
}

// True when the level has changed. A level's start may ask for the next one at once.
bool EnterNextLevel() {
  if (!nextLevel || callbacks > 0) return false;
  while (nextLevel) {
    // Emptied before start runs, so that a request made by start itself survives and the loop
    // takes it next.
    const auto start = std::exchange(nextLevel, nullptr);
    DropLevel();
    ++callbacks;
    start();
    --callbacks;
  }
  return true;
}

}  // namespace

void Start(const Options& options) {
  if (options.window && !players.Take(options.data))
    throw std::runtime_error(
        "The game is already open: look for its window. With --data FOLDER a second one can have players of its own.");
  platform::Open(options.trace, options.platform);
  for (const char* build : {"cheat_build", "editor_build"}) {
    if (options.cheat) platform::Answer(build, "1");
  }
  OpenDocuments(options.assets);
  OpenStrings(options.assets);
  OpenSettings(options.assets, options.data);
  profiles::Open(options.data);
  window::Open(options);  // before the sound, whose thread reads what this sets
  sound::Open(options.assets + "/sounds", options.sound);
  running = true;
}

void Stop() {
  if (!running) return;
  // Sent while the level and its subscriptions still exist, so that listeners can react.
  Send(ApplicationClosing{});
  running = false;
  nextLevel = nullptr;
  DropLevel();
  DropSubscriptions();
  ResetStates(Lifetime::Run);
  sound::Close();
  window::Close();
  players.Release();
}

bool Running() { return running; }

void SwitchLevel(std::function<void()> start) { nextLevel = std::move(start); }

// False means the level has changed, and the caller must not go on with objects of the old one.
bool Dispatch(const Callback& code) {
  ++callbacks;
  code();
  --callbacks;
  return !EnterNextLevel();
}

void Tick(double seconds) {
  const uint64_t lastStarted = LastStarted();
  TickInput();
  if (TickScene(seconds, lastStarted)) sound::Tick(seconds);
  EnterNextLevel();
}

}  // namespace engine
