// The vocabulary of raids, as the server's rows carry it.
#pragma once

#include "core/prelude.h"

struct StrongEnemyBattleInfo;

class RaidRules {
 public:
  enum StrongEnemyAction : int32_t {  // of a request
    SearchNewStrongEnemy,
    HitStrongEnemy,
    ShareStrongEnemy,
    ReadStrongEnemyResult,
    RequestForFullStrongEnemyList,
    RequestWorldSharedStrongEnemy
  };
  // What became of it. The client's texts end with these numbers.
  enum class SearchStrongEnemyResultEnum : int32_t {
    Success,
    BossStillAlive,
    NotStrongEnemyActiveTime,
    No_Such_StrongEnemy,
    No_PreBoss,
    Unread_report_Exist,
    Unknown_error
  };
  enum class HitStrongEnemyResultEnum : int32_t {
    Success,
    NotStrongEnemyActiveTime,
    No_Such_StrongEnemy,
    StrongEnemyDead,
    Unread_Report_Exist,
    Battle_Still_Ongoing,
    Exceed_Max_Player_Count,
    Unknown_Error_1,
    Unknown_Error_2
  };
  enum class ShareStrongEnemyResultEnum : int32_t {
    Success,
    Invalid_Share_Status,
    NotStrongEnemyActiveTime,
    No_Such_StrongEnemy,
    ALREADY_DEAD,
    ALREADY_SHARED,
    Not_Your_StrongEnemy,
    Unknown_error
  };
  enum class ReadStrongsEnemyRecordEnum : int32_t {
    Success,
    StrongEnemyEventEnd,
    No_Such_Report,
    Report_Obsolete,
    Not_Your_Report,
    Boss_Still_Alive,
    Report_Already_Read,
    Unknown_Error
  };

  enum StrongEnemyStatus : int32_t {  // of a boss
    ALIVE_NOT_SHARE = 1,
    ALIVE_SHARE_FRIEND = 2,
    ALIVE_SHARE_GUILD = 3,
    ALIVE_SHARE_FRIEND_GUILD = 4,
    DEAD_KILLED = 5,
    DEAD_EXPIRED = 6
  };
  enum StrongEnemyBattleStatus : int32_t {  // of a fight
    BATTLE_ONGOING = 1,
    BATTLE_WIN = 2,
    BATTLE_LOSE = 3,
    BATTLE_TERMINATE = 4
  };
  enum StrongEnemyBattleResultStatus : int32_t {  // its `prizeTaken`
    RESULT_NOT_READ = 0,
    RESULT_READ_AND_PRIZE_TAKEN = 1
  };

  static bool IsBossAlive(const Ptr<StrongEnemyBattleInfo>& ds);  // as that fight saw it last
};
