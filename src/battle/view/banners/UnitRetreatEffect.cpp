#include "battle/view/banners/UnitRetreatEffect.h"

#include "battle/flow/BattleBase.h"

COMPONENT(UnitRetreatEffect)

void UnitRetreatEffect::ShowEffect(int32_t, const std::string&, const std::string&, const std::string&,
                                   OnEffectFinished callback) {
  BattleBase::instance->DelayCall(0, std::move(callback));
}
