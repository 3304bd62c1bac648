// The vocabulary of raids, as the server's rows carry it.
#pragma once

#include "core/prelude.h"

struct StrongEnemyBattleInfo;

class RaidRules {
 public:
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
