#include "battle/view/banners/LeaderSkillEffect.h"

#include "battle/flow/BattleBase.h"

COMPONENT(LeaderSkillEffect)

void LeaderSkillEffect::ShowEffect(int32_t, int32_t, int32_t, int32_t, const std::string&, bool, bool,
                                   OnEffectFinished callback) {
  BattleBase::instance->DelayCall(0, std::move(callback));
}
