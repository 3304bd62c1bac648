// Guns and cannons: a flash at the muzzles, and bullets straight ahead. Their hits count a moment later.
#pragma once

#include "battle/view/actions/AttackAction.h"

class ActionGunVolley : public AttackAction {
 public:
  using AttackAction::Fire;
  void Fire(int32_t idx, Ptr<DamageArea> da, OnActionCompleted cb) override;
  void Reset() override;

  explicit ActionGunVolley(const ActionTraits& traits = {.delay = 0.2f}) : AttackAction(traits) {}

 protected:
  void GenEffect() override;
  void shoot(const Object& muzzle) const;

 private:
  engine::Vec3 targetPos;
};
