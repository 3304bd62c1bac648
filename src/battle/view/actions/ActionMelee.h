// A blade leaves a trail from its first blow to the end of the attack.
#pragma once

#include "battle/view/actions/AttackAction.h"

namespace engine {
class TrailView;
}

class ActionMelee : public AttackAction {
 public:
  using AttackAction::Fire;
  void Fire(int32_t idx, Ptr<DamageArea> da, OnActionCompleted cb) override;
  void Stop() override { show(false); }

 protected:
  void Init(Ptr<BattleActionDSData> src, Unit& unit, const Objects& weaponGOs) override;

 private:
  void SetupTrail();
  void show(bool isShown);

  std::vector<Ref<engine::TrailView>> trailRenderers;
};
