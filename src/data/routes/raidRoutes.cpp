/*
 * Routes the messages about strong enemies: pushed lists go into the store, and four kinds of
 * reply share one event, told apart by a ReplyType.
 */
#include "data/routes/route.h"
#include "data/routes/routes.h"
#include "wire/battle/raids.h"

using RaidReply = CBHandleResponseStrongEnemy::ReplyType;

void addRaidRoutes() {
  store("StrongEnemyDataList", &DataManager::UpdateStrongEnemyDataList);
  store("StrongEnemyBattleInfoList", &DataManager::UpdateStrongEnemyBattleInfoList);
  store("StrongEnemyBattleReportList", &DataManager::UpdateStrongEnemyBattleReportList);
  store("StrongEnemyMVPRankList", &DataManager::UpdateStrongEnemyMVPRankList);

  // All three carry the same record, so the type given here is what tells subscribers which
  // request was answered; each handler keeps its own copy.
  for (auto [key, type] : {std::pair{"CB_SearchForNewStrongEnemy", RaidReply::SearchNewStrongEnemy},
                           {"CB_HitStrongEnemy", RaidReply::HitStrongEnemy},
                           {"CB_ShareStrongEnemy", RaidReply::ShareStrongEnemy}})
    route(key, [type = type](const Ptr<ResponseStrongEnemy>& r) {
      NetworkManager::ResponseStrongEnemyHandle(type, r);
    });
  route("CB_IsStrongEnemyMostUpdated", [](const Ptr<ResponseStrongEnemy>& r) {
    // The flag is set first, so that a subscriber can already read it.
    DataManager::instance()->IsStrongEnemyUpdated = r->bUpdated;
    NetworkManager::ResponseStrongEnemyHandle(RaidReply::IsStrongEnemyMostUpdated, r);
  });
  reply("CB_ReadStrongEnemyFinalResult", &NetworkManager::ResponseStrongEnemyPrizeHandle);
  route("CB_StrongEnemyList", [](const Ptr<ResponseStrongEnemyList>& r) {
    // Stored first, for the same reason.
    DataManager::instance()->UpdateStrongEnemyWSList(r);
    NetworkManager::ResponseStrongEnemyListHandle(r);
  });
}
