#include "battle/view/banners/StartGameEffect.h"

#include "battle/flow/BattleBase.h"

COMPONENT(StartGameEffect)

void StartGameEffect::ShowEffect(OnEffectFinished callback) {
  BattleBase::instance->DelayCall(0, std::move(callback));
}
