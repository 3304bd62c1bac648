/*
 * Fills a RequestEndQuest from the stored battle and hands it to GameMain.
 */
#include "winQuest.h"

#include "app/GameMain.h"
#include "battle/flow/BattleBase.h"
#include "battle/sync/result/ResultMain.h"
#include "data/store/DataManager.h"
#include "wire/battle/battle.h"
#include "wire/player/quests.h"

void winQuest(int32_t goals) {
  const auto battle = DataManager::instance()->battleData();
  // Needs a stored battle with at least one unit, because the first unit's pilot is sent as MVP.
  auto request = make<RequestEndQuest>({.quest_id = battle->quest_ID,
                                        .team_id = battle->team_id,
                                        .missionCompeteFlag = goals,
                                        .mvpPilotUID = battle->unitList[0]->pilotUID,
                                        .questType = battle->questType});
  // Units of every side count, destroyed or not; those without a dropItem add nothing.
  for (const auto& unit : battle->unitList)
    if (unit->dropItem) request->dropItemList.push_back(unit->dropItem);
  ResultMain::usedTurnNum = BattleBase::instance->turnNum;
  GameMain::instance()->EndQuest(request);
}
