// The engine's two clocks: scaled game time, which pauses and speeds up with the battle, and real time.
#pragma once

#include <cstdint>

namespace engine {

class Clock {
 public:
  float scale = 1;          // 0 stops game time and fixed steps; 3 runs three times as many
  float fixedStep = 0.02f;  // game seconds between two fixed steps
  int frameRate = 60;       // as many frames a second as the window program is to make at most
  uint64_t frame = 0;       // frames begun so far

  float delta() const { return delta_; }  // game seconds since the last frame; inside a fixed step its length
  float realDelta() const { return realDelta_; }  // real seconds since the last frame
  double time() const { return time_; }           // game seconds since the engine started
  double realTime() const { return realTime_; }

 private:
  friend class Engine;
  float delta_ = 0, realDelta_ = 0;
  double time_ = 0, realTime_ = 0;
  double unstepped_ = 0;  // game time that no fixed step has covered yet
};

}  // namespace engine
