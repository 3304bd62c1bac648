#pragma once

#include "battle/view/actions/AttackAction.h"

// A flash at the point of the blade.
class ActionMeleeStab : public AttackAction {
 public:
  using AttackAction::Fire;
  void Fire(int32_t idx, Ptr<DamageArea> da, OnActionCompleted cb) override;

 protected:
  void GenEffect() override;
};
