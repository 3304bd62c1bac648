#include "battle/view/banners/StartTurnEffect.h"

#include "battle/flow/BattleBase.h"

COMPONENT(StartTurnEffect)

void StartTurnEffect::ShowEffect(int32_t, OnEffectFinished callback) {
  BattleBase::instance->DelayCall(0, std::move(callback));
}
