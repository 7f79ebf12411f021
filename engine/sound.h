// Sounds are named by their path without ending: Play(Group::Sfx, "assets/levels/common/audio/aud_get"). A sound that
// doesn't exist, or a machine without a sound device, is a silent sound of length zero.
#pragma once

#include <string_view>

#include "engine/callback.h"

namespace engine::sound {

enum class Group { Sfx, Env, Mus, Voc };

struct Options {
  bool loop = false;
  double fadeIn = 0;
  Callback end = {};
};

void Play(Group group, std::string_view path, Options options = {});
void Stop(std::string_view path, double fadeOut = 0);
void StopGroup(Group group, double fadeOut = 0);
void StopAll();
bool Playing(std::string_view path);

// A pause holds every sound where it is.
void PauseAll();
void ResumeAll();

// Ducking lowers a group under a voice. It is a factor of its own and never touches the player's volumes.
void Duck(Group group, double factor, double seconds);

}  // namespace engine::sound
