#include "game/shared/mod_common/audio.h"

#include <algorithm>

#include "engine/settings.h"

namespace common {

namespace sound = engine::sound;

namespace {
constexpr double FADE_OUT = .5;   // seconds in which a place or a piece of music goes
constexpr double DUCK_TIME = .3;  // as long as the room takes to darken behind the speakers

std::string Full(std::string_view path) { return "assets/levels/common/audio/" + std::string(path); }

bool Contains(const std::vector<std::string>& paths, std::string_view path) {
  return std::ranges::find(paths, path) != paths.end();
}

// Brings a channel to a loudness, whatever the player has set. What he has switched off stays off.
void DuckTo(Channel channel, double level) {
  const double volume = engine::Volume(channel);
  if (volume > 0) sound::Duck(channel, level / volume, DUCK_TIME);
}

}  // namespace

void PlayAudio(Channel channel, std::string_view path, bool loop, double fade) {
  if (path.empty()) return;
  const std::string full = Full(path);
  if (loop && channel != sfx && Contains(sound::PlayingIn(channel), full)) return;
  if (channel == mus) StopAllMus();
  sound::Play(channel, full, {.loop = loop, .fadeIn = fade});
}

void StopAudio(std::string_view path, double fade) { sound::Stop(Full(path), fade); }

void EnvPlay(const std::vector<std::string>& paths, double fade) {
  for (const std::string& playing : sound::PlayingIn(env)) {
    if (!std::ranges::any_of(paths, [&](const std::string& path) { return Full(path) == playing; })) {
      sound::Stop(playing, FADE_OUT);
    }
  }
  for (const std::string& path : paths) PlayAudio(env, path, true, fade);
}

void StopAllMus() { sound::StopGroup(mus, FADE_OUT); }
void StopAllVoc() { sound::StopGroup(voc, FADE_OUT); }

void VolumeFadingOn() {
  const double voice = engine::Volume(voc), music = engine::Volume(mus), ambience = engine::Volume(env);
  if (voice <= .15 || music <= .15) return;
  const bool close = voice - music < .3;
  const double clear = close ? .3 : .9;  // a voice that stands this far above the others is heard as it is
  if (voice - music >= clear) return;
  DuckTo(voc, close ? .7 : .8);
  DuckTo(mus, close ? .2 : .3);
  if (voice - ambience < clear) DuckTo(env, .6);
}

void VolumeFadingOff() {
  for (const Channel channel : {voc, mus, env}) sound::Duck(channel, 1, DUCK_TIME);
}

}  // namespace common
