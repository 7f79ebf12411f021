/*
 * Checks how the game's audio layer uses the engine's sound: how loud voices, music and ambience
 * are while fading is on, and which paths may play together in a channel. Sound is opened without
 * a device, so the tests read the engine's loudness and lists of playing paths after each call.
 */
#include "game/shared/mod_common/audio.h"

#include <gtest/gtest.h>

#include "engine/settings.h"

using namespace common;
using engine::sound::Loudness;
using engine::sound::PlayingIn;
using Paths = std::vector<std::string>;

namespace {

class Audio : public testing::Test {
 protected:
  void SetUp() override { engine::sound::Open("/nowhere", false); }  // what isn't there loops in silence
  void TearDown() override { engine::sound::Close(); }
};

TEST_F(Audio, VoicesStandAboveMusicAndAmbience) {
  struct Levels {
    double voice, music, ambience;
  };
  struct Case {
    Levels set, heard;
  };
  // With fading on, a voice set to .2 is raised to .7, but a voice at .1 or music at .05 leaves
  // all three as they were set. Ambience set to 0 stays silent.
  const Case cases[] = {
      {{1, .8, .5}, {.7, .2, .5}},  {{1, .5, .9}, {.8, .3, .6}},  {{1, .05, 1}, {1, .05, 1}},
      {{.2, .9, .5}, {.7, .2, .6}}, {{.1, .9, .5}, {.1, .9, .5}}, {{1, 1, 1}, {.7, .2, .6}},
      {{.7, .7, 0}, {.7, .2, 0}},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(testing::Message() << c.set.voice << " " << c.set.music << " " << c.set.ambience);
    const auto expect = [](Levels levels) {
      // One second is enough for any change of loudness to be finished.
      engine::sound::Tick(1);
      EXPECT_NEAR(Loudness(voc), levels.voice, 1e-9);
      EXPECT_NEAR(Loudness(mus), levels.music, 1e-9);
      EXPECT_NEAR(Loudness(env), levels.ambience, 1e-9);
    };
    engine::SetVolume(voc, c.set.voice);
    engine::SetVolume(mus, c.set.music);
    engine::SetVolume(env, c.set.ambience);
    VolumeFadingOn();
    expect(c.heard);
    EXPECT_EQ(engine::Volume(mus), c.set.music);  // what the options show and save
    VolumeFadingOff();
    expect(c.set);
  }
}

TEST_F(Audio, EnvPlayKeepsWhatAlreadyPlays) {
  const std::string a = "assets/levels/common/audio/a_env", b = "assets/levels/common/audio/b_env",
                    c = "assets/levels/common/audio/c_env";
  struct Case {
    Paths wanted, playing;
  };
  // The steps build on each other. In the second, b plays on and stays in front, a stops, and c
  // joins once though it is asked for twice. An empty wish stops everything.
  for (const Case& step : {Case{{"a_env", "b_env"}, {a, b}}, {{"c_env", "b_env", "c_env"}, {b, c}}, {{}, {}}}) {
    EnvPlay(step.wanted);
    EXPECT_EQ(PlayingIn(env), step.playing);
  }
}

TEST_F(Audio, ChannelsDifferInWhatPlaysTwice) {
  for (const Channel channel : {sfx, env, mus}) {
    for (const char* path : {"a", "b", "b"}) PlayAudio(channel, path, true);
  }
  // Effects play the same path twice, ambience keeps one of each, and music holds only the latest.
  EXPECT_EQ(PlayingIn(sfx).size(), 3);
  EXPECT_EQ(PlayingIn(env).size(), 2);
  EXPECT_EQ(PlayingIn(mus), Paths{"assets/levels/common/audio/b"});
  StopAudio("b");
  // Both b's are stopped by the one call.
  EXPECT_EQ(PlayingIn(sfx), Paths{"assets/levels/common/audio/a"});
}

}  // namespace
