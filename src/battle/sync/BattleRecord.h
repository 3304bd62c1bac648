// The battle journal: all that is needed to take up a quest battle where it stood. It is kept as JSON, so the
// order and the names of the fields are those of the file.
#pragma once

#include "battle/combat/StatusCauser.h"
#include "battle/flow/ActionOrder.h"
#include "battle/units/DestroyRecord.h"
#include "core/prelude.h"

#include <limits>

struct ClientBattleRecordList;
struct DropItem;
struct RequestEndQuest;
struct ResponseStartQuest;

struct BattleWeaponRecord {
  int32_t weaponID{};
  int32_t cdTime{};
  int32_t ammo{};
};
RECORD(BattleWeaponRecord, weaponID, cdTime, ammo)

struct BattleStatusRecord {
  int32_t statusID{};
  int32_t category{};            // a Common::StatusCategory
  int32_t unitID = -1;           // the unit that holds it, when that is its owner
  int32_t weaponID = -1;         // else the weapon that owns it
  List<StatusCauser> causers{};  // one for each stack
  int32_t remainTime{};
  int32_t stackCount{};
};
RECORD(BattleStatusRecord, statusID, category, unitID, weaponID, causers, remainTime, stackCount)

struct BattleUnitRecord {
  int32_t UID{};
  bool isLeader{};
  bool isSupport{};
  bool isActed{};
  bool isDead{};
  int32_t curHP{};
  int32_t gridX{};
  int32_t gridY{};
  float dirX{};  // degrees
  float dirY{};
  float dirZ{};
  int32_t curWeapon{};
  List<BattleWeaponRecord> weapons{};  // by position
  List<BattleStatusRecord> status{};
  std::vector<int32_t> speeds{};  // of the actions that it has left; older versions do not say
};
RECORD(BattleUnitRecord, UID, isLeader, isSupport, isActed, isDead, curHP, gridX, gridY, dirX, dirY, dirZ,
       curWeapon, weapons, status, speeds)

// A unit that has yet to join.
struct BattleReinforcementRecord {
  int32_t UID{};
  int32_t turn{};
  int32_t gridX{};
  int32_t gridY{};
  int32_t direction{};  // quarter turns
};
RECORD(BattleReinforcementRecord, UID, turn, gridX, gridY, direction)

// Whom another player has lent a robot for the battle.
struct BattleHelperRecord {
  int64_t helperID{};
  Text helperName{};
  int64_t pilotID{};
  int32_t pilotLV{};
  int32_t pilotGrown{};
  int32_t pilotRein{};
  int64_t robotCP{};
  int32_t robotType{};      // a Common::RobotCategory
  int32_t robotLandform{};  // a Common::Landform
};
RECORD(BattleHelperRecord, helperID, helperName, pilotID, pilotLV, pilotGrown, pilotRein, robotCP, robotType,
       robotLandform)

struct BattleRecord {
  int64_t accountUID{};
  Ptr<ResponseStartQuest> questData{};
  Ptr<RequestEndQuest> endQuestData{};  // set once the battle is over, until the server has confirmed it
  Ptr<BattleHelperRecord> helper{};
  int32_t randomSeed{};
  int32_t roundNum = 1;
  int32_t destroyEnemyCount{};
  int32_t initPlayerUnitTotalHP{};
  int32_t highestDamage{};
  List<ActionOrder> orders{};  // who has yet to act in this turn
  List<BattleUnitRecord> units{};
  List<BattleUnitRecord> retreatUnits{};
  List<BattleReinforcementRecord> reinforcements{};
  List<DestroyRecord> mvpRecord{};
  List<DropItem> dropItemList{};
  Ptr<ClientBattleRecordList> clientRecord{};
  bool isGivenUp{};  // by the player; the server may not have heard it yet
  // When he had last paid to go on after a defeat, up to the last time that his team rose. Journals of older
  // versions do not say.
  int64_t lastContinue = std::numeric_limits<int64_t>::max();

  List<BattleUnitRecord> GetUnits() const;  // also those that retreated or have yet to join
};
RECORD(BattleRecord, accountUID, questData, endQuestData, helper, randomSeed, roundNum, destroyEnemyCount,
       initPlayerUnitTotalHP, highestDamage, orders, units, retreatUnits, reinforcements, mvpRecord,
       dropItemList, clientRecord, isGivenUp, lastContinue)
