// Makes sounds heard. The device is opened and files are read on a thread of their own, so the picture never waits.
// Short sounds are decoded whole; long ones stay packed in memory and are decoded while they play.
// Only sound.cpp uses it, which decides what plays, for how long and how loud.
#pragma once

#include <atomic>
#include <condition_variable>
#include <cstdint>
#include <list>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

struct Mix_Chunk;

namespace engine::sound {

struct Clip {
  std::string file;
  uintmax_t fileSize = 0;
  Mix_Chunk* chunk = nullptr;  // of a short sound; stays empty when the file is damaged
  std::string packed;          // of a long one
  std::atomic<bool> ready = false;
  ~Clip();
  size_t Bytes() const;
};

// Decodes a long sound, a bit at a time.
class Stream;

class Mixer {
 public:
  Mixer();
  ~Mixer();

  bool Failed() const { return failed_; }
  std::shared_ptr<Clip> Load(const std::string& file);

 private:
  bool OpenDevice();
  void ReadFiles();
  void Forget();

  std::list<std::shared_ptr<Clip>> clips_;  // the last used first
  std::atomic<bool> failed_ = false;

  std::mutex mutex_;
  std::condition_variable wake_;
  std::vector<std::shared_ptr<Clip>> waiting_;
  bool stops_ = false;
  std::thread thread_;
};

// One sound on the device, silenced when it is destroyed.
class Voice {
 public:
  Voice(std::shared_ptr<Clip> clip, bool loop);
  ~Voice();
  Voice(const Voice&) = delete;
  Voice& operator=(const Voice&) = delete;

  // Call it on every tick: the sound begins as soon as its file is read.
  void Update(double gain, bool held);

 private:
  void Start();

  std::shared_ptr<Clip> clip_;
  bool loop_, held_ = false;
  int channel_ = -1, volume_ = -1;
  std::unique_ptr<Stream> stream_;
};

}  // namespace engine::sound
