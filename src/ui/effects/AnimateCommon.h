// Plays the animations of an animator from any point, and tells how far they are.
#pragma once

#include "core/prelude.h"

namespace engine {
class Animator;
}

namespace AnimateCommon {

// `startPos` and the process count lengths of the clip. The last picture stays.
void PlayAni(const Ref<engine::Animator>& animator, const std::string& name, float startPos);
float GetAniProcess(const Ref<engine::Animator>& animator);
std::string GetCurStateName(const Ref<engine::Animator>& animator);
void Stop(const Ref<engine::Animator>& animator);                     // on the first picture
void SetTime(const Ref<engine::Animator>& animator, float startPos);  // the same animation goes on from there
float GetAniLenght(const Ref<engine::Animator>& animator,
                   const std::string& ClipName);  // in seconds; 0: unknown

}  // namespace AnimateCommon
