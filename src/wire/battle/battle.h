// A whole battle as the server computes it: its units, and turn by turn what each of them did. A unit is
// named by its battleUnitID; 0 is none.
#pragma once

#include "wire/record.h"

struct BattleBGDS;

// What one step, skill or turn did to one unit.
struct BattleStatusChange {
  std::vector<int32_t> active_Skill_ID{};   // skills of this unit that took effect in the fight
  std::vector<int32_t> status_ID{};         // statuses added to this unit
  std::vector<int32_t> status_ID_remove{};  // statuses removed from this unit
  uint8_t battleUnitID{};                   // the unit that the change applies to
  std::vector<int32_t> hpChanges{};         // for each hit; damage is negative
  std::vector<uint8_t> hitFlags{};          // bits for each hit: landed, critical, blocked, status triggered
  int32_t finalHpChanges{};                 // the sum that counts
  int32_t preHitRate{};                     // as predicted before the fight's skills
  int32_t preDamage{};                      // as predicted before the fight's skills
  int32_t finalHitRate{};                   // hit rate of the attack on this unit after the fight's skills
  int32_t finalDamge{};                     // damage of the attack on this unit, of either sign
};
RECORD(BattleStatusChange, active_Skill_ID, status_ID, status_ID_remove, battleUnitID, hpChanges, hitFlags,
       finalHpChanges, preHitRate, preDamage, finalHitRate, finalDamge)

// What one unit did. The lists about attackers run parallel, and so do those about defenders.
struct BattleStepData {
  uint8_t battleUnitID{};             // the acting unit
  uint8_t moveto_pos_x{};             // grid x of the tile on which the unit stands after its move, if any
  uint8_t moveto_pos_y{};             // grid y of that tile
  uint8_t targetUnitID{};             // 0 if it does not fight
  std::vector<uint8_t> attackers{};   // attacking units; element 0 is the attacker
  std::vector<uint8_t> defeners{};    // all units hit by the attack, the main target first
  List<BattleStatusChange> status{};  // what the fight did to each unit, the attacker among them
  std::vector<int32_t> attackersWeapon_ID{};  // the weapon of each attacker, by place
  std::vector<int32_t>
      defenersWeapon_ID{};  // weapon id with which each defender answers, parallel to defeners
  std::vector<int32_t> attackersWeapon_Index{};             // weapon slot (0-based) used by each attacker
  std::vector<int32_t> defenersWeapon_Index{};              // weapon slot with which each defender answers
  Ptr<BattleStatusChange> attackerActionEndStatusChange{};  // change of the acting unit when its action ends
  List<BattleStatusChange> stepEndStatusChange{};           // changes of any units at the end of the step
};
RECORD(BattleStepData, battleUnitID, moveto_pos_x, moveto_pos_y, targetUnitID, attackers, defeners, status,
       attackersWeapon_ID, defenersWeapon_ID, attackersWeapon_Index, defenersWeapon_Index,
       attackerActionEndStatusChange, stepEndStatusChange)

// A turn: who acts when, and what happens.
struct BattleTurnInfo {
  uint8_t turn{};                            // not read
  std::vector<int16_t> battleUnitOrderID{};  // in the order of acting; a unit may stand twice
  List<BattleStatusChange> activeStatus{};   // before the turn starts
  List<BattleStepData> battleStpes{};
  List<BattleStatusChange> preTurnActiveStatus{};  // as it starts; for synchronous battles only
};
RECORD(BattleTurnInfo, turn, battleUnitOrderID, activeStatus, battleStpes, preTurnActiveStatus)

// A dropped or gained thing.
struct DropItem {
  int32_t dropItemID{};    // item id within its kind
  int16_t dropItemType{};  // kind of item, a GiftRelatedStaticFunc::GiftType
  int32_t dropCount{};     // how many
  bool newFound{};         // the player gets this item for the first time
};
RECORD(DropItem, dropItemID, dropItemType, dropCount, newFound)

// So that lists can hold lists.
struct ListOfInteger {
  std::vector<int32_t> Items{};  // the integers
};
RECORD(ListOfInteger, Items)

// A unit as it enters the battle.
struct BattleUnitData {
  uint8_t battleUnitID{};  // the unit's id in this battle
  Text nickName{};         // the owning player's nickname (units of type Team1 and Team2)
  uint8_t team_id{};       // team slot
  uint8_t pos_x{};         // grid x of the start tile
  uint8_t pos_y{};         // grid y of that tile
  uint8_t appear_turn{};   // enters in this turn; later than the first, it waits as a reinforcement
  uint8_t AI_type{};       // id of the unit's AI behaviour
  int32_t pilot_ID{};      // pilot id (master data)
  int16_t pilot_LV{};      // pilot level
  int32_t robotPlace1_ID{};
  int16_t robotPlace1_LV{};
  uint8_t robotPlace1_Style{};
  int32_t robotPlace2_ID{};
  int16_t robotPlace2_LV{};
  uint8_t robotPlace2_Style{};
  int32_t robotPlace3_ID{};
  int16_t robotPlace3_LV{};
  uint8_t robotPlace3_Style{};
  int32_t robotPlace4_ID{};
  int16_t robotPlace4_LV{};
  uint8_t robotPlace4_Style{};
  int32_t weapon1ID_ID{};  // id of weapon 1; 0 = none
  int16_t weapon1ID_LV{};  // level of weapon 1
  int32_t weapon2ID_ID{};
  int16_t weapon2ID_LV{};  // level of weapon 2
  int32_t weapon3ID_ID{};
  int16_t weapon3ID_LV{};                  // level of weapon 3
  Ptr<DropItem> dropItem{};                // what the unit drops when destroyed
  uint8_t direction{};                     // facing when placed or when arriving
  int32_t enemyID{};                       // enemy row id (master data) for units built from an enemy row
  int32_t enemyType{};                     // Common::UnitType: 1 team 1, 2 team 2, 3 friend, 4 enemy, 5 boss
  int32_t robotStartHP{};                  // HP with which the unit starts
  int64_t pilotUID{};                      // pilot instance id (Team1 and Team2 units)
  int64_t robotID{};                       // robot instance id
  int32_t skillUnlockFlag{};               // pilot skill unlock bits
  int32_t growType{};                      // pilot growth type
  int32_t robotMaxHP{};                    // maximum HP
  int64_t controllerAcctID{};              // account that controls the unit; kept on the unit
  int32_t pilotReinNum{};                  // pilot reinforcement count (Team1 and Team2 units)
  uint8_t isHelper{};                      // 1: a helper of side 1
  std::vector<int32_t> specialStatusID{};  // statuses given to the unit when it is placed or arrives
  std::vector<int32_t> pilotSpecialSkills{};   // additional pilot skills
  List<ListOfInteger> partsSpecialSkills{};    // one list for each additional part
  List<ListOfInteger> weaponsSpecialSkills{};  // additional weapon skills: one list for each weapon slot
};
RECORD(BattleUnitData, battleUnitID, nickName, team_id, pos_x, pos_y, appear_turn, AI_type, pilot_ID,
       pilot_LV, robotPlace1_ID, robotPlace1_LV, robotPlace1_Style, robotPlace2_ID, robotPlace2_LV,
       robotPlace2_Style, robotPlace3_ID, robotPlace3_LV, robotPlace3_Style, robotPlace4_ID, robotPlace4_LV,
       robotPlace4_Style, weapon1ID_ID, weapon1ID_LV, weapon2ID_ID, weapon2ID_LV, weapon3ID_ID, weapon3ID_LV,
       dropItem, direction, enemyID, enemyType, robotStartHP, pilotUID, robotID, skillUnlockFlag, growType,
       robotMaxHP, controllerAcctID, pilotReinNum, isHelper, specialStatusID, pilotSpecialSkills,
       partsSpecialSkills, weaponsSpecialSkills)

// A battle, whole or as far as it has come.
struct BattleResult {
  int64_t BattleServerResultUID{};         // id of the stored battle
  Text ResultName{};                       // not read
  List<BattleTurnInfo> battleTurnInfos{};  // element k is turn k + 1
  uint8_t battleResult{};                  // 1 or 2 for the side that won, 0 while open
  Ptr<BattleStepData>
      startBattleTeam1LeaderSkill{};  // statuses that side 1's leader skill gives at the start
  Ptr<BattleStepData> startBattleTeam2LeaderSkill{};  // the same for side 2
  List<BattleStepData> startBattlePassiveSkill{};     // statuses that passive skills give at the start
  List<BattleUnitData> unitList{};                    // every unit of the battle, reinforcements included
  int32_t battle_map_ID{};                            // id of the battle's map in the master data
  int32_t mapDirection{};                             // direction in which the map is laid out
  Ptr<BattleBGDS> battleBg{};                         // the battle background row of the master data
  int32_t MaxRound{};                                 // turn limit; the readers of this record do not use it
  Text BGM{};                                         // name of the background music to prepare
  int64_t team1AcctID{};                              // account of side 1 (unit type Team1)
  int64_t team2AcctID{};                              // account of side 2 (unit type Team2)
  std::vector<uint8_t> NextAllowUnitID{};
  int32_t winCondition{};   // not read
  int32_t loseCondition{};  // not read
};
RECORD(BattleResult, BattleServerResultUID, ResultName, battleTurnInfos, battleResult,
       startBattleTeam1LeaderSkill, startBattleTeam2LeaderSkill, startBattlePassiveSkill, unitList,
       battle_map_ID, mapDirection, battleBg, MaxRound, BGM, team1AcctID, team2AcctID, NextAllowUnitID,
       winCondition, loseCondition)
