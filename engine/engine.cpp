#include "engine/engine.h"

#include "engine/bus.h"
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
std::function<void()> nextLevel;

void EnterNextLevel() {
  const auto start = std::exchange(nextLevel, nullptr);
  sound::StopAll();
  ClearScene();
  UnloadLevel();
  ResetInput();
  start();
}

}  // namespace

void Start(const Options& options) {
  platform::Open(options.trace, options.platform);
  OpenDocuments(options.assets);
  OpenStrings(options.assets);
  OpenSettings(options.assets, options.data);
  profiles::Open(options.data);
  sound::Open(options.assets + "/sounds", options.sound);
  window::Open(options);
  running = true;
}

void Stop() {
  if (!running) return;
  Send(ApplicationClosing{});
  running = false;
  nextLevel = nullptr;
  ClearScene();
  UnloadLevel();
  ResetInput();
  sound::Close();
  window::Close();
}

bool Running() { return running; }

void SwitchLevel(std::function<void()> start) { nextLevel = std::move(start); }

void Tick(double seconds) {
  TickInput();
  TickScene(seconds);
  sound::Tick(seconds);
  if (nextLevel) EnterNextLevel();
}

}  // namespace engine
