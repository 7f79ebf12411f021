// What comes through the window, on a screen that nobody sees.
#include "engine/window.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/bus.h"
#include "engine/platform.h"
#include "engine/settings.h"
#include "tests/temp_folder.h"

using namespace engine;

namespace {

class ScreenTest : public testing::Test {
 protected:
  void SetUp() override {
    // SDL picks its video driver when it starts, so this must be set before Start. TearDown takes
    // it back for the tests that follow.
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    Start({.assets = ASSETS, .data = data_.Path(), .sound = false});
    button_ = Create(Kind::Group, "btn_a", Stage());
    // The hit area lies around the position, so the button takes presses from 880 to 920 across
    // and from 80 to 120 down.
    button_.SetHitArea({-20, -20, 40, 40}).SetPosition({900, 100});
    button_.OnPress([this] { told_ += "press "; }).OnEnter([this] { told_ += "enter "; });
    button_.OnLeave([this] { told_ += "leave "; });
  }
  void TearDown() override {
    Stop();
    unsetenv("SDL_VIDEODRIVER");
  }

  void Resize(int width, int height) {
    // SDL numbers its windows from 1, so this relies on Start opening just one. The new size takes
    // effect once the events are read.
    SDL_SetWindowSize(SDL_GetWindowFromID(1), width, height);
    window::ReadEvents();
  }
  void Press(int x, int y, Uint32 which = 0) {
    // No motion event is sent, so the button events alone must bring the pointer to the place.
    for (const Uint32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
      SDL_Event event{};
      event.button.type = type;
      event.button.windowID = 1;
      event.button.which = which;
      event.button.button = SDL_BUTTON_LEFT;
      event.button.x = x;
      event.button.y = y;
      SDL_PushEvent(&event);
    }
    window::ReadEvents();
    Tick(.01);
  }
  // Hands out the log and empties it, so each check sees only what came since the last one.
  std::string Told() { return std::exchange(told_, ""); }

  const TempFolder data_;
  Object button_;
  std::string told_;
};

}  // namespace

TEST_F(ScreenTest, APressReachesTheSamePlaceInAnyWindow) {
  // The field is 1024 x 768 in the middle of the window. At 1366 x 768 it begins at (1366 - 1024)
  // / 2 = 171, so 900 lies at 1071. At 683 x 384 all is halved, and at 1366 x 968 there are 100
  // black rows above, so 100 lies at 200.
  const struct {
    int width, height;
    bool wide;
    int x, y;  // of 900, 100 on the field
  } cases[] = {
      {1366, 768, true, 1071, 100},  {683, 384, true, 535, 50}, {1366, 968, true, 1071, 200},  // black above and below
      {1366, 768, false, 1071, 100},                                                           // black at the sides
      {512, 384, false, 450, 50},
  };
  for (const auto& test : cases) {
    SetWideScreen(test.wide);
    Resize(test.width, test.height);
    Press(test.x, test.y);
    EXPECT_EQ(Told(), "enter press ") << test.width << " x " << test.height;
    // A press in the corner takes the pointer off the button, so the next round begins with an
    // enter again.
    Press(1, 1);
    EXPECT_EQ(Told(), "leave ");
  }
}

TEST_F(ScreenTest, ThePointerStaysOnTheField) {
  Resize(1366, 968);  // black above and below
  // Row 960 is in the lower black bar: 960 - 100 = 860 is past the field's 768 rows, so the
  // pointer is held at its edge.
  Press(1071, 960);
  EXPECT_NEAR(Pointer().x, 900, 1);
  EXPECT_NEAR(Pointer().y, 768, 1);
}

TEST_F(ScreenTest, ALiftedFingerPointsAtNothing) {
  Resize(1366, 768);
  // SDL marks mouse events that it makes from touches with this id. A mouse would still rest on
  // the button after the press, but a lifted finger must also cause the leave.
  Press(1071, 100, SDL_TOUCH_MOUSEID);
  EXPECT_EQ(Told(), "enter press leave ");
}

TEST_F(ScreenTest, PausesWhileAnotherWindowIsInFront) {
  Subscribe<ApplicationPaused>([this](const ApplicationPaused&) { told_ += "paused "; });
  Subscribe<ApplicationResumed>([this](const ApplicationResumed&) { told_ += "resumed "; });
  for (const Uint8 change : {SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_FOCUS_GAINED}) {
    SDL_Event event{};
    event.window.type = SDL_WINDOWEVENT;
    event.window.windowID = 1;
    event.window.event = change;
    SDL_PushEvent(&event);
  }
  // Both changes are queued and read in one go, so this also checks that they are told in their
  // order.
  window::ReadEvents();
  EXPECT_EQ(Told(), "paused resumed ");
}

TEST_F(ScreenTest, AHeldKeyOnlyRepeatsWhereItEditsAText) {
  Subscribe<KeyPress>([this](const KeyPress& press) { told_ += press.key + " "; });
  for (const SDL_Keycode key : {SDLK_ESCAPE, SDLK_F5, SDLK_BACKSPACE}) {
    // SDL sends a first press with repeat 0 and those of a held key with a nonzero one. The repeat
    // gets through for backspace alone.
    for (const Uint8 repeat : {0, 1}) {
      SDL_Event event{};
      event.key.type = SDL_KEYDOWN;
      event.key.keysym.sym = key;
      event.key.repeat = repeat;
      SDL_PushEvent(&event);
    }
  }
  window::ReadEvents();
  EXPECT_EQ(Told(), "escape f5 backspace backspace ");
}

// Only changes are copied into its surface, and with each size it gets an empty one.
TEST_F(ScreenTest, TheWindowShowsTheWholePicture) {
  // This text never changes, so it is missing from a fresh surface unless the whole picture is
  // copied there.
  Create(Kind::Text, "txt_still", Stage()).SetText("Winter").SetPosition({512, 99});
  const Object text = Create(Kind::Text, "txt_moves", Stage()).SetText("Snow");
  for (const int width : {800, 800, 600}) {
    // Going through 700 makes the size change in every round, even between the two rounds of 800.
    Resize(700, 400);
    Resize(width, 400);
    // The text leaves its old place, which must be cleared in the window as well as the new one
    // drawn.
    text.SetPosition(text.Position() + Vec{200, 200});
    for (int frame = 0; frame < 12; ++frame) engine::Draw();  // until the letters stand
    const SDL_Surface* shown = SDL_GetWindowSurface(SDL_GetWindowFromID(1));
    const auto expected = Screenshot();
    int letters = 0, wrong = 0;
    for (int y = 0; y < shown->h; ++y) {
      for (int x = 0; x < shown->w; ++x) {
        const auto at = [=](const SDL_Surface& picture) {
          // The pitch counts bytes, hence the step through char. The shift drops the top byte, so
          // only the lower 24 bits, the colours, are compared.
          return reinterpret_cast<const Uint32*>(static_cast<const char*>(picture.pixels) + y * picture.pitch)[x] << 8;
        };
        letters += at(*expected) != 0;
        wrong += at(*shown) != at(*expected);
      }
    }
    // Without this, two black pictures would pass as equal.
    EXPECT_GT(letters, 100);
    EXPECT_EQ(wrong, 0);
  }
}
