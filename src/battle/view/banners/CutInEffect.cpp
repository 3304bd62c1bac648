#include "battle/view/banners/CutInEffect.h"

#include "battle/flow/BattleBase.h"

COMPONENT(CutInEffect)

void CutInEffect::ShowEffect(Common::Owner, int32_t, const std::string&, OnEffectFinished callback) {
  BattleBase::instance->DelayCall(0, std::move(callback));
}
