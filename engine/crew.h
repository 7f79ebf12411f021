// Threads that help with what can be done in parts, such as the rows of a frame.
#pragma once

#include <condition_variable>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

class Crew {
 public:
  Crew();
  ~Crew();
  Crew(const Crew&) = delete;
  Crew& operator=(const Crew&) = delete;

  // Calls `work` with each number from 0 to `parts` - 1, on several cores, and returns when all is done.
  void Share(int parts, const std::function<void(int)>& work);

 private:
  struct Job;

  void Give(std::shared_ptr<Job> job);
  void Help();

  std::mutex mutex_;
  std::condition_variable wake_;
  std::shared_ptr<Job> job_;
  int given_ = 0;
  std::vector<std::thread> helpers_;
};

}  // namespace engine
