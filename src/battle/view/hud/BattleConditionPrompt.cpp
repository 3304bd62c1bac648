#include "battle/view/hud/BattleConditionPrompt.h"

#include "battle/flow/BattleBase.h"

void BattleConditionPrompt::Open(std::function<void()> returnAction) {
  BattleBase::instance->DelayCall(0, std::move(returnAction));
}
