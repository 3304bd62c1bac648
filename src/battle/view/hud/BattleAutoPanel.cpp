#include "battle/view/hud/BattleAutoPanel.h"

COMPONENT(BattleAutoPanel)

void BattleAutoPanel::Show() {}
void BattleAutoPanel::Hide() {}
