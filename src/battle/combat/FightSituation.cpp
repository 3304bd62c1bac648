#include "battle/combat/FightSituation.h"

#include "wire/battle/battle.h"

void FightSituation::Process() {}
void FightSituation::RecordDamage() {}
void FightSituation::BackupPredit() {}
int32_t FightSituation::getRealHPChange(bool) const { return 0; }
List<BattleStatusChange> FightSituation::generateStatusChange() const { return {}; }
