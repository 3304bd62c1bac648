// The actions of a raid, as the events that report their results name them.
#pragma once

#include <cstdint>

struct CBHandleResponseStrongEnemy {
  enum class ReplyType : int32_t {
    Unkown = 0,
    SearchNewStrongEnemy = 1,
    HitStrongEnemy = 2,
    ShareStrongEnemy = 3,
    IsStrongEnemyMostUpdated = 4,
    ReadStrongEnemyFinalResult = 5  // answered by a record of its own
  };
};
