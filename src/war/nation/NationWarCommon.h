// The rules of the nation war and its expeditions. Everything is read from the store.
#pragma once

#include "data/store/WarRules.h"
#include "engine/text/DateTime.h"

struct EventReward;
struct ExpeditionData;
struct WarLocalDS;

class NationWarCommon : public WarRules {
 public:
  // What holds a robot or a team, which cannot be changed then.
  enum class WarInUseStatus : int32_t { None, Expedition, StrongHold, NormalExpedition };
  enum WarCountry : int32_t { PKU = 1, USH = 2 };  // 0: neither
  enum class WorldWarStage : int32_t { None, ApplicationPeriod, WarPeriod };
  enum class WarType : int32_t { None, FontEnd, BackEnd };
  // The rankings and events that pay prizes, and what a prize asks for.
  enum EventRewardType : int32_t { PVP_Award = 1, StrongEnemy_Award = 18 };
  enum EventRewardCondType : int32_t { Point = 1, Rank = 2, BossWeak = 3, BossStrong = 4 };

  // The player's war expeditions that run, or whose prize has not been taken.
  static List<ExpeditionData> getRuninngExpeditionDatas();

  static WorldWarStage getNowWorldWarStatus() {
    return static_cast<WorldWarStage>(getNowWarStageListStatus(ExpeditionType));
  }
  static int64_t getNowWarStageListExpiredTime(int32_t stageType);  // 0 when there is no such stage
  // Until then a stronghold session only prepares.
  static int64_t getNowStrongHoldFreezeExpiredTime() {
    return getNowWarStageListExpiredTime(StrongHoldFreezeType);
  }
  static int32_t getMyCountry();           // 0 for none
  static bool NationSelectable();          // by the player himself
  static bool isAbleToSelectStrongHold();  // he may book a session
  static Ptr<WarLocalDS> getFontEndDS();   // the front region now fought over, or null

  // When the next session of such a warrior begins, in the device's local time.
  static engine::DateTime getTime2StrongHoldEvent(int32_t warriorType);

  // The thresholds of an event's prizes, such as the last rank of each bracket: the first row of each.
  static List<EventReward> selectDistinctRankRewardList(int32_t eventID, int32_t condType);
  // The next lower threshold, or `def`: where the bracket before this prize's ends.
  static int32_t getPreEvnetReward(const EventReward& prize, int32_t def);
};
