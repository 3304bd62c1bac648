// An ultimate attack as a scene of its own: attacker and targets are seen in it alone, while its clip tells
// when it hits and when it is over.
#pragma once

#include "assets/effects/Effect.h"

#include <vector>

class Unit;
class UltimateAnimEvent;

class EffectUltimate : public Effect {
 public:
  EffectUltimate() { lifeTime = 0; }

  using OnUltimateTargetHit = std::function<void()>;
  using OnUltimateCompleted = std::function<void()>;
  void Setup(Unit& attacker, const std::vector<Ref<Unit>>& defenders, OnUltimateTargetHit hitCB,
             OnUltimateCompleted completedCB);
  bool tellsItsEnd() const { return isHeard; }  // else neither callback comes

  void onCreated() override;
  void onEnabled() override {}

 private:
  void OnSetWeaponEnable(bool b);
  void OnFinished();
  void Reset();  // the living go back into the fight

  OnUltimateTargetHit ultimateTargetHitCB;
  OnUltimateCompleted ultimateCompletedCB;
  Ref<Unit> atk;
  std::vector<Ref<Unit>> units;
  bool isHeard = false;
};
