/*
 * Reads sound files on a worker thread and plays them on SDL_mixer channels. Load queues a clip
 * and returns it unread; the worker fills it, and a voice that is updated on each tick then claims
 * a channel. A short clip plays as a decoded chunk, a long one through a Stream that the device's
 * thread calls for more. The mutex guards only the queue and the stop flag, so clips_ and the
 * taken channels belong to the one thread that calls Load and Update.
 */
#include "engine/mixer.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <array>
#include <bitset>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <utility>

#include "engine/file.h"
#include "engine/platform.h"

namespace engine::sound {

namespace {
constexpr int CHANNELS = 64;
constexpr size_t MEMORY = 24 << 20;  // of sounds that are kept for the next time
constexpr uintmax_t LONG = 100000;   // bytes of a file, some ten seconds

std::bitset<CHANNELS> taken;
}  // namespace

Clip::~Clip() {
  if (chunk) Mix_FreeChunk(chunk);
}

size_t Clip::Bytes() const { return packed.size() + (chunk ? chunk->alen : 0); }

// The channel plays silence, and the stream puts its sound in the place of it.
class Stream {
 public:
  // Reads straight from the clip's bytes, so these must outlive the stream; Voice holds both and
  // destroys the stream first. Once opened, the file belongs to vorbis and ov_clear closes it.
  Stream(const std::string& packed, bool loop) : loop_(loop) {
    FILE* file = fmemopen(const_cast<char*>(packed.data()), packed.size(), "rb");
    opened_ = file && ov_open(file, &vorbis_, nullptr, 0) == 0;
    if (file && !opened_) std::fclose(file);
  }
  ~Stream() {
    if (opened_) ov_clear(&vorbis_);
  }
  Stream(const Stream&) = delete;
  Stream& operator=(const Stream&) = delete;

  void PlayOn(int channel) {
    static std::array<Uint8, 1 << 16> zeros{};
    static Mix_Chunk silence{.allocated = 0, .abuf = zeros.data(), .alen = zeros.size(), .volume = MIX_MAX_VOLUME};
    Mix_RegisterEffect(
        channel, [](int, void* out, int size, void* stream) { static_cast<Stream*>(stream)->Fill(out, size); }, nullptr,
        this);
    Mix_PlayChannel(channel, &silence, -1);
  }

 private:
  // On the thread of the device.
  void Fill(void* out, int size) {
    char* at = static_cast<char*>(out);
    // One read may fill only a part. At the end a loop rewinds once; if nothing comes even then,
    // it gives up instead of spinning, and the rest stays silent.
    for (bool again = false; opened_ && size > 0;) {
      int part = 0;
      const long read = ov_read(&vorbis_, at, size, 0, 2, 1, &part);
      if (read > 0) {
        at += read;
        size -= static_cast<int>(read);
        again = false;
      } else if (!loop_ || std::exchange(again, true) || ov_pcm_seek(&vorbis_, 0) != 0) {
        return;
      }
    }
  }

  OggVorbis_File vorbis_{};
  bool opened_ = false, loop_;
};

Mixer::Mixer() {
  SDL_InitSubSystem(SDL_INIT_AUDIO);  // here, since SDL starts its parts on one thread only
  thread_ = std::thread([this] {
    if (OpenDevice()) ReadFiles();
    SDL_TLSCleanup();  // this thread's error texts
  });
}

Mixer::~Mixer() {
  {
    // Under the lock, or the worker could test the flag, miss the wake and sleep on while join
    // waits.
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
  // A missing file gets the largest size there is, so it waits behind the others and counts as
  // long.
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
    // An unread clip isn't measured, as the worker may be writing it. The sum runs from the last
    // used: with unused clips of 10, 10 and 8 MiB the third makes 28 and goes.
    if (clip->ready) used += clip->Bytes();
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

void Mixer::ReadFiles() {
  std::unique_lock lock(mutex_);
  while (true) {
    wake_.wait(lock, [this] { return stops_ || !waiting_.empty(); });
    if (stops_) return;
    // A click doesn't wait for a minute of music.
    const auto smallest = std::ranges::min_element(waiting_, {}, [](const auto& clip) { return clip->fileSize; });
    const std::shared_ptr<Clip> clip = *smallest;
    waiting_.erase(smallest);
    lock.unlock();
    if (clip->fileSize > LONG) {
      clip->packed = ReadFile(clip->file).value_or("");
    } else {
      clip->chunk = Mix_LoadWAV(clip->file.c_str());
    }
    if (clip->Bytes() == 0) Trace("sound " + clip->file + " can't be read: " + Mix_GetError());
    // Set last, since whoever sees it true uses the contents without the lock.
    clip->ready = true;
    lock.lock();
  }
}

Voice::Voice(std::shared_ptr<Clip> clip, bool loop) : clip_(std::move(clip)), loop_(loop) {}

Voice::~Voice() {
  if (channel_ < 0) return;
  // Halting also drops the effect, which points at the stream that is freed after this.
  Mix_HaltChannel(channel_);
  taken.reset(channel_);
}

void Voice::Update(double gain, bool held) {
  const bool starts = channel_ < 0;
  if (starts) {
    // If it can't start now, the next tick tries again. A sound that has ended keeps its channel,
    // so it doesn't start anew.
    if (held || !clip_->ready || clip_->Bytes() == 0 || taken.all()) return;
    for (channel_ = 0; taken.test(channel_);) ++channel_;
    taken.set(channel_);
  }
  const int volume = static_cast<int>(std::lround(std::clamp(gain, 0., 1.) * MIX_MAX_VOLUME));
  // Before the start, or the first moment could have the loudness of the channel's last user.
  if (volume != volume_) Mix_Volume(channel_, volume_ = volume);
  if (starts) Start();
  if (held != held_) {
    held_ = held;
    held ? Mix_Pause(channel_) : Mix_Resume(channel_);
  }
}

void Voice::Start() {
  if (clip_->chunk) return void(Mix_PlayChannel(channel_, clip_->chunk, loop_ ? -1 : 0));
  stream_ = std::make_unique<Stream>(clip_->packed, loop_);
  stream_->PlayOn(channel_);
}

}  // namespace engine::sound
