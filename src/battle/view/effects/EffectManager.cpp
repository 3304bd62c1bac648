/*
 * Spawn returns null for any id, and Despawn leaves the object as it is.
 */
#include "battle/view/effects/EffectManager.h"

COMPONENT(EffectManager)

Ref<Object> EffectManager::Spawn(const std::string&, engine::Vec3, engine::Quat, Object*) { return nullptr; }
void EffectManager::Despawn(const std::string&, Object&) {}
