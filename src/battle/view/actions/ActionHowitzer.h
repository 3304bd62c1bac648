// Shells, rockets, missiles and grenades: they fly to their target, and a shot is reported when its leading
// one lands. They show their impact themselves.
#pragma once

#include "battle/view/actions/AttackAction.h"

#include <map>

class ActionHowitzer : public AttackAction {
 public:
  using AttackAction::Fire;
  void Fire(int32_t idx, Ptr<DamageArea> da, OnActionCompleted cb) override;
  void Reset() override;

  explicit ActionHowitzer(
      const ActionTraits& traits = {.delay = -1, .speed = 10, .align = 10, .launchesUp = true})
      : AttackAction(traits) {}

 protected:
  void GenEffect() override;

 private:
  std::vector<TileNode*> targets() const;
  bool launch(const Object& muzzle, TileNode& target, bool isLead);
  void OnBulletHit(TileNode& target, bool isLead, uint32_t attack);

  size_t count = 0;                    // shots on their way, or landed
  std::map<TileNode*, size_t> landed;  // how many have, on each tile
};
