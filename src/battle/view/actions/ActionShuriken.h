/*
 * A blade thrown from the first muzzle, its flight and its report timed by the same half second.
 */
#pragma once

#include "battle/view/actions/AttackAction.h"

// A thrown blade.
class ActionShuriken : public AttackAction {
 public:
  using AttackAction::Fire;
  void Fire(int32_t idx, Ptr<DamageArea> da, OnActionCompleted cb) override;

  ActionShuriken() : AttackAction({.delay = 0.5f}) {}

 protected:
  void GenEffect() override;

 private:
  // Kept from Fire until onStep calls GenEffect.
  engine::Vec3 targetPos;
};
