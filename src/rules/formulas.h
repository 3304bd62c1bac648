// The game's formulas: levels and experience, stats and combat power, prices, and the texts and pictures that
// stand for a code. The server decides; these show the same numbers.
#pragma once

#include "core/Common.h"

namespace engine {
struct Color;
}
template <class, class>
struct Pair;
struct PilotDSData;
struct PilotGrowDS;
struct PilotInstance;
struct RobotInstance;
struct RobotPartsDSData;
struct RobotPartsInstance;
struct WeaponDSData;
struct WeaponInstance;

namespace Common {

// Experience and levels. Each division truncates where it stands.
int32_t GetPlayerNextExp(int32_t lv);  // from level lv to the next
int32_t GetPlayerLevelAccumulateExp(int32_t lv);
int32_t GetPilotNextExp(int32_t lv, int32_t rare);
int32_t GetPilotLevelAccumulateExp(int32_t lv, int32_t rare);
int32_t GetPilotLvLimit(int32_t rare, int32_t reinNum);
int32_t PilotExPCal(int32_t PILV, int32_t rare);
// What a pilot gives when fed to another; the bonus, in percent, is that of the player's guild or given.
int32_t PilotFeedingExP(int32_t PILV, int32_t rare);
int32_t PilotFeedingExP(int32_t PILV, int32_t rare, int32_t guildBonus);

// The level, and the experience in it, before and after a gain.
Pair<int32_t, float> GetPreLVExpByAddExp_Account(int32_t lv, int32_t exp, int32_t addedExp);
Pair<int32_t, float> GetPreLVExpByAddExp(int32_t lv, int32_t exp, int32_t rare, int32_t reinNum,
                                         int32_t addedExp);
Pair<int32_t, float> GetFinalLVExpByAddExp(int32_t lv, int32_t exp, int32_t rare, int32_t reinNum,
                                           int32_t addedExp);

// Stats at a level, and combat power. A missing row gives 0.
int32_t levelValue(int32_t val, int32_t upVal, int32_t lv, int32_t growup, int32_t reinNum);
int32_t levelValuePartsWeapon(int32_t val, int32_t upVal, int32_t lv);
int32_t GetPilotCP(const PilotInstance* PI);
int32_t GetPilotCP(const PilotDSData* PIData, const PilotGrowDS* growDS, int32_t lv);
int32_t GetPartsCP(const RobotPartsInstance* RP, const RobotPartsDSData* RPData);
int32_t GetPartsCP(int32_t LV, const RobotPartsDSData* RPData);
int32_t GetWeaponCP(const WeaponInstance* WI, const WeaponDSData* WeaponData);
int32_t GetWeaponCP(int32_t LV, const WeaponDSData* WeaponData);
int32_t GetRobotCP(const RobotInstance* RI);

// What selling and feeding would bring and cost; the server has the last word. An unknown id gives 0.
int32_t GetSellPilotPrice(int64_t pilotUID);
int32_t GetSellPilotPrice(const PilotInstance& pilot, const PilotDSData& row);
int32_t GetSellPilotItemCnt(int64_t pilotUID);
int32_t GetSellItemItemCnt(int64_t itemUID, bool isPart);
int32_t GetSellItemResourceC(int64_t itemUID, bool isPart);
int32_t GetSellItemResourceS(int64_t itemUID, bool isPart);
int32_t GetUpgradePilotPrice(int32_t targetRare, int32_t targetLv, int32_t materialLv);
int32_t GetTeamCostLimited();
int32_t GetAcctAPMax();

// What a screen shows for a code.
std::string GetBattleBonusConditionStr(int32_t bType, int32_t bValue);
std::string GetPilotQuestConditionStr(int32_t cType, int32_t cValue);
int32_t GetRobotCategory(int32_t weigth);
std::string GetRobotCategoryIcon(int32_t robotCategory);
std::string GetRobotLandformIcon(int32_t robotLandform);
std::string GetWeaponIcon(int32_t weaponGroup);
engine::Color GetWeaponDamageTypeColor(int32_t damageType);
std::string getRobotLoadSkill_TP(int32_t type);  // the global variable that names a weight class's skill
std::string getRobotLoadSkill(int32_t var);      // the same by total weight

}  // namespace Common
