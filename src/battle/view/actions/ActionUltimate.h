// An ultimate attack: one great effect, seen alone, that tells when it hits and when it is over.
#pragma once

#include "battle/view/actions/AttackAction.h"

class EffectUltimate;

class ActionUltimate : public AttackAction {
 public:
  using AttackAction::Fire;
  void Fire(int32_t idx, Ptr<DamageArea> da, OnTargetHit hitCB, OnActionCompleted completedCB) override;

 private:
  std::vector<Ref<Unit>> defenders() const;
  void OnEffectTargetHit();
  void OnEffectCompleted();
  Task fireUnseen();
  static void showBars(bool isShown);

  Ref<EffectUltimate> eu;
};
