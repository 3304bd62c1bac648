// Threads as devices give them: none at all, or one that is busy.
#pragma once

#include "engine/core/Workers.h"

#include <future>
#include <gtest/gtest.h>
#include <pthread.h>

namespace engine {

// While it lives, each new thread asks for more room than there is.
class NoThreads {
 public:
  NoThreads() {
    pthread_getattr_default_np(&former_);
    pthread_attr_t greedy = former_;
    pthread_attr_setstacksize(&greedy, size_t{1} << 50);
    pthread_setattr_default_np(&greedy);
    EXPECT_THROW(std::thread([] {}).join(), std::system_error);
  }
  ~NoThreads() { pthread_setattr_default_np(&former_); }
  NoThreads(const NoThreads&) = delete;

 private:
  pthread_attr_t former_{};
};

// Workers none of which begins anything until they are let go.
class Busy {
 public:
  explicit Busy(Workers& workers, size_t threads = 1) {
    for (size_t i = 0; i < threads; ++i) workers.add([gate = gate_] { gate.wait(); });
  }
  ~Busy() { open_.set_value(); }
  Busy(const Busy&) = delete;

 private:
  std::promise<void> open_;
  std::shared_future<void> gate_ = open_.get_future().share();
};

}  // namespace engine
