/*
 * Counts a boss as alive unless it is null, killed or expired.
 */
#include "events/StrongEnemyCommon.h"

#include "wire/battle/raids.h"

bool StrongEnemyCommon::IsBossAlive(const Ptr<StrongEnemyBattleInfo>& ds) {
  return ds && ds->bossStatus != DEAD_KILLED && ds->bossStatus != DEAD_EXPIRED;
}
