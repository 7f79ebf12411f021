// The display server behind the window. It may go while the game runs: a remote session breaks off, or the server falls
// over. Xlib would then end the process on the spot, with whatever hasn't been saved.
#pragma once

struct SDL_Window;

namespace engine {

// Has `gone` called in place of that. The process goes on, but nothing can be shown any more.
void WatchDisplay(SDL_Window* window, void (*gone)());

}  // namespace engine
