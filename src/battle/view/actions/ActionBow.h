// A bow lights up while it aims, until its arrow is off.
#pragma once

#include "battle/view/actions/ActionGunVolley.h"

class Effect;

class ActionBow : public ActionGunVolley {
 public:
  using ActionGunVolley::Fire;
  void Aim() override;
  void Fire(int32_t idx, Ptr<DamageArea> da, OnActionCompleted cb) override;

  ActionBow() : ActionGunVolley(ActionTraits{}) {}

 protected:
  void GenEffect() override;

 private:
  std::vector<Ref<Effect>> effOpenFire;
};
