// A number that counts up to its new value. What comes while it counts is added to the goal, and the time
// begins anew.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"

#include <functional>

class CountUpLabel : public Component {
 public:
  Maybe<engine::Label> label;  // none: that of its own object
  float seconds = 0.5f;        // of game time
  bool hidesZero = false;
  std::function<std::string(int64_t value)> format;  // none: the plain number

  void set(int64_t value);  // at once
  void countTo(int64_t value);
  void add(int64_t amount) { countTo(goal_ + amount); }
  int64_t value() const { return goal_; }
  bool isCounting() const { return left_ > 0; }

  Event<> finished;  // a count has ended

  void onStep() override;

 private:
  void show(int64_t value);

  int64_t from_ = 0, goal_ = 0;  // `from_` is the last value that was reached
  float left_ = 0;
};
