// Every sound of rooms, scenes and rules: PlayAudio(sfx, "aud_get"), with paths below assets/levels/common/audio. What
// hums in a room says its Ambience() (mod_room.h); a video stops all music before it starts.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/sound.h"

namespace common {

using Channel = engine::sound::Group;
inline constexpr Channel sfx = Channel::Sfx, env = Channel::Env, mus = Channel::Mus, voc = Channel::Voc;

// A loop that already plays just goes on, except among the effects. New music ends the old. `fade` is the fade-in. An
// empty path is silence.
void PlayAudio(Channel channel, std::string_view path, bool loop = false, double fade = 0);
void StopAudio(std::string_view path, double fade = 0);

// From now on exactly these ambience loops play; those that already do are left alone.
void EnvPlay(const std::vector<std::string>& paths, double fade = 0);

void StopAllMus();
void StopAllVoc();

// Music and ambience step back while people talk.
void VolumeFadingOn();
void VolumeFadingOff();

}  // namespace common
