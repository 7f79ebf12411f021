/*
 * Splits a job into numbered parts for the calling thread and up to three helpers, who sleep until
 * Give wakes them. The caller takes parts too, then waits until none is left unfinished.
 */
#include "engine/crew.h"

#include <algorithm>
#include <atomic>

namespace engine {

// Its parts are taken by whoever has time.
struct Crew::Job {
  const std::function<void(int)>& work;
  const int parts;
  std::atomic<int> next = 0, left = parts;

  void Help() {
    for (int part = next++; part < parts; part = next++) {
      work(part);
      if (--left == 0) left.notify_one();
    }
  }
};

Crew::Crew() {
  const int cores = static_cast<int>(std::thread::hardware_concurrency());
  for (int helper = 1; helper < std::min(cores, 4); ++helper) helpers_.emplace_back([this] { Help(); });
}

Crew::~Crew() {
  // An empty job tells the helpers to return, so that join can finish.
  Give(nullptr);
  for (std::thread& helper : helpers_) helper.join();
}

// Nobody waits for a helper who hasn't begun: the others then do everything.
void Crew::Share(int parts, const std::function<void(int)>& work) {
  const std::shared_ptr<Job> job(new Job{work, parts});
  Give(job);
  job->Help();
  for (int left = job->left; left > 0; left = job->left) job->left.wait(left);
}

void Crew::Give(std::shared_ptr<Job> job) {
  {
    const std::lock_guard lock(mutex_);
    job_ = std::move(job);
    ++given_;
  }
  wake_.notify_all();
}

void Crew::Help() {
  std::unique_lock lock(mutex_);
  for (int seen = 0;;) {
    wake_.wait(lock, [&] { return given_ != seen; });
    seen = given_;
    // This share keeps the job alive for a helper who comes late, after Share has returned: it
    // finds no part left and never touches `work`.
    const auto job = job_;
    if (!job) return;
    lock.unlock();
    job->Help();
    lock.lock();
  }
}

}  // namespace engine
