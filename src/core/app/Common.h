// What every part of the client shares: its edition, the chosen game server, render layers, keys, names, and
// the game's formulas. Namespace Common also holds the vocabulary of enumerations.h, the names of sprites.h
// and the operations of geometry.h.
#pragma once

#include "core/app/enumerations.h"
#include "core/app/sprites.h"
#include "engine/fields/Ptr.h"

#include <array>
#include <map>
#include <string>
#include <vector>

namespace engine {
struct Color;
}
template <class, class>
struct Pair;
struct BattleHelperRecord;
struct PilotDSData;
struct PilotGrowDS;
struct PilotInstance;
struct RobotInstance;
struct RobotPartsDSData;
struct RobotPartsInstance;
struct WeaponDSData;
struct WeaponInstance;

namespace Common {

// The edition. Screens compare location codes in lower case.
extern std::string appPlatform;
extern std::string version;
extern int32_t buildVersion;                 // what the gateway and the login requests are told
extern std::string location;                 // of the edition's texts and pictures
extern std::string locationFunctionControl;  // switches features; sent to the gateway
extern std::string SpPara;                   // a special parameter for the gateway

// The game server that the player has chosen.
extern std::string serverName;
extern int32_t serverID;  // also part of the names of files that are kept for each server
extern std::string serverIP;
extern int32_t serverPort;

extern engine::Ptr<BattleHelperRecord> helper;  // who helps in the battle about to start; null for nobody

// Files under the client's data folder.
std::string GetSaveDataPath(const std::string& fileName);
std::string GetNovelStoryPath();  // the folder of downloaded story scripts

// Render layers, and the bits that stand for them in a mask.
inline constexpr int32_t LAYER_DEFAULT = 0;
inline constexpr int32_t LAYER_UI = 5, LAYER_MASK_UI = 1 << LAYER_UI;
inline constexpr int32_t LAYER_TERRAIN = 8, LAYER_MASK_TERRAIN = 1 << LAYER_TERRAIN;
inline constexpr int32_t LAYER_TILE_NODE = 13, LAYER_MASK_TILE_NODE = 1 << LAYER_TILE_NODE;
inline constexpr int32_t LAYER_FIGHT = 17, LAYER_MASK_FIGHT = 1 << LAYER_FIGHT;
inline constexpr int32_t LAYER_UNIT = 21, LAYER_MASK_UNIT = 1 << LAYER_UNIT;
inline constexpr int32_t LAYER_3D_UI = 24, LAYER_MASK_3D_UI = 1 << LAYER_3D_UI;
inline constexpr int32_t LAYER_EFFECT = 25, LAYER_MASK_EFFECT = 1 << LAYER_EFFECT;
inline constexpr int32_t LAYER_BATTLEFIELD = 31, LAYER_MASK_BATTLEFIELD = 1 << LAYER_BATTLEFIELD;
inline constexpr int32_t LAYER_TUTORIAL_UI = 18, LAYER_MASK_TUTORIAL_UI = 1 << LAYER_TUTORIAL_UI;
inline constexpr int32_t LAYER_TOP_UI = 20, LAYER_MASK_TOP_UI = 1 << LAYER_TOP_UI;
inline constexpr int32_t LAYER_ULTIMATE = 26, LAYER_MASK_ULTIMATE = 1 << LAYER_ULTIMATE;

// Robots and battle.
inline constexpr int32_t MAX_PLAYER_LV = 200;
inline constexpr int32_t friendTeamIndex = 4;
inline constexpr int32_t ROBOT_CAT_Light = 13;   // highest weight of a light robot
inline constexpr int32_t ROBOT_CAT_MIDDLE = 22;  // of a medium one; above it a robot is heavy
inline constexpr int32_t MAX_EQUIRE_WEAPON_NUM = 3;
inline constexpr int32_t UNIT_NEAR_RANGE = 2;                // tiles
inline constexpr int32_t SkillTime2TimeTypeBattleHeal = 99;  // the condition's TimeTypeBattleHeal decides

// The conditions to check for a quest's win or lose condition.
extern const std::map<int32_t, std::vector<UWinLoseCondition>> WinConditionToUWinLoseCondition;
extern const std::map<int32_t, std::vector<UWinLoseCondition>> LoseConditionToUWinLoseCondition;

// The battle's counters for each side.
namespace BattlePfeCountKey {
inline constexpr const char* enemyCount = "enemyCount";
inline constexpr const char* playerCount = "playerCount";
inline constexpr const char* playerDestoryed = "playerDestoryed";
inline constexpr const char* friendDestoryed = "friendDestoryed";
inline constexpr const char* friendCount = "friendCount";
inline constexpr const char* EnemyfriendCount = "EnemyfriendCount";
inline constexpr const char* enemyBossCount = "enemyBossCount";
}  // namespace BattlePfeCountKey

// What the developers' cheat buttons ask the server for.
inline constexpr int32_t CHEAT_AUTO_ADD_ROBOT_PART = 1;
inline constexpr int32_t CHEAT_AUTO_ADD_PILOT = 2;
inline constexpr int32_t CHEAT_AUTO_ASSIGN_ROBOT = 3;
inline constexpr int32_t CHEAT_AUTO_ASSIGN_TEAM = 4;
inline constexpr int32_t CHEAT_AUTO_ADD_WEAPON = 5;
inline constexpr int32_t CHEAT_AUTO_BATTLE = 6;

// What the loaders of master data, bundles, pictures, sounds, models and maps answer.
inline constexpr int32_t ERROR_NONE = 0;
inline constexpr int32_t ERROR_DSDATA_LIST_NOT_FOUND = 1;
inline constexpr int32_t ERROR_DSDATA_NOT_FOUND = 2;
inline constexpr int32_t ERROR_ASSET_LINK_XML_NOT_LOADED = 3;
inline constexpr int32_t ERROR_ASSET_CATEGORY_NOT_FOUND = 4;
inline constexpr int32_t ERROR_ASSET_LINK_NOT_FOUND = 5;
inline constexpr int32_t ERROR_NETWORK_ERROR = 6;
inline constexpr int32_t ERROR_ASSET_FORMAT_INVALID = 7;
inline constexpr int32_t ERROR_ASSET_IS_EMPTY = 8;
inline constexpr int32_t ERROR_ASSET_TYPE_INVALID = 9;
inline constexpr int32_t ERROR_ASSET_NOT_FOUND = 10;

// Keys of the server's global variables.
inline constexpr const char* GvariablesType_None = "None";
inline constexpr const char* GvariablesType_GreatSuccessStartTime = "GreatSuccessStartTime";
inline constexpr const char* GvariablesType_GreatSuccessEndTime = "GreatSuccessEndTime";
inline constexpr const char* GvariablesType_GreatSuccessRateUp = "GreatSuccessRateUp";
inline constexpr const char* GvariablesType_RobotHeavySkillID = "RobotHeavySkillID";
inline constexpr const char* GvariablesType_RobotMediumSkillID = "RobotMediumSkillID";
inline constexpr const char* GvariablesType_RobotLightSkillID = "RobotLightSkillID";

// Colours, pictures and name endings.
extern const engine::Color FRIEND_COLOR, PLAYER_COLOR, ENEMY_COLOR;
inline constexpr const char* CONST_modelQuality_LP = "_lp";
inline constexpr const char* CONST_modelQuality_HP = "_hp";
inline constexpr const char* SKILL_ICON_SELF = "SkillIcon_buff";
inline constexpr const char* SKILL_ICON_ENEMY = "skill_idebuff";
inline constexpr const char* STATUS_BUFF_ICON_BG = "SkillIcon_buff";
inline constexpr const char* STATUS_DEBUFF_ICON_BG = "skill_idebuff";
inline constexpr const char* FPTextureIcon = "UI004";
inline constexpr const char* MoneyTextureIcon = "UI003";
inline constexpr const char* TMoneyTextureIcon = "UI005";
inline constexpr const char* ResourceCTextureIcon = "UI001";
inline constexpr const char* ResourceSTextureIcon = "UI002";

// What raising a blueprint's result to a rarity costs for each piece, in premium currency.
inline constexpr std::array<int32_t, 6> RareUpgradeMoney{0, 1, 5, 10, 15, 25};

// Experience and levels. Each division truncates where it stands.
int32_t GetPlayerNextExp(int32_t lv);  // from level lv to the next
int32_t GetPlayerLevelAccumulateExp(int32_t lv);
int32_t GetPilotNextExp(int32_t lv, int32_t rare);
int32_t GetPilotLevelAccumulateExp(int32_t lv, int32_t rare);
int32_t GetPilotLvLimit(int32_t rare, int32_t reinNum);
int32_t PilotExPCal(int32_t PILV, int32_t rare);
int32_t PilotFeedingExP(int32_t PILV, int32_t rare);  // what a pilot gives when fed to another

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

constexpr bool IsBitSet(uint8_t b, int32_t pos) { return b >> pos & 1; }
std::string GetMd5Hash(std::string_view input);  // 32 hexadecimal digits

}  // namespace Common
