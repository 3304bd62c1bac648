// A battle that the server computes step by step while the player decides under a deadline.
#pragma once

#include "wire/record.h"

struct BattleResult;
struct BattleTurnInfo;

// Nothing sends it.
struct RequestStartSyncBattle {
  int32_t battle_id{};  // battle to start
  int32_t team_id{};    // team to fight with
};
RECORD(RequestStartSyncBattle, battle_id, team_id)

// The battle as it stands now.
struct ResponseStartSyncBattle {
  Ptr<BattleResult> result{};       // set-up of the battle and every turn played so far
  int64_t nextCommanExpiredTime{};  // not read
  int64_t battleEndExpiredTime{};   // deadline of the whole battle; 0 = none
  int64_t totalBattleTime{};        // kept with the battle
};
RECORD(ResponseStartSyncBattle, result, nextCommanExpiredTime, battleEndExpiredTime, totalBattleTime)

// The player is ready to decide.
struct RequestReadyCommand {
  int64_t acctUID{};  // the player's account id
};
RECORD(RequestReadyCommand, acctUID)

// The player may decide now.
struct ResponseReadyCommand {
  int64_t nextCommandExpireTime{};  // deadline of the decision
};
RECORD(ResponseReadyCommand, nextCommandExpireTime)

// What the player decided for one unit, or that they give up.
struct RequestSyncBattleSendCommand {
  int32_t battleUnitID{};           // the acting unit (its battle unit id)
  std::vector<int32_t> movePath{};  // tiles in walking order, each as gridX + gridY * tiles in a row
  int32_t weaponIndex{};            // weapon slot of the unit (0-based) that it uses
  int32_t targetUnitID{};           // battle unit id of the unit attacked; -1 = no attack
  int32_t giveup{};  // 0 a command, 1 gives the battle up, -1 lets the server decide for the unit
};
RECORD(RequestSyncBattleSendCommand, battleUnitID, movePath, weaponIndex, targetUnitID, giveup)

// What followed from it.
struct ResponseSyncBattleSendCommand {
  List<BattleTurnInfo> nextTurnInfo{};     // the turn in progress and those after it; none at the end
  uint8_t battleResult{};                  // 0 while the battle goes on, 1 won, others lost
  int64_t nextCommanExpiredTime{};         // not read
  int64_t battleEndExpiredTime{};          // not read
  std::vector<uint8_t> NextAllowUnitID{};  // not read
  int32_t currentStep{};                   // how many of the first turn's units have acted
};
RECORD(ResponseSyncBattleSendCommand, nextTurnInfo, battleResult, nextCommanExpiredTime, battleEndExpiredTime,
       NextAllowUnitID, currentStep)

// Asks for the whole battle again.
struct RequestSyncBattleData {
  int32_t action{};
  int32_t para{};
};
RECORD(RequestSyncBattleData, action, para)

// A status on a unit.
struct CurStatus {
  int32_t activePlace{};  // where the status is attached
  int32_t ID{};           // status id
  int32_t stackCount{};
  int32_t timeValue{};  // time left, in the status's own unit of time
};
RECORD(CurStatus, activePlace, ID, stackCount, timeValue)

// A unit as it stands now.
struct CurBattleUnitInfo {
  int32_t currentUsedWeaponID{};         // weapon in use
  std::vector<int32_t> weaponsCD{};      // count-down of each weapon
  std::vector<int32_t> weaponsBullet{};  // ammunition left in each weapon
  int32_t curHp{};                       // current HP
  List<CurStatus> statusMap{};           // the unit's statuses
  uint8_t battleUnitID{};
  uint8_t pos_x{};  // grid x of its tile
  uint8_t pos_y{};  // grid y of its tile
};
RECORD(CurBattleUnitInfo, currentUsedWeaponID, weaponsCD, weaponsBullet, curHp, statusMap, battleUnitID,
       pos_x, pos_y)

// Every unit as it stands now. Kept and never read.
struct FinalBattleStateInfo {
  List<CurBattleUnitInfo> InTurnUnitInfo{};  // one entry per unit
};
RECORD(FinalBattleStateInfo, InTurnUnitInfo)
