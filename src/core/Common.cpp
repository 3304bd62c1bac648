/*
 * Defines the client's shared settings, condition tables and colours, and builds paths under the
 * data folder. The settings are plain globals, so readers get whatever was written last.
 */
#include "core/Common.h"

#include "engine/crypto/digest.h"
#include "engine/math/vector.h"
#include "engine/system/folders.h"

namespace Common {

std::string appPlatform = "android";
std::string version = "3.1.8.0";
int32_t buildVersion = 68;
std::string location = "JP";
std::string locationFunctionControl = "JP";
std::string SpPara;

std::string serverName;
int32_t serverID = 0;
std::string serverIP;
int32_t serverPort = 9000;

engine::Ptr<BattleHelperRecord> helper;

std::string GetSaveDataPath(const std::string& fileName) {
  std::string path = engine::dataFolder() + "/" + fileName;
  // Replaces backslashes in the folder as well as in the name, so "a\b" ends as "a/b".
  std::replace(path.begin(), path.end(), '\\', '/');
  return path;
}

std::string GetNovelStoryPath() { return engine::dataFolder() + "/AVG_Story/"; }

std::string GetMd5Hash(std::string_view input) { return engine::toHex(engine::md5(input)); }

// Being const, the maps offer no operator[]; look numbers up with find or at, since one that is
// not listed has no entry.
const std::map<int32_t, std::vector<UWinLoseCondition>> WinConditionToUWinLoseCondition{
    {0, {UWinLoseCondition::AllEnemyDestroyed}},
    {1, {UWinLoseCondition::AllEnemyBossDestroyed}},
    {2, {UWinLoseCondition::AllEnemyDestroyed, UWinLoseCondition::TurnOver}}};

// TurnOver stands in every list here and also under win condition 2, so for such a quest both
// sides contain it.
const std::map<int32_t, std::vector<UWinLoseCondition>> LoseConditionToUWinLoseCondition{
    {0, {UWinLoseCondition::AllUnitDestroyed, UWinLoseCondition::TurnOver}},
    {1, {UWinLoseCondition::SomeFriendDestroyed, UWinLoseCondition::TurnOver}},
    {2, {UWinLoseCondition::SomeEnemyAtGivenPosition, UWinLoseCondition::TurnOver}},
    {3, {UWinLoseCondition::SomePlayerDestroyed, UWinLoseCondition::TurnOver}},
    {4, {UWinLoseCondition::AllFriendDestroyed, UWinLoseCondition::TurnOver}}};

// The extern declarations in the header give these constants external linkage; without them they
// would be private to this file.
const engine::Color FRIEND_COLOR{0.54901963f, 1, 0.45882353f};
const engine::Color PLAYER_COLOR{0.6117647f, 0.90588236f, 1};
const engine::Color ENEMY_COLOR{1, 0.7058824f, 0.7058824f};

}  // namespace Common
