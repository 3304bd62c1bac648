// What every part of the client shares: its edition, the chosen game server, render layers, keys and names.
// Namespace Common also holds the vocabulary of enumerations.h, the names of sprites.h, the operations of
// geometry.h and the game's formulas (rules/formulas.h).
#pragma once

#include "core/enumerations.h"
#include "core/sprites.h"
#include "engine/fields/Ptr.h"

#include <array>
#include <map>
#include <string>
#include <vector>

namespace engine {
struct Color;
}
struct BattleHelperRecord;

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

constexpr bool IsBitSet(int32_t b, int32_t pos) { return b >> (pos & 31) & 1; }  // the position modulo 32
std::string GetMd5Hash(std::string_view input);                                  // 32 hexadecimal digits

}  // namespace Common
