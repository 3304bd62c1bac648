// A seedable random generator with its own mapping to ranges, so that one seed gives one sequence on every
// machine. Each draw takes exactly one step.
#pragma once

#include <cstdint>
#include <functional>

namespace engine {

class Random {
 public:
  // What is drawn here decides the course of a battle; whoever draws for looks alone takes the other one.
  static Random& game();
  static Random& presentation();

  Random();  // seeded by chance
  explicit Random(int32_t seed) { this->seed(seed); }

  void seed(int32_t seed);
  // For tests: where the next draws come from instead, each from 0 up to 1.
  std::function<double()> script;

  int32_t range(int32_t min, int32_t max);  // min included, max excluded; min when nothing lies between
  float range(float min, float max);        // both included
  float value() { return range(0.0f, 1.0f); }

 private:
  uint32_t next();

  uint64_t state_ = 0;
};

}  // namespace engine
