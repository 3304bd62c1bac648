#pragma once

#include "battle/view/actions/AttackAction.h"

// Light around the caster, and something on every tile of the area.
class ActionMagic : public AttackAction {
 public:
  using AttackAction::Fire;
  void Fire(int32_t idx, Ptr<DamageArea> da, OnActionCompleted cb) override;

  ActionMagic() : AttackAction({.delay = 0.75f}) {}
};
