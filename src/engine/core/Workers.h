// Threads that take up works in their order. They start with the first works, and stay.
//
// What comes of a work is either fetched, from a `SideWork`, or handed over by `Background`.
#pragma once

#include <algorithm>
#include <condition_variable>
#include <cstddef>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace engine {

class Workers {
 public:
  explicit Workers(size_t most = std::max(1u, std::thread::hardware_concurrency())) : most_(most) {}
  ~Workers();  // waits for what has begun; the rest is dropped
  static Workers& shared();

  // On any thread. Where the device gives none, and in a rehearsal, the work is done here and now.
  void add(std::function<void()> work);

 private:
  bool hasThread();
  void work();

  const size_t most_;
  std::mutex lock_;
  std::condition_variable changed_;
  std::deque<std::function<void()>> waiting_;
  std::vector<std::thread> threads_;
  bool isEnding_ = false;
};

// For calls of the system that may take minutes: on a thread that nobody waits for, not even when the client
// ends. Where the device gives none, the work is dropped and the result is false.
bool detach(std::function<void()> work);

}  // namespace engine
