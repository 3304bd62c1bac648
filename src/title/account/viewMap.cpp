// A battle that developers begin without the server, to look at a map.
#include "battle/flow/BattleBase.h"
#include "battle/flow/MapDefine.h"
#include "data/store/DataManager.h"
#include "engine/fields/json.h"
#include "net/NetworkManager.h"
#include "title/account/SerailCodePanel.h"
#include "ui/scenes/GameManager.h"
#include "wire/battle/battle.h"
#include "wire/master/battles.h"
#include "wire/player/account.h"
#include "wire/player/quests.h"

namespace {

// The number is both the unit's id and its team, so robots with different numbers are opponents.
// They share row 2 and differ only in number and column.
BattleUnitData robot(uint8_t number, uint8_t column) {
  // One weapon fills all three slots, and the same hit points are used for start and maximum, so a
  // robot begins undamaged.
  constexpr int32_t weapon = 3111065, hitPoints = 13600;
  return {.battleUnitID = number,
          .team_id = number,
          .pos_x = column,
          .pos_y = 2,
          .AI_type = 1,
          .pilot_ID = 2100021,
          .pilot_LV = 12,
          .robotPlace1_ID = 1110051,
          .robotPlace1_LV = 1,
          .robotPlace2_ID = 1110052,
          .robotPlace2_LV = 1,
          .robotPlace3_ID = 1110053,
          .robotPlace3_LV = 1,
          .robotPlace4_ID = 1110054,
          .robotPlace4_LV = 1,
          .weapon1ID_ID = weapon,
          .weapon1ID_LV = 1,
          .weapon2ID_ID = weapon,
          .weapon2ID_LV = 1,
          .weapon3ID_ID = weapon,
          .weapon3ID_LV = 1,
          .direction = 1,
          .robotStartHP = hitPoints,
          .pilotUID = 1130651,
          .skillUnlockFlag = 29,
          .growType = 3,
          .robotMaxHP = hitPoints,
          .pilotReinNum = 4};
}

}  // namespace

// Builds by hand the reply that would start a quest, stores it and switches to the battle scene.
void SerailCodePanel::ViewMap(const std::string& terrainName, int32_t width, int32_t height) {
  // A negative side counts as 0, and the sides are widened before they are multiplied: 20 by 15
  // gives 300 tiles, -1 by 15 gives none.
  const size_t tiles = static_cast<size_t>(std::max(0, width)) * static_cast<size_t>(std::max(0, height));
  // Every tile gets the same value, 1.
  const MapDefine map{terrainName, width, height, std::vector<int32_t>(tiles, 1)};
  const auto account = DataManager::instance()->accountData();
  // Two neighbours in the same row, at columns 3 and 4.
  BattleUnitData own = robot(1, 3), enemy = robot(2, 4);
  own.enemyType = 1;
  // Without an account the controller is 0.
  own.controllerAcctID = account ? account->UID : 0;
  enemy.enemyID = 40321;
  enemy.enemyType = 4;
  // The map travels inside the reply as JSON, in LandformDetail. The team_id of 1 is that of the
  // player's own robot.
  DataManager::instance()->UpdateQuestData(make<ResponseStartQuest>(
      {.quest_ID = 7001011,
       .start_story_ID = "0",
       .end_story_ID = "0",
       .battle_map_ID = 1,
       .unitList = {make(own), make(enemy)},
       .battleBg =
           make<BattleBGDS>({.ID = 99999, .Name = terrainName, .LandformDetail = engine::toJson(map)}),
       .MaxRound = 99,
       .BGM = "B02",
       .team_id = 1,
       .CanContinue = 1}));
  // Called directly, with no request before it; the quest data is already in the store by now.
  NetworkManager::StartQuestHandle(0);
  // These flags are static and outlast a battle, so they are cleared before the scene changes.
  BattleBase::isLoadGame = BattleBase::isLoadGameButNotStart = false;
  GameManager::ChangeScene(GameManager::Scenes::Battle);
}
