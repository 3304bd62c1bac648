/*
 * Tells from a fight's row whether its boss lives; null gives false.
 */
#include "data/store/RaidRules.h"

#include "wire/battle/raids.h"

bool RaidRules::IsBossAlive(const Ptr<StrongEnemyBattleInfo>& ds) {
  return ds && ds->bossStatus != DEAD_KILLED && ds->bossStatus != DEAD_EXPIRED;
}
