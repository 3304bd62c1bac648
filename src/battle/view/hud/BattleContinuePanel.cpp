#include "battle/view/hud/BattleContinuePanel.h"

#include "battle/flow/BattleBase.h"

COMPONENT(BattleContinuePanel)

void BattleContinuePanel::Show() { BattleBase::instance->EndBattle(); }
