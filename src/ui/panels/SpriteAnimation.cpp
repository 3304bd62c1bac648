/*
 * Steps through numbered sprite names at a fixed rate. Setup only builds the list, so
 * ResetToBeginning, which rewinds and stops, comes next, and then Play.
 */
#include "ui/panels/SpriteAnimation.h"

#include "engine/core/Engine.h"

COMPONENT(SpriteAnimation, framePerSecond, isLoop, sprite)

void SpriteAnimation::Setup(int32_t fps, const std::string& prefix, int32_t start, int32_t end, bool loop,
                            OnFinished callback) {
  framePerSecond = fps;
  isLoop = loop;
  onFinished = std::move(callback);
  spriteNames.clear();
  for (int32_t number = start; number <= end; ++number)
    spriteNames.push_back(prefix + std::to_string(number));
}

void SpriteAnimation::ResetToBeginning() {
  active = false;
  index = 0;
  show();
}

void SpriteAnimation::show() {
  if (!sprite) sprite = component<engine::Sprite>();
  if (!sprite || spriteNames.empty()) return;
  sprite->sprite = spriteNames[index];
  sprite->takeNaturalSize();
}

void SpriteAnimation::onStep() {
  if (!active || spriteNames.size() < 2 || framePerSecond <= 0) return;
  const float rate = 1 / static_cast<float>(framePerSecond);
  delta += std::min(engine::Engine::get().clock.realDelta(), 1.0f);  // a long pause is not caught up with
  // Time left over is carried on: at 10 frames a second, 0.25 s moves two frames and keeps 0.05.
  while (active && rate < delta) {
    delta -= rate;
    if (++index == spriteNames.size()) {
      index = 0;
      // Cleared before the callback, which may therefore call Play again. Otherwise the last
      // sprite stays on show.
      active = isLoop;
      if (!active && onFinished) onFinished();
    }
    if (active) show();
  }
}
