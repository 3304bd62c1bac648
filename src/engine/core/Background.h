// Work that would hold up a frame, done in order on another thread. What comes of it is handed over at the
// start of a later frame, unless the engine has ended.
#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Workers.h"

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>

namespace engine {

class Background : public Tracked {
 public:
  using Result = std::function<void()>;  // runs on the main thread

  Background();

  // The work touches only what nobody changes meanwhile. If it fails, that is logged, and nothing is handed
  // over.
  void run(std::function<Result()> work);
  void settle();  // waits for all work and hands it over: for those who cannot wait a frame, such as tests

 private:
  void handOver();

  std::mutex lock_;
  std::condition_variable changed_;
  std::deque<Result> done_;
  int due_ = 0;         // works that are not done
  Workers workers_{1};  // which use all of the above
};

}  // namespace engine
