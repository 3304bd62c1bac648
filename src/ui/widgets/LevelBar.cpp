/*
 * Counts earned experience into a bar over a set time, carrying it across levels. After setup,
 * gain sets the amount and the time; onStep then hands count the total due so far, and finish the
 * whole. As count adds only what exceeds counted_, rounding in single steps does not add up.
 */
#include "ui/widgets/LevelBar.h"

#include "engine/core/Engine.h"

#include <cmath>

COMPONENT(LevelBar, bar, seconds)

void LevelBar::setup(Start start) {
  at_ = std::move(start);
  left_ = 0;
  earned_ = counted_ = 0;
  upper_ = isFull() ? 0 : std::max(1, at_.need(at_.level));
  if (isFull()) at_.exp = 0;
  show();
}

void LevelBar::show() {
  if (bar) bar->value = upper_ > 0 ? static_cast<float>(at_.exp) / static_cast<float>(upper_) : 1.0f;
  changed();
}

void LevelBar::gain(int32_t earned) {
  if (isFull() || earned <= 0) return;
  earned_ = earned;
  counted_ = 0;
  left_ = seconds;
}

void LevelBar::onStep() {
  if (left_ <= 0) return;
  left_ -= engine::Engine::get().clock.delta();
  if (left_ <= 0) return finish();
  count(static_cast<int32_t>(std::nearbyint((1 - left_ / seconds) * static_cast<float>(earned_))));
}

void LevelBar::finish() {
  if (earned_ == 0) return;
  left_ = 0;
  count(earned_);
  // If the cap was reached, count has already cleared earned_ and fired finished, so it is not
  // fired again.
  if (std::exchange(earned_, 0) != 0) finished();
}

void LevelBar::count(int32_t total) {
  at_.exp += total - std::exchange(counted_, total);
  const int32_t before = at_.level;
  // One step may pass several levels; with needs of 10 and 20, 35 experience leaves 5 two levels
  // up, and levelReached fires once.
  while (!isFull() && at_.exp >= upper_) {
    at_.exp -= upper_;
    ++at_.level;
    upper_ = isFull() ? 0 : std::max(1, at_.need(at_.level));  // a row without experience must not hold it up
  }
  if (isFull()) at_.exp = 0;
  show();
  if (at_.level != before) levelReached(at_.level);
  if (isFull() && std::exchange(earned_, 0) != 0) {
    left_ = 0;
    finished();
  }
}
