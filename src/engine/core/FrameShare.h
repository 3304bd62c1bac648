// How much of each frame a long work takes before it waits for the next one.
//
//   FrameShare share;
//   for (const auto& step : steps) {
//     while (share.isSpent()) co_await nextFrame();
//     step();
//   }
#pragma once

#include "engine/core/Engine.h"
#include "engine/core/rehearsal.h"

#include <chrono>
#include <utility>

namespace engine {

class FrameShare {
 public:
  bool isSpent() {  // never in a rehearsal, which goes the same way on each machine
    constexpr std::chrono::milliseconds share(5);
    const auto frame = Engine::get().clock.frame;
    if (std::exchange(frame_, frame) != frame) begin_ = Clock::now();
    return !isRehearsal && Clock::now() - begin_ >= share;
  }

 private:
  using Clock = std::chrono::steady_clock;
  uint64_t frame_ = 0;
  Clock::time_point begin_;
};

}  // namespace engine
