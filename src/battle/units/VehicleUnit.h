// A unit without a skeleton: it turns its gun to the target and fires on a timer, and sways when it is hit.
#pragma once

#include "battle/units/Unit.h"

class VehicleUnit : public Unit {
 public:
  static constexpr float TURRET_FIRE_DELAY_TIME = 0.2f;  // seconds from shot to shot

  void PerpareFight(TileNode& tgtNode) override;
  void StartAttack(TileNode& tgtNode, const std::vector<Ref<Unit>>& targetList) override;
  void PlayHurt() override { PlayOnHurt(&Unit::OnHurtCompleted); }
  void PlayDodge() override { PlayOnHurt(&Unit::OnDodgeCompleted); }
  void PlayDown() override { PlayOnHurt(&Unit::OnDownCompleted); }
  void PlayBlock() override { PlayOnHurt(&Unit::OnBlockCompleted); }

 protected:
  void OnTargetLocked() override;

 private:
  Task DelayFired(Ref<Weapon> w, int32_t index, bool isLast);
  using Completed = void (Unit::*)();
  void PlayOnHurt(Completed completed);
  void OnPunchFinished(Completed completed);
};
