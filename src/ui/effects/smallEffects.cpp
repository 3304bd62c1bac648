/*
 * Carries out the timed and per-step work of the small template components. The shader ones hand
 * over to BonerigTools, while the two dimming ones remember the last value they saw and act only
 * when the widget shows another.
 */
#include "ui/effects/smallEffects.h"

#include "core/async/HelpDelayer.h"
#include "engine/ui/Label.h"
#include "ui/effects/BonerigTools.h"

COMPONENT(DelayDestroy, delayTime)
COMPONENT(SelfDestruct, selfdestruct_in)
COMPONENT(LookAt, target)
COMPONENT(ApplyShader)
COMPONENT(BonerigApplyShader)
COMPONENT(AnimateAlpha)
COMPONENT(AnimatedFill, m_sprite)
COMPONENT(AnimationEvent, endTransBackground)

namespace {

// What was changed meanwhile goes down a little; at the top it begins at 0.
float lowered(float value, float& seen) {
  if (value == seen) return value;
  // A value of 0.8 becomes 0.79 and is remembered as such, so the next step finds nothing new and
  // leaves it until something else changes it.
  seen = value - 0.01f;
  return seen >= 1 ? 0 : seen;
}

}  // namespace

void ApplyShader::onFirstActive() {
  BonerigTools::bonerigApplyShader(object());
  destroy();
}

void BonerigApplyShader::onFirstActive() {
  const auto apply = [this] { BonerigTools::bonerigApplyShader(object()); };
  apply();
  // Models are gone over at once and three more times within a second, so surfaces added in
  // between are reached too.
  for (const float later : {0.1f, 0.5f, 1.0f}) HelpDelayer::Instance()->SafeDelayDo(this, later, apply);
}

void AnimateAlpha::onCreated() {
  mWidget = component<engine::Picture>();
  if (!mWidget) mWidget = component<engine::Label>();
  if (!mWidget) mWidget = component<engine::Sprite>();
  // Starting from the present alpha keeps the first fixed step from lowering it. The first kind of
  // widget found is used, and with none the step does nothing.
  if (mWidget) tmp = mWidget->alpha();
}

void AnimateAlpha::onFixedStep() {
  if (mWidget && mWidget->alpha() != tmp) mWidget->setAlpha(lowered(mWidget->alpha(), tmp));
}

void AnimatedFill::onCreated() {
  mWidget = component<engine::Picture>();
  if (mWidget) tmp = mWidget->fillAmount;
  // One tmp serves both, and the sprite's fill is the one kept when both are there.
  if (m_sprite) tmp = m_sprite->fillAmount;
}

void AnimatedFill::onFixedStep() {
  if (mWidget && mWidget->fillAmount != tmp) mWidget->fillAmount = lowered(mWidget->fillAmount, tmp);
  if (m_sprite && m_sprite->fillAmount != tmp) m_sprite->fillAmount = lowered(m_sprite->fillAmount, tmp);
}
