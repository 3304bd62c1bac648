#include "battle/view/hud/ConfirmAttackPanel.h"

COMPONENT(ConfirmAttackPanel)

void ConfirmAttackPanel::Show(bool, bool, const FightSituations&) {}
void ConfirmAttackPanel::Hide() {}
