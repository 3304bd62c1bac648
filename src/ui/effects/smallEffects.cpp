#include "ui/effects/smallEffects.h"

#include "engine/ui/Label.h"

COMPONENT(DelayDestroy, delayTime)
COMPONENT(SelfDestruct, selfdestruct_in)
COMPONENT(LookAt, target)
COMPONENT(AnimateAlpha)
COMPONENT(AnimatedFill, m_sprite)
COMPONENT(AnimationEvent, endTransBackground)

namespace {

// What was changed meanwhile goes down a little; at the top it begins at 0.
float lowered(float value, float& seen) {
  if (value == seen) return value;
  seen = value - 0.01f;
  return seen >= 1 ? 0 : seen;
}

}  // namespace

void AnimateAlpha::onCreated() {
  mWidget = component<engine::Picture>();
  if (!mWidget) mWidget = component<engine::Label>();
  if (!mWidget) mWidget = component<engine::Sprite>();
  if (mWidget) tmp = mWidget->alpha();
}

void AnimateAlpha::onFixedStep() {
  if (mWidget && mWidget->alpha() != tmp) mWidget->setAlpha(lowered(mWidget->alpha(), tmp));
}

void AnimatedFill::onCreated() {
  mWidget = component<engine::Picture>();
  if (mWidget) tmp = mWidget->fillAmount;
  if (m_sprite) tmp = m_sprite->fillAmount;
}

void AnimatedFill::onFixedStep() {
  if (mWidget && mWidget->fillAmount != tmp) mWidget->fillAmount = lowered(mWidget->fillAmount, tmp);
  if (m_sprite && m_sprite->fillAmount != tmp) m_sprite->fillAmount = lowered(m_sprite->fillAmount, tmp);
}
