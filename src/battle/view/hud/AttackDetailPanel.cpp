#include "battle/view/hud/AttackDetailPanel.h"

COMPONENT(AttackDetailPanel)

void AttackDetailPanel::Setup(bool, bool, const FightSituation&) {}
void AttackDetailPanel::Show(bool) {}
void AttackDetailPanel::Hide() {}
void AttackDetailPanel::Reset() {}
