// The rules of achievements, which the game calls missions: which are shown, how far the player is, and what
// can be claimed.
//
// The server counts the progress and grants the rewards. What it has not counted, the client works out itself
// where it can. Nothing is kept here; lists hold the store's own rows, in the table's order.
#pragma once

#include "core/prelude.h"

struct MissionDS;

class AchievementCommon {
 public:
  enum MissionType : int32_t { None, Once, Daily, Weekly, DateWithin };
  enum class ResponseMissionGiftResult : int32_t { success, fail_not_enough_count, already_got };
  enum MissionConditionType : int32_t {
    NoCondition,
    RobotPartCollections,
    PilotCollections,
    WeaponCollections,
    ItemCollections,
    QuestSpecID,
    QuestCompeteCount,
    ExpeditiondSpec_ID,
    ExpeditiondCollections,
    WarExpeditiondCollections,
    AccountLV,
    PVPLevel,
    PVPCount,
    AccountWarRating,
    WarFightCount,
    GuildBuildingLV,
    GuildMemberCount,
    FriendCount,
    InvitedCount,
    InviteInputCount,
    EnhancePartsCount,
    EnhancePilotCount,
    LoginCount,
    ShareCount,
    InvtedFriendChargePoint,
    ChargedPoint,
    AddReview
  };

  static bool isMissionGot(const MissionDS& dsData);  // its reward has been claimed
  static bool isMissionVaildToShow(const MissionDS& dsData);
  static int32_t MissionMaxValue(const MissionDS& dsData);
  static int32_t MissionNowValue(const MissionDS& dsData);  // below 0 when nobody can tell
  static bool isThisMissionFinish(const MissionDS& dsData);

  static List<MissionDS> getFinishMission();             // can be claimed now
  static List<MissionDS> getVaildMission(int32_t type);  // of a tab; below 1: those claimed
  static List<MissionDS> getMissionByCondType(MissionConditionType mct);
  static List<MissionDS> getDayLoginMission(int32_t number);  // of the day, by id
};
