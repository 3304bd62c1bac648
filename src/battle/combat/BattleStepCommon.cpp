#include "battle/combat/BattleStepCommon.h"

#include "wire/battle/battle.h"
#include "wire/master/parts.h"

bool BattleStepCommon::isChangeAtked(const BattleStatusChange&) { return false; }
int32_t BattleStepCommon::findAtkIndex(const BattleStepData&, int32_t) { return -1; }
int32_t BattleStepCommon::findDefIndex(const BattleStepData&, int32_t) { return -1; }
int32_t BattleStepCommon::getWeaponIDInStep(const BattleStepData&, int32_t) { return 0; }
Ptr<WeaponDSData> BattleStepCommon::getWeaponDSInStep(const BattleStepData&, int32_t) { return nullptr; }
std::vector<BattleStatusChangeWithAtkDef> BattleStepCommon::getAllBattleStatusChangeWithAtkDefInStep(
    const BattleStepData&) {
  return {};
}
std::vector<Pair<int32_t, int32_t>> BattleStepCommon::getAllAtkDefPairInStep(const BattleStepData&) {
  return {};
}
std::vector<BattleRandomEvent> BattleStepCommon::getAllBattleRandomEvent(const BattleStepData&) { return {}; }
List<BattleStatusChange> BattleStepCommon::getChangesBySkillExecResult(const std::vector<SkillResult>&) {
  return {};
}
