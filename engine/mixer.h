// Makes sounds heard. The device is opened and files are decoded on a thread of their own, so the picture never waits.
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
  Mix_Chunk* chunk = nullptr;  // stays empty when the file is damaged
  std::atomic<bool> decoded = false;
  ~Clip();
};

class Mixer {
 public:
  Mixer();
  ~Mixer();

  bool Failed() const { return failed_; }
  std::shared_ptr<Clip> Load(const std::string& file);

 private:
  bool OpenDevice();
  void Decode();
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
  Voice(std::shared_ptr<Clip> clip, bool loop) : clip_(std::move(clip)), loop_(loop) {}
  ~Voice();
  Voice(const Voice&) = delete;
  Voice& operator=(const Voice&) = delete;

  // Call it on every tick: the sound begins as soon as it is decoded.
  void Update(double gain, bool held);

 private:
  std::shared_ptr<Clip> clip_;
  bool loop_, held_ = false;
  int channel_ = -1, volume_ = -1;
};

}  // namespace engine::sound
