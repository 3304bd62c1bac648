// A bar that fills with earned experience, from level to level up to a cap.
//
//   bar->setup({.level = lv, .exp = exp, .cap = limit, .need = [rare](int32_t lv) { return
//   GetPilotNextExp(lv, rare); }}); bar->levelReached.add(this, [this](int32_t lv) { levelLabel->text =
//   std::to_string(lv); }); bar->gain(earned);
#pragma once

#include "core/prelude.h"
#include "engine/ui/ProgressBar.h"

#include <functional>

class LevelBar : public Component {
 public:
  struct Start {
    int32_t level = 1, exp = 0;
    int32_t cap = 1;                             // at which nothing more is gained
    std::function<int32_t(int32_t level)> need;  // from that level to the next
  };

  Maybe<engine::ProgressBar> bar;
  float seconds = 2;  // of game time, for any gain

  void setup(Start start);
  void gain(int32_t earned);
  void finish();  // at once

  int32_t level() const { return at_.level; }
  int32_t exp() const { return at_.exp; }
  int32_t missing() const { return isFull() ? 0 : upper_ - at_.exp; }  // to the next level
  bool isFull() const { return at_.level >= at_.cap; }

  Event<int32_t> levelReached;
  Event<> changed;   // after each step, and after `setup`
  Event<> finished;  // all has been counted, or the cap is reached

  void onStep() override;

 private:
  void count(int32_t total);
  void show();

  Start at_;
  int32_t upper_ = 0;
  int32_t earned_ = 0, counted_ = 0;
  float left_ = 0;
};
