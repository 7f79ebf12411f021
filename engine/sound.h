// Sounds are named by their path without ending: Play(Group::Sfx, "assets/levels/common/audio/aud_get"). A sound that
// doesn't exist is traced once and has the length zero. Without a sound device everything runs the same, unheard.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/callback.h"

namespace engine::sound {

enum class Group { Sfx, Env, Mus, Voc };

struct Options {
  bool loop = false;
  double fadeIn = 0;
  Callback end = {};  // when the sound has ended by itself, not when it was stopped
};

void Play(Group group, std::string_view path, Options options = {});
// Stops every sound of that path; one that isn't playing is no mistake.
void Stop(std::string_view path, double fadeOut = 0);
void StopGroup(Group group, double fadeOut = 0);
// Ends every sound, pause and ducking.
void StopAll();
// True from Play until the sound ends or is stopped, also while it is held.
bool Playing(std::string_view path);
std::vector<std::string> PlayingIn(Group group);

// Holds the sounds that play now; what is played later is heard. Who has paused them twice resumes them twice.
void PauseAll();
void ResumeAll();

// Ducking changes a group's loudness under a voice. It is a factor of its own and never touches the player's volumes.
void Duck(Group group, double factor, double seconds);
// 0 to 1: the player's volume with the ducking.
double Loudness(Group group);

// What was asked for since the start, and nobody has made.
std::vector<std::string> Missing();

// True when the machine has no device that could be opened.
bool DeviceFailed();

// For the engine's own start, tick and stop: the files lie in `folder`, a path's first folder "assets" left out.
void Open(const std::string& folder, bool device);
void Tick(double seconds);
void Close();

}  // namespace engine::sound
