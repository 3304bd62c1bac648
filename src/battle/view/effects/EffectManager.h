// All effects of the battle, by their id: each is loaded before the battle begins and taken from a pool.
#pragma once

#include "core/async/OnePerScene.h"
#include "engine/math/vector.h"

#include <string>

class EffectManager : public OnePerScene<EffectManager> {
 public:
  // Null, with an error in the log, for an effect that was not prepared.
  static Ref<Object> Spawn(const std::string& effectID, engine::Vec3 pos, engine::Quat rot, Object* parent);
  void Despawn(const std::string& effectID, Object& go);
};
