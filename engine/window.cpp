#include "engine/window.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <stdexcept>

#include "engine/bus.h"
#include "engine/cursor.h"
#include "engine/display.h"
#include "engine/document.h"
#include "engine/draw.h"
#include "engine/paint.h"
#include "engine/pictures.h"
#include "engine/platform.h"
#include "engine/settings.h"
#include "engine/strings.h"
#include "engine/text.h"

namespace engine {
namespace {

struct State {
  SDL_Window* window = nullptr;
  bool lost = false;                 // with its display
  SDL_Renderer* renderer = nullptr;  // of the graphics card
  std::unique_ptr<Painter> painter;  // without one
  Surface pixels;                    // that it paints when there is no window for it
  Uint64 due = 0;                    // when the last frame should have been seen
  int frames = 0;                    // since then:
  Uint64 counted = 0;
  double rate = 0;
};
State state;

// In pixels. Without a window the field alone counts.
std::array<int, 2> ScreenSize() {
  std::array<int, 2> size{static_cast<int>(ShownField().w), static_cast<int>(ShownField().h)};
  if (state.renderer) SDL_GetRendererOutputSize(state.renderer, &size[0], &size[1]);
  if (!state.window || state.renderer) return size;
  const SDL_Surface* surface = SDL_GetWindowSurface(state.window);
  return surface ? std::array{surface->w, surface->h} : size;
}

// Without a graphics card the window's own pixels are painted, if they have the right form.
SDL_Surface& Pixels() {
  SDL_Surface* shown = state.window ? SDL_GetWindowSurface(state.window) : nullptr;
  if (shown && Painter::CanPaint(*shown)) return *shown;
  const auto [width, height] = ScreenSize();
  if (!state.pixels || state.pixels->w != width || state.pixels->h != height) {
    state.pixels.reset(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGB888));
  }
  return *state.pixels;
}

Screen CurrentScreen() {
  if (state.renderer) return {.renderer = state.renderer};
  if (!state.painter) pictures::Open(nullptr);
  SDL_Surface& pixels = Pixels();
  // With another size of the window its surface is a new one, which has no mark yet.
  if (!std::exchange(pixels.userdata, &state)) state.painter = std::make_unique<Painter>(pixels);
  return {.painter = state.painter.get()};
}

// Without a display SDL falls back on drivers that show nothing. Who wants one of those asks for it.
bool IsBlind() {
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  return (driver == "dummy" || driver == "offscreen") && !std::getenv("SDL_VIDEODRIVER");
}

// Some machines only imitate a graphics card, and do it slower than the game paints by itself.
bool IsImitation() {
  using GetString = const char*(unsigned);
  constexpr unsigned rendererName = 0x1F01;
  const auto getString = reinterpret_cast<GetString*>(SDL_GL_GetProcAddress("glGetString"));
  const char* name = getString ? getString(rendererName) : nullptr;
  if (!name) return false;
  return std::ranges::any_of(std::array{"llvmpipe", "softpipe", "swrast", "Software Rasterizer"},
                             [&](const char* imitation) { return std::strstr(name, imitation); });
}

void ShowChanges() {
  const std::vector<SDL_Rect> changes = state.painter->TakeChanges();
  if (changes.empty()) return;
  if (state.pixels) {
    SDL_BlitSurface(state.pixels.get(), nullptr, SDL_GetWindowSurface(state.window), nullptr);
    SDL_UpdateWindowSurface(state.window);
  } else {
    SDL_UpdateWindowSurfaceRects(state.window, changes.data(), static_cast<int>(changes.size()));
  }
}

// None without a graphics card.
SDL_Renderer* MakeRenderer(SDL_Window* window) {
  SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC);
  if (renderer && !IsImitation()) return renderer;
  if (renderer) SDL_DestroyRenderer(renderer);
  SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");  // it would show the picture through the imitation
  return nullptr;
}

// Not every machine waits for the screen; without that a frame would follow the other as fast as can be. A delay is
// only roughly as long as asked, so frames count from when the last one was due.
void WaitForScreen() {
  SDL_DisplayMode mode{};
  SDL_GetWindowDisplayMode(state.window, &mode);
  const Uint64 second = SDL_GetPerformanceFrequency(),
               due = state.due + second / static_cast<Uint64>(std::max(60, mode.refresh_rate)),
               now = SDL_GetPerformanceCounter();
  const bool early = now + second / 1000 < due;
  if (early) SDL_Delay(static_cast<Uint32>((due - now) * 1000 / second));
  state.due = early ? due : now;
}

void CountFrames() {
  ++state.frames;
  const Uint64 now = SDL_GetPerformanceCounter();
  const double seconds = static_cast<double>(now - state.counted) / static_cast<double>(SDL_GetPerformanceFrequency());
  if (seconds < 1) return;
  state.rate = state.frames / seconds;
  state.frames = 0;
  state.counted = now;
}

// A pointer on the black beside the field points at the field's edge.
Vec ToField(double x, double y) {
  constexpr double INSIDE = 0.1;
  int width = 0, height = 0;
  SDL_GetWindowSize(state.window, &width, &height);
  const Vec place = window::FieldToPixels(width, height).Inverse() * Vec{x, y};
  const Rect field = ShownField();
  return {std::clamp(place.x, field.x + INSIDE, field.x + field.w - INSIDE),
          std::clamp(place.y, field.y + INSIDE, field.y + field.h - INSIDE)};
}

std::string KeyName(SDL_Keycode key) {
  std::string name = SDL_GetKeyName(key);
  std::transform(name.begin(), name.end(), name.begin(), [](unsigned char letter) { return std::tolower(letter); });
  return name;
}

bool EditsText(SDL_Keycode key) {
  return key == SDLK_BACKSPACE || key == SDLK_DELETE || key == SDLK_LEFT || key == SDLK_RIGHT;
}

void PressSystemKey(const SDL_KeyboardEvent& event) {
  const SDL_Keycode key = event.keysym.sym;
  if (event.repeat && !EditsText(key)) return;
  if (key == SDLK_RETURN && event.keysym.mod & KMOD_ALT) return SetFullScreen(!FullScreen());
  if (key == SDLK_AC_BACK) return Send(BackKey{});
  PressKey((event.keysym.mod & KMOD_ALT ? "alt+" : "") + KeyName(key));
}

void Handle(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT:
      return platform::Quit();
    case SDL_MOUSEMOTION:
      return PointerMove(ToField(event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.button != SDL_BUTTON_LEFT) return;
      PointerMove(ToField(event.button.x, event.button.y));
      return PointerDown();
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT) PointerUp();
      if (event.button.which == SDL_TOUCH_MOUSEID) PointerLeave();
      return;
    case SDL_TEXTINPUT:
      return TypeText(event.text.text);
    case SDL_KEYDOWN:
      return PressSystemKey(event.key);
    case SDL_WINDOWEVENT:
      if (event.window.event == SDL_WINDOWEVENT_LEAVE) PointerLeave();
      if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) Send(ScreenChanged{});
      if (event.window.event == SDL_WINDOWEVENT_EXPOSED && !state.renderer) SDL_UpdateWindowSurface(state.window);
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) Send(ApplicationPaused{});
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) Send(ApplicationResumed{});
      return;
    default:
      return;
  }
}

void ShowIcon() {
  SDL_Surface* icon = IMG_Load((FileOfAsset(FindPicture("assets/window_icon").path) + ".png").c_str());
  if (icon) SDL_SetWindowIcon(state.window, icon);
  SDL_FreeSurface(icon);
}

}  // namespace

namespace window {

void Open(const Options& options) {
  if (!options.window) return;
  if (!std::filesystem::exists(options.assets + "/pictures.txt"))
    throw std::runtime_error("The game's pictures are not in " + options.assets + ". ./play makes them.");
  const std::string title = String("window_title_ce");
  SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());
  setenv("SDL_VIDEO_X11_WMCLASS", title.c_str(), 0);  // what the taskbar calls it, under Wayland, too
  if (SDL_Init(SDL_INIT_VIDEO) != 0 || IsBlind()) throw std::runtime_error("There is no display to show the game on.");
  SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
  SDL_DisplayMode screen{};
  SDL_GetDesktopDisplayMode(0, &screen);
  constexpr double BARS = 62;  // of the desktop and above the window
  const double fit = std::min(screen.w / WIDE_FIELD.w, screen.h / (WIDE_FIELD.h + BARS));
  state.window = SDL_CreateWindow(
      title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(ShownField().w * fit),
      static_cast<int>(ShownField().h * fit),
      SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | (FullScreen() ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0));
  if (state.window) state.renderer = MakeRenderer(state.window);
  if (!state.window || (!state.renderer && !SDL_GetWindowSurface(state.window)))
    throw std::runtime_error(std::string("The window can't be opened: ") + SDL_GetError());
  SDL_SetWindowMinimumSize(state.window, static_cast<int>(FIELD.w / 2), static_cast<int>(FIELD.h / 2));
  ShowIcon();
  WatchDisplay(state.window, [] {
    Report("The display is gone, and the game ends with it.");
    state.lost = true;
    platform::Quit();
  });
  if (state.renderer) pictures::Open(state.renderer);
  MeasureText({.id = "a"});  // fonts are looked up now, and not in the middle of a scene
  SDL_StartTextInput();
}

void Close() {
  ForgetTexts();
  pictures::Close();
  DropCursors();
  if (state.renderer) SDL_DestroyRenderer(state.renderer);
  if (state.window && !state.lost) {  // else there is nobody to take leave of
    SDL_DestroyWindow(state.window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }
  state = {};
}

bool SetFullScreen(bool on) {
  return !state.window || SDL_SetWindowFullscreen(state.window, on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0) == 0;
}

void ReadEvents() {
  SDL_Event event;
  while (SDL_PollEvent(&event)) Handle(event);
}

Matrix FieldToPixels(int width, int height) {
  const Rect field = ShownField();
  const double scale = std::min(width / field.w, height / field.h);
  const Vec middle = field.Centre() * scale;
  return {scale, 0, 0, scale, width / 2. - middle.x, height / 2. - middle.y};
}

double FrameRate() { return state.rate; }

bool Lost() { return state.lost; }

}  // namespace window

void Draw() {
  if (!state.window) return;
  if (!(SDL_GetWindowFlags(state.window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN))) {
    const auto [width, height] = ScreenSize();
    DrawScene(CurrentScreen(), window::FieldToPixels(width, height), false);
    if (state.renderer) {
      SDL_RenderPresent(state.renderer);
    } else {
      ShowChanges();
    }
  }
  WaitForScreen();
  CountFrames();
}

void SurfaceDeleter::operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }

std::unique_ptr<SDL_Surface, SurfaceDeleter> Screenshot() {
  const auto [width, height] = ScreenSize();
  DrawScene(CurrentScreen(), window::FieldToPixels(width, height), true);
  if (state.painter) return std::unique_ptr<SDL_Surface, SurfaceDeleter>(SDL_DuplicateSurface(&Pixels()));
  std::unique_ptr<SDL_Surface, SurfaceDeleter> shot(
      SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
  if (SDL_RenderReadPixels(state.renderer, nullptr, SDL_PIXELFORMAT_ARGB8888, shot->pixels, shot->pitch) != 0)
    return nullptr;
  return shot;
}

}  // namespace engine
