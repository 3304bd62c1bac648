// Design tables of how a battle is set up, and the map it is fought on.
#pragma once

#include "wire/record.h"

// How a battle is set up.
struct BattleDetailDS {
  int32_t ID{};  // set-up id
  Text EnemyAndBGID{};
  int32_t RewardAndLVID{};
  int32_t WinCondition{};   // a Common::WinCondition
  int32_t LoseCondition{};  // a Common::LoseCondition
  int32_t MaxRound{};       // turn limit quoted by the condition texts of the quest details
  Text BGM{};
  Text Description{};
  int64_t update_time{};  // change stamp
  int32_t ContinueConsent{};
  int32_t SkillID{};  // environment skill of the battle (SkillDSData.ID); 0 none
};
RECORD(BattleDetailDS, ID, EnemyAndBGID, RewardAndLVID, WinCondition, LoseCondition, MaxRound, BGM,
       Description, update_time, ContinueConsent, SkillID)

// The map of a battle; it comes with the battle.
struct BattleBGDS {
  int32_t ID{};           // map id
  Text Name{};            // map name
  Text LandformDetail{};  // the map as JSON
  int64_t update_time{};  // change stamp
};
RECORD(BattleBGDS, ID, Name, LandformDetail, update_time)
