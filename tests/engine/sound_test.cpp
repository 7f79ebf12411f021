/*
 * Plays sounds without a device and checks when they end, pause, stop and duck. The fixture makes
 * silent files with sox and opens the sound module on their folder, where "assets/second" is found
 * as second.ogg. Time passes only through Tick, so a minute of sound takes no minute to test.
 */
#include "engine/sound.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fstream>

using namespace engine;
using sound::Group;

namespace {

class Sound : public testing::Test {
 protected:
  void SetUp() override {
    std::filesystem::create_directories(folder_);
    Write("second", 1);
    Write("minute", 60);
    sound::Open(folder_, false);
  }
  void TearDown() override {
    sound::Close();
    std::filesystem::remove_all(folder_);
  }

  // Silence of so many seconds.
  void Write(const std::string& name, int seconds) {
    const std::string file = folder_ / (name + ".ogg"), length = std::to_string(seconds);
    // The null input of sox never ends, so trim sets the length. The test needs sox installed with
    // support for ogg.
    ASSERT_EQ(std::system(("sox -D -n -c 1 -r 8000 " + file + " trim 0 " + length).c_str()), 0);
  }
  static void Wait(double seconds) {
    // Rounding matters: 60.1 - 59.9 comes out slightly above .2, and without lround the loop would
    // make a fifth tick instead of four.
    for (int i = 0; i < std::lround(seconds * 20); ++i) sound::Tick(.05);
  }

  // The process id keeps test processes that run side by side out of each other's folder.
  std::filesystem::path folder_ = std::filesystem::temp_directory_path() / ("sounds" + std::to_string(getpid()));
};

TEST_F(Sound, EndsAfterItsLength) {
  struct Case {
    const char* path;
    bool loop;
    double before, after;  // seconds: it still plays at the one and has ended at the other; 0 for never
  };
  for (const Case& c : {Case{"assets/second", false, .9, 1.1},
                        {"assets/minute", false, 59.9, 60.1},
                        {"assets/nothing", false, 0, .05},
                        {"assets/second", true, 100, 0}}) {
    int ends = 0;
    sound::Play(Group::Sfx, c.path, {.loop = c.loop, .end = [&] { ++ends; }});
    // This holds for the missing file too: it counts as playing until the first tick, which then
    // reports its end.
    EXPECT_TRUE(sound::Playing(c.path));
    Wait(c.before);
    EXPECT_EQ(ends, 0) << c.path;
    EXPECT_TRUE(sound::Playing(c.path)) << c.path;
    if (c.after == 0) continue;
    Wait(c.after - c.before);
    EXPECT_EQ(ends, 1) << c.path;
    EXPECT_FALSE(sound::Playing(c.path)) << c.path;
  }
}

TEST_F(Sound, StoppedSoundReportsNoEnd) {
  int ends = 0;
  for (int i = 0; i < 2; ++i) sound::Play(Group::Mus, "assets/second", {.end = [&] { ++ends; }});
  sound::Stop("assets/second", .5);
  // It counts as stopped at once, even though Stop was given half a second.
  EXPECT_FALSE(sound::Playing("assets/second"));
  Wait(3);
  EXPECT_EQ(ends, 0);
}

TEST_F(Sound, EndMayPlayTheNext) {
  int rounds = 0;
  // The function captures itself by reference and starts the next sound from within the end of the
  // last. Ends at about 1 s and 2 s raise rounds from 1 to 3, and at 2.5 s the third sound is
  // still playing.
  std::function<void()> next = [&] {
    if (++rounds < 4) sound::Play(Group::Voc, "assets/second", {.end = next});
  };
  next();
  Wait(2.5);
  EXPECT_EQ(rounds, 3);
  EXPECT_EQ(sound::PlayingIn(Group::Voc), std::vector<std::string>{"assets/second"});
}

TEST_F(Sound, PauseHoldsWhatPlaysNow) {
  bool held = false, later = false;
  sound::Play(Group::Voc, "assets/second", {.end = [&] { held = true; }});
  Wait(.5);
  sound::PauseAll();
  sound::Play(Group::Sfx, "assets/second", {.end = [&] { later = true; }});
  Wait(2);
  EXPECT_TRUE(later);
  // This is the second pause, so a single ResumeAll isn't enough to let the voice go on.
  sound::PauseAll();
  sound::ResumeAll();
  Wait(2);
  EXPECT_FALSE(held) << "the first one who paused it hasn't resumed it";
  sound::ResumeAll();
  // Half a second had played before the pause. Another .4 makes .9 of 1 second, and the .2 after
  // that passes the end.
  Wait(.4);
  EXPECT_FALSE(held);
  Wait(.2);
  EXPECT_TRUE(held);
}

TEST_F(Sound, StopAllEndsSoundsAndDucking) {
  const double volume = sound::Loudness(Group::Mus);
  sound::Play(Group::Env, "assets/minute", {.loop = true});
  sound::Duck(Group::Mus, .5, .1);
  Wait(.2);
  EXPECT_DOUBLE_EQ(sound::Loudness(Group::Mus), volume / 2);
  sound::StopAll();
  EXPECT_FALSE(sound::Playing("assets/minute"));
  // StopAll has to lift the ducking as well, or the music would stay at half its loudness.
  Wait(1);
  EXPECT_DOUBLE_EQ(sound::Loudness(Group::Mus), volume);
}

TEST_F(Sound, UnreadableFileIsSilentOnADevice) {
  // SDL chooses its driver when audio is opened, so this must come before Open.
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  sound::Open(folder_, true);
  std::ofstream(folder_ / "damaged.ogg") << "OggS and no more";
  int ends = 0;
  for (const char* path : {"assets/second", "assets/damaged", "assets/nothing"}) {
    sound::Play(Group::Sfx, path, {.end = [&] { ++ends; }});
  }
  Wait(.05);
  // The damaged and the missing file end at the first tick, while the good one needs its full
  // second. Neither bad file may count as a failure of the device.
  EXPECT_EQ(ends, 2);
  Wait(1);
  EXPECT_EQ(ends, 3);
  EXPECT_FALSE(sound::DeviceFailed());
}

}  // namespace
