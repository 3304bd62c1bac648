/*
 * Sets the animator's idleNum to 100, or does nothing without an animator.
 */
#include "robots/garage/AssemblyPartsAni.h"

#include "engine/animation/Animator.h"

COMPONENT(AssemblyPartsAni, OnIdleCompleted)

void AssemblyPartsAni::OnIdleCompleted() {
  if (const auto animator = component<engine::Animator>()) animator->set("idleNum", 100);
}
