// The engine as its owner sees it: the game's main, the play scripts and the tests. Start it, then tick it; whoever
// owns it decides what a second is.
#pragma once

#include <memory>
#include <string>

#include "engine/object.h"

struct SDL_Surface;

namespace engine {

struct Options {
  std::string assets;     // compiled documents, pictures, sounds and texts
  std::string data = {};  // the player's saves and settings; made when it is missing
  bool window = true;     // without one nothing is shown, and Screenshot draws on demand
  bool sound = true;
  bool trace = false;
  bool cheat = false;  // sends CheatKey
  std::string platform = "linux";
};

void Start(const Options& options);
// Closing as a player would: ApplicationClosing is sent, then everything is dropped.
void Stop();
bool Running();

// One step of the game: input, timers, animations, and a level switch that was asked for.
void Tick(double seconds);
// Shows the next frame in the window, and waits until it is due.
void Draw();

// What a player does, in field units. The window turns SDL's events into these calls, the play scripts make them too.
void PointerMove(Vec position);
void PointerDown();
void PointerUp();
bool PointerIsDown();
// It is no longer over the window, or the finger not on the screen. What hangs on it stays where it is.
void PointerLeave();
void TypeText(std::string_view text);
void PressKey(std::string_view key);  // "escape", "return", "backspace", "left", "f1" ...

// The object that a press at this point would reach; empty when it would reach none.
Object ObjectAt(Vec position);

struct SurfaceDeleter {
  void operator()(SDL_Surface* surface) const;
};
// The next frame as a picture. It waits for what is still being read.
std::unique_ptr<SDL_Surface, SurfaceDeleter> Screenshot();

}  // namespace engine
