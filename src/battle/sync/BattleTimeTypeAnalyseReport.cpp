#include "battle/sync/BattleTimeTypeAnalyseReport.h"

BattleTimeTypeAnalyseReport BattleTimeTypeAnalyseReport::GetByBattleStepData(const BattleStepData*, int32_t) {
  return {};
}
