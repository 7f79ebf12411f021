#include "engine/display.h"

#include <SDL.h>
#include <SDL_syswm.h>

namespace engine {

void WatchDisplay(SDL_Window* window, void (*gone)()) {
  static void (*whenGone)();
  whenGone = gone;
  SDL_SysWMinfo info;
  SDL_VERSION(&info.version);
  if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11) return;  // Wayland asks the game to quit
  XSetIOErrorHandler([](Display*) { return 0; });  // it would only write to the terminal
  XSetIOErrorExitHandler(
      info.info.x11.display, [](Display*, void*) { whenGone(); }, nullptr);
}

}  // namespace engine
