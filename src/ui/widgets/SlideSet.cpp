/*
 * Drives several position tweens as one, with the first speaking for all. Tweens come from the
 * template or from from(); either way listen() must have run before the end of a slide is
 * reported.
 */
#include "ui/widgets/SlideSet.h"

#include "engine/ui/UiRoot.h"

COMPONENT(SlideSet, tweens)

Ref<SlideSet> SlideSet::from(Object& owner, const std::vector<Ref<Object>>& pages, engine::Vec2 screens) {
  const auto made = owner.add<SlideSet>();
  // At least one page is needed, since listen() takes the first tween.
  for (const auto& page : pages) {
    const auto tween = made->tweens.emplace_back(page->add<engine::TweenPosition>());
    tween->from = {engine::UiRoot::sizeAbove(owner) * screens, 0};
    tween->duration = 0.3f;
  }
  made->listen();
  made->put(false);
  return made;
}

void SlideSet::onCreated() {
  if (!tweens.empty()) listen();
}

// Tweens play by themselves when their object is first shown.
void SlideSet::listen() {
  // The flag keeps a second call from adding another handler, which would report each end twice.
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
