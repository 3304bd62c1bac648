// The container in which the server sends the design tables, and the request for it. The names of its fields
// are also those of its save files and hashes.
#pragma once

#include "wire/record.h"

struct AiDSData;
struct BattleActionDSData;
struct BattleDetailDS;
struct BuildingDS;
struct ChargeShopDS;
struct EnemyDSData;
struct EventBossDS;
struct EventChapterDS;
struct EventReward;
struct EventStatusDS;
struct ExpeditionChapterDS;
struct ExpeditionDS;
struct GPSDS;
struct GVariable;
struct HelpTipsDS;
struct ItemDSData;
struct LandformDSData;
struct LeafletDS;
struct LoginBonusDS;
struct MissionDS;
struct NewbieDS;
struct PartCreateDS;
struct PartUpLvDS;
struct PilotDSData;
struct PilotGrowDS;
struct PilotQuestDSData;
struct QuestChapterDSData;
struct QuestDSData;
struct RewardLvDSData;
struct RobotPartsDSData;
struct SkillDSData;
struct StatusDSData;
struct StoryDS;
struct WarExpedition;
struct WarExpeditionChapter;
struct WarLocalDS;
struct WarStrongholdDS;
struct WeaponDSData;

// The design tables. A message holds the rows that changed; those of a table named in forceUpdatedList
// replace it whole.
struct DSStuff {
  List<PilotDSData> PilotDSDataList{};
  List<LandformDSData> LandformDSDataList{};  // terrain types
  List<RobotPartsDSData> RobotPartsDSDataList{};
  List<SkillDSData> SkillDSDataList{};
  List<StatusDSData> StatusDSDataList{};  // status effects
  List<WeaponDSData> WeaponDSDataList{};
  List<EnemyDSData> EnemyDSDataList{};                // enemy units
  List<BattleActionDSData> BattleActionDSDataList{};  // animation sets of battle actions
  List<AiDSData> AIDSList{};                          // AI profiles
  List<QuestDSData> QuestDSList{};
  List<RewardLvDSData> RewardLvDSList{};  // reward and level groups of enemies
  List<QuestChapterDSData> questChapterDSList{};
  List<PilotQuestDSData> pilotQuestDSList{};
  int64_t updateTime{};  // stamp of the newest change, asked from next time
  int32_t assetBundleVersion{};
  List<ItemDSData> itemDSList{};
  List<PartUpLvDS> partUpLvDSList{};
  List<ChargeShopDS> chargeShopList{};        // shop entries
  List<PilotGrowDS> pilotGrowDSList{};        // pilot growth types
  List<PartCreateDS> partCreateList{};        // production recipes
  List<NewbieDS> newbieDSList{};              // newcomer steps
  List<LeafletDS> leatletDSList{};            // home banners and notices
  List<HelpTipsDS> helpTipsDSList{};          // loading tips
  List<LoginBonusDS> loginBonusDSList{};      // login bonuses
  List<BattleDetailDS> battleDetailDSList{};  // battle set-ups
  List<GPSDS> GPSDSList{};                    // location-gift areas
  List<BuildingDS> buildingDSList{};          // guild building levels
  List<WarExpedition> warExpeditionList{};
  List<WarExpeditionChapter> warExpeditionChapter{};
  List<WarLocalDS> warLocalRegionList{};
  List<WarStrongholdDS> warStrongholdList{};  // stronghold areas
  List<StoryDS> storyList{};                  // story scripts
  List<MissionDS> missionList{};              // missions and achievements
  List<EventReward> eventRewardList{};
  List<GVariable> globalVarList{};    // global variables
  List<EventBossDS> eventBossList{};  // event bosses
  List<EventChapterDS> eventChapterList{};
  List<EventStatusDS> eventStatusList{};  // event status bonuses
  List<ExpeditionDS> expeditionList{};    // normal expeditions
  List<ExpeditionChapterDS> expeditionChapterDSList{};
  std::vector<Text> forceUpdatedList{};  // names of fields
};
RECORD(DSStuff, PilotDSDataList, LandformDSDataList, RobotPartsDSDataList, SkillDSDataList, StatusDSDataList,
       WeaponDSDataList, EnemyDSDataList, BattleActionDSDataList, AIDSList, QuestDSList, RewardLvDSList,
       questChapterDSList, pilotQuestDSList, updateTime, assetBundleVersion, itemDSList, partUpLvDSList,
       chargeShopList, pilotGrowDSList, partCreateList, newbieDSList, leatletDSList, helpTipsDSList,
       loginBonusDSList, battleDetailDSList, GPSDSList, buildingDSList, warExpeditionList,
       warExpeditionChapter, warLocalRegionList, warStrongholdList, storyList, missionList, eventRewardList,
       globalVarList, eventBossList, eventChapterList, eventStatusList, expeditionList,
       expeditionChapterDSList, forceUpdatedList)

// Asks for what changed since then; 0 asks for everything.
struct UpdateDSDataRequest {
  int64_t lastUpdateTime{};  // the stored updateTime, 0 when the store holds no container
};
RECORD(UpdateDSDataRequest, lastUpdateTime)
