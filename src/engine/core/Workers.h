// Threads that take up works in their order. They start with the first works, and stay.
#pragma once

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
  explicit Workers(size_t most) : most_(most) {}
  ~Workers();  // waits for what has begun; the rest is dropped

  // On any thread. Where the device gives none, the work is done here and now.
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

}  // namespace engine
