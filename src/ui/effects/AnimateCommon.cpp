/*
 * Starts, halts and repositions animations by state name and start position, and looks up clip
 * lengths. `Stop` builds on `SetTime`, which replays the current state from a given point. Both
 * accept a null animator; the other functions need a real one.
 */
#include "ui/effects/AnimateCommon.h"

#include "engine/animation/Animator.h"

namespace AnimateCommon {

void PlayAni(const Ref<engine::Animator>& animator, const std::string& name, float startPos) {
  animator->setEnabled(false);
  animator->setEnabled(true);
  animator->endLoops();
  animator->play(name, startPos);
  animator->speed = 1;
}

float GetAniProcess(const Ref<engine::Animator>& animator) { return animator->normalizedTime(); }
std::string GetCurStateName(const Ref<engine::Animator>& animator) { return animator->state(); }

void Stop(const Ref<engine::Animator>& animator) {
  if (!animator) return;
  SetTime(animator, 0);
  // Has to come after `SetTime`, which sets the speed to 1.
  animator->speed = 0;
}

void SetTime(const Ref<engine::Animator>& animator, float startPos) {
  if (!animator) return;
  animator->play(std::string(animator->state()), startPos);
  animator->speed = 1;
}

float GetAniLenght(const Ref<engine::Animator>& animator, const std::string& ClipName) {
  for (const auto& clip : animator->clips())
    if (clip->name == ClipName) return clip->length;
  return 0;
}

}  // namespace AnimateCommon
