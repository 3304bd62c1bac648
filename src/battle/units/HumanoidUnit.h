// A unit on two legs: its clips say when it fires, and when it has got over a hit.
#pragma once

#include "battle/units/Unit.h"

// Supplies the animated side of a Unit. The fight calls the overrides to start an attack or a
// reaction, and the private helpers choose the clips behind them and switch the animator's flags.
// Attack and defence end in an idle clip before the base class finishes its own part.
class HumanoidUnit : public Unit {
 public:
  void SetWeaponEnable(bool b) override;
  void StartAttack(TileNode& tgtNode, const std::vector<Ref<Unit>>& targetList) override;
  void AttackEnded(const StartAttackResult& atkResult) override;
  void DefendEnded(const StartAttackResult& atkResult) override;

  void SetupAnimator() override;
  void UpdateAnimator() override;
  void UpdateAnimatorByWeaponChange(const std::string& atkAnimID, const std::string& idleAnimID) override;
  void PrepareAnims() override;
  void PlayAnim(const std::string& nextKey) override;
  // Without a key, a random idle other than the current one is played.
  void PlayIdleAnim(const std::string& forceAnimKey = {}) override;
  void PlayHurt() override;
  void PlayDodge() override;
  void PlayDown() override;
  void PlayBlock() override;

 private:
  void startUltimate(Weapon& weapon, TileNode& tgtNode);
  void setClip(const char* slot, const std::string& animID);
  // Its calls have to match those of real clips.
  engine::Clip standInFor(const std::string& slot, const std::string& animID) const;
  void setFlag(const std::string& key, bool isOn);
};
