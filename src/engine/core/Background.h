// Work that would hold up a frame, done in order on another thread. What comes of it is handed over at the
// start of a later frame, unless the engine has ended.
#pragma once

#include "engine/core/Ref.h"

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

namespace engine {

class Background : public Tracked {
 public:
  using Result = std::function<void()>;  // runs on the main thread

  Background();
  ~Background() override;

  // The work touches only what nobody changes meanwhile. If it fails, that is logged, and nothing is handed
  // over.
  void run(std::function<Result()> work);
  void settle();  // waits for all work and hands it over: for those who cannot wait a frame, such as tests

 private:
  void work();
  void doNext(std::unique_lock<std::mutex>& hold);
  void handOver();

  std::mutex lock_;
  std::condition_variable changed_;
  std::deque<std::function<Result()>> waiting_;
  std::deque<Result> done_;
  bool isWorking_ = false, isEnding_ = false;
  std::thread thread_;  // from the first work on
};

}  // namespace engine
