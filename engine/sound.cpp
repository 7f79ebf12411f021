/*
 * Keeps a list of started sounds and moves their time, fades and ducking on with each Tick,
 * whether or not a device plays them. Time is counted here and not asked of the device, so end
 * callbacks come without one too. Play adds to the list, the stopping functions only mark sounds
 * as over and start a fade, and Tick removes what has become silent. Open must come before Play,
 * as it sets the folder and the known lengths.
 */
#include "engine/sound.h"

#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <fstream>
#include <map>
#include <memory>
#include <vector>

#include "engine/mixer.h"
#include "engine/node.h"
#include "engine/platform.h"
#include "engine/settings.h"

namespace engine::sound {
namespace {

// In seconds. A sound cut off without a fade clicks. One that has ended rings on: the device began it later.
constexpr double SHORTEST_FADE = .02, SWITCH_FADE = .3, RING = .5;

// A factor on its way to another value.
struct Ramp {
  double value = 1, goal = 1, perSecond = 0;

  void Go(double to, double seconds) {
    goal = to;
    // The speed is taken from the present value, so a ramp that is redirected halfway goes on
    // without a jump. From 1 to 0 in .3 seconds it is about 3.3 per second.
    perSecond = std::abs(to - value) / std::max(seconds, SHORTEST_FADE);
  }
  void Tick(double seconds) {
    const double step = perSecond * seconds;
    // Stopping exactly at the goal matters: Silent compares the fade with 0.
    value = value < goal ? std::min(goal, value + step) : std::max(goal, value - step);
  }
};

struct Sound {
  Group group = Group::Sfx;
  std::string path;
  bool loop = false;
  Callback end;
  double length = 0;  // of one round, in seconds
  double time = 0;
  Ramp fade;
  int holds = 0;
  bool over = false;  // for the game; it may still ring or fade out
  std::unique_ptr<Voice> voice;

  void Stop(double fadeOut) {
    // A second stop changes nothing, so it can't stretch a fade that is under way. Dropping the
    // callback below keeps it from being called for a sound that was stopped.
    if (over) return;
    over = true;
    end = {};
    fade.Go(0, fadeOut);
  }
  // A sound that is over and held can't be heard, so it goes without waiting for its fade. One of
  // 2 seconds that ended by itself stays until its time has passed 2.5.
  bool Silent() const { return over && (holds > 0 || fade.value == 0 || (!loop && time > length + RING)); }
};

struct State {
  std::string folder;
  std::unique_ptr<Mixer> mixer;                        // none without a device
  std::vector<std::unique_ptr<Sound>> sounds;          // in the order in which they were started
  std::map<std::string, double, std::less<>> lengths;  // by path
  std::array<Ramp, 4> ducking;
};
State state;

Ramp& Ducking(Group group) { return state.ducking[static_cast<size_t>(group)]; }

std::string FileOf(std::string_view path) {
  // "assets/levels/common/audio/aud_get" becomes "/levels/common/audio/aud_get.ogg" in the folder.
  if (path.starts_with("assets/")) path.remove_prefix(7);
  return state.folder + "/" + std::string(path) + ".ogg";
}

// In seconds, 0 for what is no sound.
double ReadLength(const std::string& file) {
  OggVorbis_File sound;
  if (ov_fopen(file.c_str(), &sound) != 0) return 0;
  const double length = ov_time_total(&sound, -1);
  ov_clear(&sound);
  return std::max(0., length);
}

// The build has noted them. Looking into each file would keep a frame waiting for the disk.
void ReadLengths() {
  std::ifstream file(state.folder + "/lengths.txt");
  std::string path;
  for (double length; file >> path >> length;) state.lengths.emplace(path, length);
}

double LengthOf(std::string_view path) {
  const auto known = state.lengths.find(path);
  if (known != state.lengths.end()) return known->second;
  const double length = ReadLength(FileOf(path));
  if (length == 0) Trace("there is no sound " + std::string(path));
  // A zero is kept as well. That way a missing sound is looked for and traced once, and Missing
  // can list it.
  state.lengths.emplace(path, length);
  return length;
}

template <class Which>
void StopThose(Which which, double fadeOut) {
  for (const auto& sound : state.sounds) {
    if (which(*sound)) sound->Stop(fadeOut);
  }
}

}  // namespace

void Play(Group group, std::string_view path, Options options) {
  auto sound = std::make_unique<Sound>();
  sound->group = group;
  sound->path = path;
  sound->loop = options.loop;
  sound->end = std::move(options.end);
  sound->length = LengthOf(path);
  if (options.fadeIn > 0) {
    sound->fade.value = 0;
    sound->fade.Go(1, options.fadeIn);
  }
  // A sound of length zero gets no voice but still joins the list. Unless it loops, the next Tick
  // ends it and its callback runs, so a game that waits for it isn't stuck.
  if (state.mixer && sound->length > 0) {
    sound->voice = std::make_unique<Voice>(state.mixer->Load(FileOf(path)), options.loop);
  }
  state.sounds.push_back(std::move(sound));
}

void Stop(std::string_view path, double fadeOut) {
  StopThose([&](const Sound& sound) { return sound.path == path; }, fadeOut);
}

void StopGroup(Group group, double fadeOut) {
  StopThose([&](const Sound& sound) { return sound.group == group; }, fadeOut);
}

void StopAll() {
  StopThose([](const Sound&) { return true; }, SWITCH_FADE);
  for (Ramp& ducking : state.ducking) ducking.Go(1, SWITCH_FADE);
}

bool Playing(std::string_view path) {
  return std::ranges::any_of(state.sounds, [&](const auto& sound) { return !sound->over && sound->path == path; });
}

std::vector<std::string> PlayingIn(Group group) {
  std::vector<std::string> paths;
  for (const auto& sound : state.sounds) {
    if (!sound->over && sound->group == group) paths.push_back(sound->path);
  }
  return paths;
}

void PauseAll() {
  for (const auto& sound : state.sounds) ++sound->holds;
}

void ResumeAll() {
  // A sound started after PauseAll has no hold, and the limit keeps it at 0. At -1, the next pause
  // would bring it to 0 and not hold it.
  for (const auto& sound : state.sounds) sound->holds = std::max(0, sound->holds - 1);
}

void Duck(Group group, double factor, double seconds) { Ducking(group).Go(factor, seconds); }

double Loudness(Group group) { return std::min(1., Volume(group) * Ducking(group).value); }

std::vector<std::string> Missing() {
  std::vector<std::string> missing;
  for (const auto& [path, length] : state.lengths) {
    if (length == 0) missing.push_back(path);
  }
  return missing;
}

bool DeviceFailed() { return state.mixer && state.mixer->Failed(); }

void Open(const std::string& folder, bool device) {
  Close();
  state.folder = folder;
  ReadLengths();
  if (device) state.mixer = std::make_unique<Mixer>();
}

void Tick(double seconds) {
  // Callbacks are collected and run after the loop and the clearing, because they may play or stop
  // sounds and so change the list.
  std::vector<Callback> ended;
  for (Ramp& ducking : state.ducking) ducking.Tick(seconds);
  for (const auto& sound : state.sounds) {
    if (sound->holds == 0) {
      sound->time += seconds;
      sound->fade.Tick(seconds);
      if (!sound->over && !sound->loop && sound->time >= sound->length) {
        sound->over = true;
        ended.push_back(std::move(sound->end));
      }
    }
    // Volume and ducking are read anew for each sound, so a changed setting is heard from the next
    // Tick on.
    if (sound->voice) sound->voice->Update(Loudness(sound->group) * sound->fade.value, sound->holds > 0);
  }
  std::erase_if(state.sounds, [](const auto& sound) { return sound->Silent(); });
  for (const Callback& end : ended) {
    if (!Dispatch(end)) return;  // the level has changed
  }
}

void Close() {
  state.sounds.clear();  // before the mixer that they play on
  // The assignment goes member by member, and the mixer is declared before the sounds. Without the
  // clearing above it would go first.
  state = {};
}

}  // namespace engine::sound
