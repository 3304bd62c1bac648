#include "battle/view/banners/EndGameEffect.h"

#include "battle/flow/BattleBase.h"

COMPONENT(EndGameEffect)

void EndGameEffect::ShowEffect(bool, OnEffectFinished callback) {
  BattleBase::instance->DelayCall(0, std::move(callback));
}
