// Records that the protocol still knows and the game no longer uses.
#pragma once

#include "wire/record.h"

struct AiDSData;
struct BattleActionDSData;
struct BattleBGDS;
struct BattleDetailDS;
struct EnemyDSData;
struct LandformDSData;
struct PilotDSData;
struct PilotGrowDS;
struct QuestDSData;
struct RewardLvDSData;
struct RobotPartsDSData;
struct SkillDSData;
struct StatusDSData;
struct WeaponDSData;

// A quest as a run of battles between two stories.
struct QuestProcDSData {
  int32_t ID{};               // id of the row
  Text startStoryID{};        // id of the story at the start, as text
  Text endStoryID{};          // id of the story at the end, as text
  int32_t battleID01{};       // id of the first battle
  int32_t battleID02{};       // id of the second battle
  int32_t battleID03{};       // id of the third battle
  int32_t warResultType1{};   // type of the first war result
  int32_t warResultValue1{};  // value of the first war result
  int32_t warResultType2{};   // type of the second war result
  int32_t warResultValue2{};  // value of the second war result
  int32_t warResultType3{};   // type of the third war result
  int32_t warResultValue3{};  // value of the third war result
  Text description{};         // description, as text
  int64_t update_time{};      // change stamp
};
RECORD(QuestProcDSData, ID, startStoryID, endStoryID, battleID01, battleID02, battleID03, warResultType1,
       warResultValue1, warResultType2, warResultValue2, warResultType3, warResultValue3, description,
       update_time)

// The container before DSStuff.
struct AllDSStuff {
  List<PilotDSData> pilotDSList{};
  List<LandformDSData> landformDSList{};  // terrain types
  List<RobotPartsDSData> robotPartsDSList{};
  List<SkillDSData> skillDSList{};
  List<StatusDSData> statusDSList{};  // status effects
  List<WeaponDSData> weaponDSList{};
  List<EnemyDSData> enemyDSList{};                // enemy units
  List<BattleActionDSData> battleActionDSList{};  // animation sets of battle actions
  List<AiDSData> aIDSList{};                      // AI profiles
  List<QuestDSData> questDSList{};
  List<BattleBGDS> battleBGDSList{};          // battle maps
  List<BattleDetailDS> battleDetailDSList{};  // battle set-ups
  List<RewardLvDSData> rewardLvDSList{};      // reward and level groups of enemies
  List<QuestProcDSData> questProDSList{};     // quest procedures
  List<PilotGrowDS> pilotGrowDSList{};        // pilot growth types
};
RECORD(AllDSStuff, pilotDSList, landformDSList, robotPartsDSList, skillDSList, statusDSList, weaponDSList,
       enemyDSList, battleActionDSList, aIDSList, questDSList, battleBGDSList, battleDetailDSList,
       rewardLvDSList, questProDSList, pilotGrowDSList)

// Two records with which the server tests its own code.
struct InhertTestDS {
  int32_t action{};  // test value
  int32_t para{};    // test value
};
RECORD(InhertTestDS, action, para)

struct InhertTestSDS {
  int32_t action2{};  // test value
  int32_t para3{};    // test value
};
RECORD_FROM(3, InhertTestSDS, action2, para3)
