#include "engine/mixer.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>

#include <algorithm>
#include <bitset>
#include <cmath>
#include <filesystem>

#include "engine/platform.h"

namespace engine::sound {

namespace {
constexpr int CHANNELS = 64;
constexpr size_t MEMORY = 96 << 20;  // of decoded sounds that are kept for the next time

std::bitset<CHANNELS> taken;
}  // namespace

Clip::~Clip() {
  if (chunk) Mix_FreeChunk(chunk);
}

Mixer::Mixer() {
  SDL_InitSubSystem(SDL_INIT_AUDIO);  // here, since SDL starts its parts on one thread only
  thread_ = std::thread([this] {
    if (OpenDevice()) Decode();
    SDL_TLSCleanup();  // this thread's error texts
  });
}

Mixer::~Mixer() {
  {
    std::lock_guard lock(mutex_);
    stops_ = true;
  }
  wake_.notify_one();
  thread_.join();
  waiting_.clear();
  clips_.clear();
  if (!failed_) Mix_CloseAudio();
  Mix_Quit();
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

std::shared_ptr<Clip> Mixer::Load(const std::string& file) {
  const auto known = std::ranges::find(clips_, file, [](const auto& clip) { return clip->file; });
  if (known != clips_.end()) {
    clips_.splice(clips_.begin(), clips_, known);
    return clips_.front();
  }
  Forget();
  auto clip = clips_.emplace_front(std::make_shared<Clip>());
  clip->file = file;
  std::error_code missing;
  clip->fileSize = std::filesystem::file_size(file, missing);
  {
    std::lock_guard lock(mutex_);
    waiting_.push_back(clip);
  }
  wake_.notify_one();
  return clip;
}

void Mixer::Forget() {
  size_t used = 0;
  clips_.remove_if([&](const std::shared_ptr<Clip>& clip) {
    if (clip->decoded && clip->chunk) used += clip->chunk->alen;
    return used > MEMORY && clip.use_count() == 1;
  });
}

bool Mixer::OpenDevice() {
  if (!SDL_WasInit(SDL_INIT_AUDIO) || Mix_OpenAudioDevice(44100, AUDIO_S16SYS, 2, 1024, nullptr, 0) != 0) {
    Trace(std::string("no sound device: ") + Mix_GetError());
    failed_ = true;
    return false;
  }
  Mix_Init(MIX_INIT_OGG);
  Mix_AllocateChannels(CHANNELS);
  return true;
}

void Mixer::Decode() {
  std::unique_lock lock(mutex_);
  while (true) {
    wake_.wait(lock, [this] { return stops_ || !waiting_.empty(); });
    if (stops_) return;
    // A click doesn't wait for a minute of music.
    const auto smallest = std::ranges::min_element(waiting_, {}, [](const auto& clip) { return clip->fileSize; });
    const std::shared_ptr<Clip> clip = *smallest;
    waiting_.erase(smallest);
    lock.unlock();
    clip->chunk = Mix_LoadWAV(clip->file.c_str());
    if (!clip->chunk) Trace("sound " + clip->file + " can't be read: " + Mix_GetError());
    clip->decoded = true;
    lock.lock();
  }
}

Voice::~Voice() {
  if (channel_ < 0) return;
  Mix_HaltChannel(channel_);
  taken.reset(channel_);
}

void Voice::Update(double gain, bool held) {
  const bool starts = channel_ < 0;
  if (starts) {
    if (held || !clip_->decoded || !clip_->chunk || taken.all()) return;
    for (channel_ = 0; taken.test(channel_);) ++channel_;
    taken.set(channel_);
  }
  const int volume = static_cast<int>(std::lround(std::clamp(gain, 0., 1.) * MIX_MAX_VOLUME));
  if (volume != volume_) Mix_Volume(channel_, volume_ = volume);
  if (starts) Mix_PlayChannel(channel_, clip_->chunk, loop_ ? -1 : 0);
  if (held != held_) {
    held_ = held;
    held ? Mix_Pause(channel_) : Mix_Resume(channel_);
  }
}

}  // namespace engine::sound
