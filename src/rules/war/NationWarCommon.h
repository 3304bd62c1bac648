// The rules of the nation war outside the battlefield: its calendar, its nations and lands, who may choose
// and book, what rankings pay, and the war's expeditions. Everything is read from the store.
#pragma once

#include "core/async/LinkCallBack.h"
#include "core/prelude.h"
#include "data/store/WarRules.h"
#include "engine/text/DateTime.h"
#include "rules/TICU.h"

#include <array>
#include <string_view>
#include <utility>
#include <vector>

struct EventReward;
struct ExpeditionData;
struct WarExpedition;
struct WarLocalDS;
struct WarStage;

class NationWarCommon : public WarRules {
 public:
  // What a RequestWorldWarAction asks for.
  enum class Action_type : int32_t {
    None = -1,
    ChooseCountry,
    StartExpedition,
    ApplyForStrongholdBattle,
    StartStrongholdBattle,
    RetreiveUnit,
    StartMoving,
    RequestMapData,
    Talk,
    TeamPlacementCostQuery,
    RepairCostQuery,
    ExpeditionCostQuery,
    InstantRepair,
    TakeWarExpeditionPrize,
    LookUpLastStrongholdBattleResult,
    GetCurrentWorldWarResult
  };
  // What the server makes of it. Its other actions belong to the battlefield.
  enum class CountryChoiceResult : int32_t { Success, Peace_Stage, CountryAlreadyChosen, Not_Chairman };
  enum class ApplyForStrongholdResult : int32_t {
    Success,
    Invalid_Session,
    Invalid_Stage,
    SessionAlreadyChosen,
    Not_Chairman,
    Country_Not_Chosen
  };
  enum class StartWarExpeditionResult : int32_t {
    Success,
    Not_War_Stage,
    Not_Warrior,
    Invalid_TeamSlot,
    Invalid_Expedition,
    Expedition_Invalid_Country,
    Invalid_FightType,
    Max_Expedition_Count,
    Not_Enough_Resource,
    Team_In_Stronghold,
    Team_Invalid_Number
  };
  enum class RetreiveExpeditionResult : int32_t { Success, No_Such_Pending_Expedition };
  enum class TakeExpeditionPrizeResult : int32_t {
    Success,
    Not_Valid_Expedition,
    Invalid_ExpeditionID,
    Unknown_Error
  };

  // What holds a robot or a team, which cannot be changed then.
  enum class WarInUseStatus : int32_t { None, Expedition, StrongHold, NormalExpedition };
  enum WarCountry : int32_t { PKU = 1, USH = 2 };  // 0: neither
  enum class WorldWarStage : int32_t { None, ApplicationPeriod, WarPeriod };
  enum class WarType : int32_t { None, FontEnd, BackEnd };            // of a zone
  enum class AreaStatus : int32_t { None, Attack, Defense, Middle };  // of a zone, for the player's nation
  enum class WarriorStatus : int32_t { Not_A_Warrior, Fight_For_Guild, Independent_Fighter };
  enum class RankingType : int32_t { None, WorldWarWeeklyRank, WorldWarMonthlyRank, StrongEnemyRank };
  // The rankings and events that pay prizes, and what a prize asks for.
  enum EventRewardType : int32_t {
    PVP_Award = 1,
    WorldWar_PKU_Weekly_Individual,
    WorldWar_USH_Weekly_Individual,
    WorldWar_PKU_Weekly_Guild,
    WorldWar_USH_Weekly_Guild,
    WorldWar_PKU_Monthly_Individual,
    WorldWar_USH_Monthly_Individual,
    WorldWar_PKU_Monthly_Guild,
    WorldWar_USH_Monthly_Guild,
    Stronghold_Session_PKU_Win,
    Stronghold_Session_USH_Win,
    Stronghold_Session_PKU_Lose,
    Stronghold_Session_USH_Lose,
    Stronghold_Weekly_PKU_Win,
    Stronghold_Weekly_USH_Win,
    Stronghold_Weekly_PKU_Lose,
    Stronghold_Weekly_USH_lose,
    StrongEnemy_Award
  };
  enum EventRewardCondType : int32_t { Point = 1, Rank = 2, BossWeak = 3, BossStrong = 4 };

  // --- the calendar ---

  static WorldWarStage getNowWorldWarStatus() {
    return static_cast<WorldWarStage>(getNowWarStageListStatus(ExpeditionType));
  }
  static StrongHoldWarApplication getNowApplicationStatus() {
    return static_cast<StrongHoldWarApplication>(getNowWarStageListStatus(StrongHoldApplyType));
  }
  static int64_t getNowWarStageListExpiredTime(int32_t stageType);  // 0 when there is no such stage
  // Until then a stronghold session only prepares.
  static int64_t getNowStrongHoldFreezeExpiredTime() {
    return getNowWarStageListExpiredTime(StrongHoldFreezeType);
  }
  static engine::DateTime getExpiredTime(int32_t stageType);  // local; the earliest when there is none

  // The stage that ends next, apart from those with such an id and status; null when none is left. Screens
  // count down to it, and care neither for peace nor for when bookings open again.
  using Ignored = std::vector<std::pair<int32_t, int32_t>>;
  static Ptr<WarStage> getNowEvent(const Ignored& ignored = {{None, 0}, {StrongHoldApplyType, 0}});

  static size_t WarriorStatus2SessionIndex(int32_t warriorType);  // from 0
  // When the next session of such a warrior begins, in the device's local time.
  static engine::DateTime getTime2StrongHoldEvent(int32_t warriorType);
  // A local time as a zone of this name reads it. `ok` tells whether there is one.
  static engine::DateTime tryGet00Time(std::string_view timeZone, engine::DateTime time, bool& ok);

  // --- nations ---

  static int32_t getMyCountry();           // 0 for none
  static bool NationSelectable();          // by the player himself
  static bool isLeftToChairman();          // he has none until his guild's chairman chooses
  static bool isAbleToSelectStrongHold();  // he may book a session

  // --- zones ---

  static List<WarLocalDS> getNowBattlingArea();  // those fought over, the front one first
  static Ptr<WarLocalDS> getFontEndDS();         // the front one, or null
  static int32_t getFontEndLocalID();            // 0 when there is none
  static int32_t getBackEndLocalID();
  static int32_t getOppcupyCountry(int32_t zone);  // who holds it
  static AreaStatus getAreaADStatus(int32_t zone);
  static AreaStatus getAreaADStatus(const Ptr<WarLocalDS>& zone);
  static int64_t getFontEndStrongholdPoint(int64_t def);  // how many cells of the front are PKU's

  // What marks a zone on the map, by AreaStatus: the front one and others; and the flags of the nations.
  static constexpr std::array areaStatus2SpriteName_font{"", "NWar_icon_B", "NWar_icon_C", "NWar_icon_A"};
  static constexpr std::array areaStatus2SpriteName_back{"", "NWar_icon_E", "NWar_icon_D", "NWar_icon_F"};
  static constexpr std::array nationStatus2SpriteName{"", "Team_red_no", "Team_blue_no"};

  // --- rankings ---

  // The player's place, or that of his guild; -1 when there is none. Owners are a
  // PointCommon::PointOwnerType.
  static int32_t getNowRanking(RankingType ranking, int32_t owner, int32_t country);
  // Which prizes a ranking pays; 0 for none.
  static int32_t RankingTypeNPointOwnerType2EventRewardType(RankingType ranking, int32_t owner,
                                                            int32_t country);
  // The thresholds of an event's prizes, such as the last rank of each bracket: the first row of each.
  static List<EventReward> selectDistinctRankRewardList(int32_t eventID, int32_t condType);
  // The next lower threshold, or `def`: where the bracket before this prize's ends. And the next higher one.
  static int32_t getPreEvnetReward(const EventReward& prize, int32_t def);
  static int32_t getNextEvnetReward(const EventReward& prize, int32_t def);

  // --- expeditions of the war, which go to the back zone ---

  // The player's that run, or whose prize has not been taken; and the one of this row, or null.
  static List<ExpeditionData> getRuninngExpeditionDatas();
  static Ptr<ExpeditionData> getRuninngExpeditionData(const WarExpedition& row);
  static List<WarExpedition> getExpeditionDsByGroupID(int32_t group);  // its difficulties, as far as open
  static bool canDoThisExpedition(const Ptr<WarExpedition>& row);
  static Ptr<WarExpedition> getDS(const ExpeditionData& expedition);
  // Whether the results of all those, by their UIDs, have come, but for so many at most.
  static bool isAllExpeditionResultCached(const std::vector<int64_t>& expeditions, int32_t acceptLost);
  static std::string list2String(const std::vector<int64_t>& list);  // "[1,2]", for the log
  // As the nation sees it, which attacks the zone or defends it; empty for no nation.
  static std::string getExpeditionName(const Ptr<WarExpedition>& row, int32_t country = getMyCountry());
  static std::string getExpeditionDescription(const Ptr<WarExpedition>& row);
  static Vector3L getExpeditionReward(const Ptr<WarExpedition>& row);
  static engine::DateTime getExpeditionFinishTime(const Ptr<ExpeditionData>& expedition);  // local

  // Tells once how last week has ended. Fires when the player has read it, or knew it.
  static LCB checkLastWeekWarReport();
};
