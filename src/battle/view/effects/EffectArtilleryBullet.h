// A shell that turns to its target as it flies, and goes off there, or where it is when its time is up.
#pragma once

#include "assets/effects/Effect.h"
#include "engine/math/vector.h"

#include <vector>

namespace engine {
class MeshView;
class ParticleSystem;
}  // namespace engine

class EffectArtilleryBullet : public Effect {
 public:
  // A fixed step after it went off. Then it is destroyed: shells never come back to the pool.
  using OnFinished = std::function<void(EffectArtilleryBullet& bullet, int32_t index, bool isLeader)>;
  // `speed` in units a second, `align` is how fast it turns. The callback gets `idx` and `isLead` back.
  virtual void Setup(bool isLead, engine::Vec3 tgtPos, float speed, float align, int32_t idx, OnFinished cb);

  float detonationDistance = 0.5f;  // squared

  void onCreated() override;
  void onEnabled() override {}
  void onDisabled() override { Reset(); }
  void onFixedStep() override;

 protected:
  virtual void Reset();
  virtual void OnHit();
  virtual void SetActive(bool b);  // its body
  virtual void StopTrailEffect();

 private:
  void turnToTarget(float dt);

  bool hasTarget = false, isHit = false, leader = false;
  engine::Vec3 targetPos;
  float velocity = 10, alignSpeed = 10;
  int32_t fireIndex = 0;
  float timer = 0;
  OnFinished callBack;
  std::vector<Ref<engine::ParticleSystem>> particles;
  Ref<engine::MeshView> meshRenderer;
};
