#include "ui/widgets/SlideSet.h"

#include "engine/ui/UiRoot.h"

COMPONENT(SlideSet, tweens)

Ref<SlideSet> SlideSet::fromRight(Object& page) {
  const auto tween = page.add<engine::TweenPosition>();
  tween->from = {engine::UiRoot::sizeAbove(page).x * 1.5f, 0, 0};
  tween->duration = 0.3f;
  const auto made = page.add<SlideSet>();
  made->tweens = {tween};
  made->listen();
  made->put(false);
  return made;
}

void SlideSet::onCreated() {
  if (!tweens.empty()) listen();
}

// Tweens play by themselves when their object is first shown.
void SlideSet::listen() {
  if (std::exchange(isListening_, true)) return;
  for (const auto& tween : tweens) tween->setEnabled(false);
  tweens.front()->finished.add(this, [this] { ended(tweens.front()->direction() > 0); });
}

void SlideSet::slide(bool in) {
  isIn_ = in;
  for (const auto& tween : tweens) tween->play(in);
}

void SlideSet::put(bool in) {
  isIn_ = in;
  for (const auto& tween : tweens) {
    tween->setEnabled(false);
    tween->setFactor(in ? 1.0f : 0.0f);
  }
}
