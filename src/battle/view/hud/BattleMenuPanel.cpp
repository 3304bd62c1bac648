#include "battle/view/hud/BattleMenuPanel.h"

COMPONENT(BattleMenuPanel)

void BattleMenuPanel::Setup(bool) {}
