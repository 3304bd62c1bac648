/*
 * Runs a countdown of the time left and shows the matching share of the way from the old value to
 * the goal.
 */
#include "ui/widgets/CountUpLabel.h"

#include "engine/core/Engine.h"

#include <cmath>

COMPONENT(CountUpLabel, label, seconds, hidesZero)

void CountUpLabel::show(int64_t value) {
  const auto target = label ? Ref<engine::Label>(label) : component<engine::Label>();
  target->text = hidesZero && value < 1 ? "" : format ? format(value) : std::to_string(value);
}

void CountUpLabel::set(int64_t value) {
  from_ = goal_ = value;
  left_ = 0;
  show(value);
}

void CountUpLabel::countTo(int64_t value) {
  goal_ = value;
  // Never 0, as onStep divides by the same minimum.
  left_ = std::max(seconds, 0.0001f);
}

void CountUpLabel::onStep() {
  if (left_ <= 0) return;
  left_ -= engine::Engine::get().clock.delta();
  if (left_ > 0) {
    // From 100 to 200 in 0.5 seconds, with 0.2 left, the share is 0.6 and the label shows 160.
    const double share = 1 - left_ / std::max(seconds, 0.0001f);
    return show(from_ + static_cast<int64_t>(std::floor(static_cast<double>(goal_ - from_) * share)));
  }
  set(goal_);
  // Comes after set(), so a listener can start the next count.
  finished();
}
